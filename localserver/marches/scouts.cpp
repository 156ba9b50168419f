/*
 * Lets a player spy on a tile for silver. The order's handler hands the point to scout, which
 * checks the target, takes the fee, has the target kind's own sight function fill a Sighting,
 * inflates the troops in it and sends the report. The other checks come before the payment, so an
 * order they refuse costs nothing.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/rules.h"
#include "localserver/reports/reports.h"
#include "localserver/troops/troops.h"
#include "proto/InvestigatePB.pb.h"

// The bonus is a share: 1000 troops at 0.25 give 250 more, with fractions cut off. An owner who is
// no player adds none.
std::int64_t strawSoldiers(const World &world, std::int64_t owner, std::int64_t troops)
{
    const Player *player = world.find(owner);
    return player ? std::int64_t(double(troops) * player->bonus(PropertyAdditionID::ShowMoreTroop)) : 0;
}

int scout(Player &player, MapPoint point)
{
    if (!point.isOnMap())
        return Err_MapPoint_Target;
    const Tile tile = Kingdom::anchorAt(player.world, point);
    const Target *target = targetOf(tile);
    const Player *owner = player.world.find(tile.playerid());
    // A settler's city passes: its tile has an id, though no player is found for it.
    if (!target || !target->sight || owner == &player || (!tile.playerid() && !tile.has_thronedata()))
        return Err_MapPoint_Target;
    if (player.level(InvestigateTec) <= 0)
        return Err_COND_NOT_ENOUGH;
    const int castle = int(player.level(Build_Cate::Build_Castle));
    if (!player.pay(
            {{SILVER, double(BuildLT::GetInvestigateFee(Build_Cate::Build_Castle, castle).value_or(0))}}))
        return Err_money;

    Sighting seen{
        .point = MapPoint(tile.point()), .tile = MapBlockCate(tile.cate()), .owner = tile.playerid()};
    seen.hidden = owner && enjoys(*owner, PropertyAdditionID::StopInvestigateBuff);
    target->sight(player.world, tile, seen);
    // Each army gets its own owner's bonus, and traps keep their true number.
    for (Fighter &army : seen.armies)
        for (Squad &squad : army.squads)
            if (!isTrap(squad.troop))
                squad.count += strawSoldiers(player.world, army.id, squad.count);
    sendScoutReport(player, seen);
    player.did({Deed::Scouted});
    return Err_None;
}

namespace
{
int investigate(Player &player, const tutorial::InvestigatePB &order)
{
    return scout(player, MapPoint(order.point()));
}
}

void scoutRules(Handlers &on)
{
    on.order(CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_POINT, investigate);
}
