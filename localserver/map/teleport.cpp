/*
 * Moves a player's city, either to a place he names or to one found by dice, and takes the
 * matching item for it. moveCity notes the old place, lets move check, pay and write the new one,
 * answers, and then sends the guests' armies after the city.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/armies.h"
#include <algorithm>

namespace
{
MapPoint anyFreePlace(const Player &player)
{
    const Survey kingdom(player.world);
    MapPoint place;
    // Throws the dice until a place is free. The survey is made once, before the loop, and serves
    // all the throws.
    while (!kingdom.isFree(place, player.id))
        place = {player.world.dice(MapMaxX), player.world.dice(MapMaxY)};
    return place;
}

// Those that guard an ally, or wait for his rally, find home wherever it is by then.
bool hasArmiesInTheField(const Player &player)
{
    const MapPoint home = homeOf(player.world, player.id);
    // An army that guards or waits elsewhere does not hinder the move, but one that waits at his
    // own city does, like any that is doing something else.
    return std::ranges::any_of(armiesOf(player), [=](const Army &army) {
        const bool waits = army.doing() == Army::GUARDS || army.doing() == Army::WAITS;
        return !waits || MapPoint(army.target()) == home;
    });
}

int move(Player &player, MapPoint target, int item)
{
    World &world = player.world;
    if (hasArmiesInTheField(player))
        return Err_Armies_Outside;
    if (!Kingdom::isFree(world, target, player.id))
        return Err_MapPoint_NoRoom;
    // Paying comes after both checks, so a refused move costs nothing.
    if (!player.pay({{item, 1}}))
        return Err_Not_Enough;
    write(*player.city().mutable_mapblock()->mutable_posinfo(), target);
    player.did({Deed::ItemUsed, item});
    return Err_None;
}

void moveCity(Player &player, const tutorial::MoveCityPB &request)
{
    World &world = player.world;
    // Must be read before move overwrites the place. The reply needs it, and the guests are still
    // found by it.
    const MapPoint before = homeOf(world, player.id);
    const MapPoint target = request.randmove() ? anyFreePlace(player) : MapPoint(request.target());
    const int err = move(player, target, request.randmove() ? RANDOM_PORTIAL : SENIOR_PORTIAL);
    // The reply names both places even when the move fails; the error tells which of them holds.
    tutorial::MoveCityPB reply = request;
    write(*reply.mutable_out(), before);
    write(*reply.mutable_target(), target);
    player.answer(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, reply, err);
    if (err != Err_None)
        return;
    // The guests in his embassy move with it.
    for (Army guest : armiesAt(world, before, Army::GUARDS)) {
        write(*guest.mutable_target(), target);
        stay(world, guest, Army::GUARDS);
    }
}
}

void teleportRules(Handlers &on)
{
    on.on(CMD_CITY_MODULE, CTS_MOVE_CITY, moveCity);
}
