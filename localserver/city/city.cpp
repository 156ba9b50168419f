/*
 * Settles what a city is called: the player's own name stands in until he has given it another,
 * and renameCity checks the new name, takes the price and only then writes it.
 */
#include "localserver/city/city.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "localserver/Handlers.h"
#include "localserver/city/city.pb.h"
#include "localserver/city/goldMine.h"
#include "localserver/player/player.h"
#include "localserver/writing.h"

namespace
{
int renameCity(Player &player, const tutorial::NamePB &order)
{
    if (order.namestr() == cityNameOf(player))
        return Err_None; // it has it already: its answer was lost
    if (!isFitName(order.namestr()))
        return Err_Name_Repeat;
    // The item is taken last, so that neither a repeated order nor an unfit name costs one.
    if (!player.pay({{CITY_CHANGE_NAME, 1}}))
        return Err_ChangeName_Item;
    player.state<saved::City>().set_name(order.namestr());
    return Err_None;
}
}

std::string cityNameOf(const Player &player)
{
    const std::string &name = player.state<saved::City>().name();
    return name.empty() ? player.name() : name;
}

void cityRules(Handlers &on)
{
    on.newRole(foundCity);
    on.order(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, renameCity);
}
