// The four camps around the throne. Guardians whom nobody beats in time march on the throne's holders; either
// way their camp then stands empty for a while.
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/chat/chat.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/throne/war.h"
#include <cmath>
#include <string>
#include <vector>

namespace
{
// Takes each camp through manned and empty periods in turn, with one timer per camp.
// beginCampPeriod resets the camp and starts the timer, and campPeriodEnded flips it, first
// sending the guardians out if someone holds the throne. A victory in campReached empties a camp
// ahead of time. guardiansReturn starts the cycle for a war and guardiansLeave stops it.
constexpr const char *CampPeriod = "guardians";

// The four camps often change at one moment: then one banner speaks for all.
void announceCamp(World &world, ChatCate news, int id, std::int64_t seconds)
{
    // The exchange stores the present time even when nothing is announced. If the last news of
    // this kind came at 100, one at 100.4 is swallowed and the next must wait until 101.4.
    double &told = (*world.state<saved::ThroneWar>().mutable_told())[int(news)];
    if (world.now() < std::exchange(told, world.now()) + 1)
        return;
    announce(world, news, std::to_string(id) + "," + std::to_string(seconds));
}

void beginCampPeriod(World &world, int id, bool manned)
{
    const ThroneNpc &row = *WorldMapLT::getThroneNPCData(id);
    // The table counts in minutes: 10 becomes 600 seconds.
    const std::int64_t seconds = std::llround(60 * (manned ? row.AtttackInterval : row.RefreshInterval));
    ThroneSite &camp = changeSite(world, id);
    // A camp beaten early still has its timer running. It must be forgotten before Clear drops its
    // id, or it would flip the new period too soon.
    world.forget(camp.timeid());
    camp.Clear();
    camp.set_manned(manned);
    camp.set_timeid(world.start({.kind = CampPeriod, .seconds = seconds, .subject = id}));
    // Guards are stored in the same site, so they can be posted only after Clear.
    if (manned)
        postGuards(world, id);
    tellOfTiles(world, {row.Pos});
    announceCamp(world, manned ? Chat_Throne_NPC_Begin_Attack : Chat_Throne_NPC_Begin_Refresh, id, seconds);
}

// --- Their march

void marchOnThrone(World &world, int id)
{
    // The army carries the camp's id and only the guards still standing, so losses suffered in the
    // camp weaken the march.
    attack(world, armyOf(world, id, placeOfSite(id), guardsOf(world, id).squads),
           Kingdom::tileAt(world, placeOfSite(Throne)), BattleQueue_ThroneBattle);
    // Same news as the start of a manned period, but with 0 seconds; both share the one-second
    // silence of announceCamp.
    announceCamp(world, Chat_Throne_NPC_Begin_Attack, id, 0);
}

void throneReached(World &world, Army guardians)
{
    std::vector armies{guardians};
    // The holders may have left while the guardians marched; then there is no battle. Even after a
    // victory the guardians go home and don't occupy the throne.
    if (siteOf(world, Throne).occupant())
        storm(world, armies, Kingdom::tileAt(world, placeOfSite(Throne)));
    sendHome(world, armies.front());
}

void campPeriodEnded(World &world, const Timer &timer)
{
    const int id = int(timer.subject());
    const bool manned = siteOf(world, id).manned();
    // The march comes first because beginCampPeriod clears the guard counts it reads.
    if (manned && siteOf(world, Throne).occupant())
        marchOnThrone(world, id);
    beginCampPeriod(world, id, !manned);
}

// --- Attacks on them

int campRefuses(const Player &player, const Tile &camp)
{
    if (const int refusal = refusalOfWar(player))
        return refusal;
    // A site without an entry reads as unmanned, so such a camp is closed.
    return siteOf(player.world, camp.blockid()).manned() ? Err_None : Err_Target_Closed;
}

void campReached(World &world, std::vector<Army> armies, const Tile &camp)
{
    if (storm(world, armies, camp)) {
        announce(world, Chat_Throne_Win_NPC, std::to_string(camp.blockid()),
                 world.find(armies.front().owner()));
        // Replaces the running manned period; otherwise its timer would still send guardians to
        // the throne.
        beginCampPeriod(world, camp.blockid(), false);
    }
    // Nobody settles in a camp, so won or lost the armies return, with the losses that storm wrote
    // into them.
    for (const Army &army : armies)
        sendHome(world, army);
}

// In peace they are away until the next war.
void showCamp(const World &world, Tile &tile)
{
    if (tile.cate() != int(Block_NPCCity))
        return;
    const ThroneSite &camp = siteOf(world, tile.blockid());
    // Status 0 is a manned camp and 1 an empty one. In peace the camps have no timers of their
    // own, so the time shown is that of the peace itself.
    tile.mutable_thronedata()->set_status(camp.manned() ? 0 : 1);
    *tile.mutable_thronedata()->mutable_wartimeinfo() =
        world.timeInfo(throneWar(world).running() ? camp.timeid() : throneWar(world).timeid());
}
}

void guardiansReturn(World &world)
{
    for (const ThroneNpc &camp : WorldMapLT::throneGuards())
        beginCampPeriod(world, int(camp.ID), true);
}

// Forgetting the timers breaks the cycle, since only a running timer leads to the next period. The
// cleared sites read as unmanned.
void guardiansLeave(World &world)
{
    for (const ThroneNpc &row : WorldMapLT::throneGuards()) {
        ThroneSite &camp = changeSite(world, int(row.ID));
        world.forget(camp.timeid());
        camp.Clear();
    }
}

void guardianRules(Handlers &on)
{
    on.add(Target{Block_NPCCity, campRefuses, campReached});
    // Guardians march with this queue type, so their arrival is handled by throneReached and not
    // by the rules for players' armies.
    on.add(Errand{BattleQueue_ThroneBattle, throneReached});
    on.add(TileDresser{showCamp});
    on.timer(CampPeriod, campPeriodEnded);
}
