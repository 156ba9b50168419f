#include "localserver/city/city.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/city/city.pb.h"
#include "localserver/city/goldMine.h"
#include "localserver/player/player.h"
#include "localserver/writing.h"

namespace
{
void renameCity(Player &player, const tutorial::NamePB &request)
{
    constexpr int RenameCard = 102007;
    const int err = !isFitName(request.namestr())   ? Err_Name_Repeat
                    : player.pay({{RenameCard, 1}}) ? Err_None
                                                    : Err_ChangeName_Item;
    if (err == Err_None)
        player.state<saved::City>().set_name(request.namestr());
    player.answer(CMD_CITY_MODULE, STC_CHANGE_CITY_NAME_BACK, request, err);
}
}

void cityRules(Handlers &on)
{
    buildingRules(on);
    cultureRules(on);
    goldMineRules(on);
    on.newRole(foundCity);
    on.on(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, renameCity);
}
