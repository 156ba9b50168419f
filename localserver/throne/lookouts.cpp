// Who stands in a building or camp: its holders may ask, all others pay scouts.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/throne/war.h"

namespace
{
// Reports the armies and guards at a throne site. holderAsks and scoutsAsk each settle on an error
// code, and answer builds the report only when that code is zero. The armies come from the tile as
// the map shows it, the guards from guardsOf. Viewers outside the occupying alliance see troop
// counts raised by strawSoldiers, changed only in the reply's own copy.
tutorial::ThroneDataPB armiesIn(const Player &viewer, int id)
{
    const World &world = viewer.world;
    const tutorial::ThroneRecord record = Kingdom::tileAt(world, placeOfSite(id)).thronedata();
    tutorial::ThroneDataPB seen;
    seen.set_throneid(id);
    seen.set_status(record.status());
    seen.set_occupantkingid(record.occupantkingid());
    *seen.mutable_thronearmydata() = record.thronearmydata();
    if (siteOf(world, id).occupant() != allianceOf(viewer))
        for (auto &army : *seen.mutable_thronearmydata())
            for (auto &troop : *army.mutable_troopdatalist())
                troop.set_count(troop.count() + strawSoldiers(world, army.playerid(), troop.count()));
    for (const Squad &squad : guardsOf(world, id).squads) {
        tutorial::TroopEntryPB &entry = *seen.add_npctrooplist();
        entry.set_troopid(int(squad.troop));
        entry.set_lv(squad.level);
        entry.set_count(squad.count);
    }
    return seen;
}

// On an error the reply is empty and armiesIn is not called, so an id without a position does not
// reach placeOfSite.
void answer(const Player &player, int id, int err)
{
    player.answer(CMD_WORLD_MAP_MODULE, STC_GET_THRONE_ARMY_INFO_BACK,
                  err ? tutorial::ThroneDataPB() : armiesIn(player, id), err);
}

void holderAsks(Player &player, const tutorial::ThroneDataPB &question)
{
    // An unheld site has occupant 0, as has a player without an alliance; testing occupant first
    // keeps these two from matching.
    const std::int64_t occupant = siteOf(player.world, question.throneid()).occupant();
    answer(player, question.throneid(),
           occupant && occupant == allianceOf(player) ? Err_None : Err_MapPoint_Target);
}

// Whatever can refuse the order is checked before the fee is taken, so a refused scout costs
// nothing. Scouting counts as a deed only once paid.
int payScouts(Player &player, int id)
{
    if (!WorldMapLT::getThronePos(id))
        return Err_MapPoint_Target;
    if (!throneWar(player.world).running())
        return Err_No_War;
    // Only camps have such a row; an empty camp has nobody to scout.
    if (WorldMapLT::getThroneNPCData(id) && !siteOf(player.world, id).manned())
        return Err_Target_Closed;
    const int castle = int(player.level(Build_Cate::Build_Castle));
    // The fee goes by castle level; a level without one in the table is charged 0.
    const auto fee = BuildLT::GetInvestigateFee(Build_Cate::Build_Castle, castle);
    if (!player.pay({{SILVER, double(fee.value_or(0))}}))
        return Err_money;
    player.did({Deed::Scouted});
    return Err_None;
}

void scoutsAsk(Player &player, const tutorial::ThroneDataPB &order)
{
    // The target may come in either field; throneid wins when it is set.
    const int id = order.has_throneid() ? order.throneid() : order.otherthroneid();
    // Payment is settled while the arguments are worked out, so the report is made after it.
    answer(player, id, payScouts(player, id));
}
}

void lookoutRules(Handlers &on)
{
    on.on(CMD_WORLD_MAP_MODULE, CTS_GET_THRONE_ARMY_INFO, holderAsks);
    on.on(CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_THRONE_ARMY_INFO, scoutsAsk);
}
