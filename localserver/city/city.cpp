#include "localserver/city/city.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/city/city.pb.h"
#include "localserver/city/goldMine.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/player/player.h"
#include "proto/WorldMapPB.pb.h"

namespace
{
void renameCity(Player &player, const tutorial::NamePB &request)
{
    constexpr int RenameCard = 102007;
    constexpr std::size_t Longest = 60; // bytes
    const bool allowed = !request.namestr().empty() && request.namestr().size() <= Longest;
    const int err = !allowed                        ? Err_Name_Repeat
                    : player.pay({{RenameCard, 1}}) ? Err_None
                                                    : Err_ChangeName_Item;
    if (err == Err_None)
        player.state<saved::City>().set_name(request.namestr());
    player.answer(CMD_CITY_MODULE, STC_CHANGE_CITY_NAME_BACK, request, err);
}

void moveCity(Player &player, const tutorial::MoveCityPB &request)
{
    constexpr int RandomPortal = 102003, ChosenPortal = 102004;
    auto &place = *player.city().mutable_mapblock()->mutable_posinfo();
    tutorial::MoveCityPB reply = request;
    *reply.mutable_out() = place;
    const auto answer = [&](int err) { player.answer(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, reply, err); };

    const MapPoint before(place);
    MapPoint target(request.target());
    while (request.randmove() && !Kingdom::isFree(player.world, target))
        target = {int(player.world.newID() * 7919 % MapMaxX), int(player.world.newID() * 6271 % MapMaxY)};
    if (!Kingdom::isFree(player.world, target))
        return answer(Err_MapPoint_Target);
    if (!player.pay({{request.randmove() ? RandomPortal : ChosenPortal, 1}}))
        return answer(Err_Not_Enough);
    place.set_x(target.x);
    place.set_y(target.y);
    *reply.mutable_target() = place;
    answer(Err_None);
    for (const auto &[id, other] : player.world.everybody())
        sendRecord(*other, player);
    tellOfCity(player.world, before);
    tellOfCity(player.world, target);
}

void embassy(Player &player)
{
    tutorial::CityDataPB reply;
    *reply.mutable_cityid() = player.city().cityid();
    reply.mutable_embassydata()->set_count(0);
    player.answer(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK, reply, Err_None);
}
}

void cityRules(Handlers &on)
{
    buildingRules(on);
    cultureRules(on);
    goldMineRules(on);
    on.newRole(foundCity);
    on.on(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, renameCity);
    on.on(CMD_CITY_MODULE, CTS_MOVE_CITY, moveCity);
    on.on(CMD_CITY_MODULE, CTS_REQUEST_EMBASSY_LIST, embassy);
}
