/*
 * Gives new players their first troops, turns goods that are armies or traps into troops, and
 * makes everybody's troops eat. Food is settled for the time since feduntil, which each settling
 * moves on to now: at every login, and once a minute for all who aren't residents.
 */
#include "game/rules/troops/BarracksRules.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/marches/allies.h"
#include "localserver/troops/garrison.h"
#include "localserver/troops/troops.pb.h"
#include "localserver/tutorial/tutorial.h"
#include <algorithm>

namespace
{
// The levels are set before the troops come, because gainTroops reckons their power by level and
// gives level 1 only to kinds that are still locked.
void equipVeteran(Player &player)
{
    for (const auto &[troop, level] : {std::pair{Militia, 10}, {Spearmen, 6}, {Lancers, 3}})
        setTroopLevel(player, troop, level);
    gainTroops(player, {{Militia, 3000},
                        {Slingers, 2500},
                        {Scouts, 1500},
                        {Rams, 600},
                        {Spearmen, 4000},
                        {Archers, 3000},
                        {LightRiders, 2000},
                        {CoveredRams, 800},
                        {Swordsmen, 2500},
                        {Longbowmen, 2000},
                        {Lancers, 1500},
                        {Catapults, 500},
                        {Guards, 800},
                        {Caltrops, 300},
                        {Pitfall, 200},
                        {Stakes, 200},
                        {RollingLogs, 100}});
    // Put straight among the injured, so they add nothing to the power until they are healed.
    shift(player, TroopState::Troop_Injured, {{Spearmen, 320}, {Archers, 180}, {Lancers, 60}});
    player.change({{TroopLT::GetFragment(Axemen), 45}, {TroopLT::GetFragment(Lancers), 200}});
}

void firstTroops(Player &player, Start start)
{
    // His meals count from now on; from a feduntil of 0 the first settling would charge him for
    // all the time before he came.
    player.state<saved::Troops>().set_feduntil(player.world.now());
    unlockResearchedTroops(player);
    if (start == Start::Newcomer)
        return gainTroops(player, {{Militia, 300}});
    if (start == Start::Veteran)
        equipVeteran(player);
    else
        gainTroops(player, {{Militia, 1200}, {Slingers, 800}, {Spearmen, 600}});
    // Without a price, so breaking it off refunds nothing.
    beginTraining(player, Militia, 100, 20 * 60);
}

// Anything that isn't a troop, or a count below 1, is passed over without a word.
void gift(Player &player, std::int64_t troop, std::int64_t count, int)
{
    if (count > 0 && TroopLT::isTroop(troop))
        gainTroops(player, {{troop, count}});
}
}

// By the clock, as his phone counts it, with the allies who guard his city. They don't starve.
void feedTroops(Player &player)
{
    // A copy, so that adding the armies doesn't put their men into the city as well.
    auto own = player.city().troopdata();
    for (const auto &army : armyRecords(player))
        own.MergeFrom(army.troopdata());
    double guests = 0;
    // Only allies who stand guard in this very city eat here, each troop by the level it came
    // with.
    for (const Army &guest : reinforcementsOf(player))
        if (guest.host() == player.id && guest.doing() == Army::GUARDS)
            for (const Army::Troop &troop : guest.troops())
                guests += double(troop.count()) * TroopLT::GetUpKeep(troop.kind(), troop.level());
    // On his first steps a player pays nothing, yet feduntil moves on below, so that no bill piles
    // up for later.
    const double anHour = isOnFirstSteps(player) ? 0 : BarracksRules::upkeep(player, groupsOf(own), guests);
    auto &troops = player.state<saved::Troops>();
    const double now = player.world.now(), since = troops.feduntil();
    troops.set_feduntil(now);
    // Rounds the two totals and not the time between them, so that short spans lose no fractions.
    // At 90 food an hour a minute costs 1.5: the first takes 1 - 0 = 1, the second 3 - 1 = 2,
    // together the right 3. Rounding each minute down would take only 2.
    const auto food = std::int64_t(now * anHour / 3600) - std::int64_t(since * anHour / 3600);
    // At most what he has, so his food ends at 0 and no debt is kept.
    player.change(FOOD, -std::min(food, player.count(FOOD)));
}

void troopsRules(Handlers &on)
{
    on.newRole(firstTroops);
    on.deed(Deed::LoggedIn, feedTroops);
    on.every(ONE_MINUTE_SEC, [](World &world) {
        for (const auto &[id, player] : world.everybody())
            if (!isResident(*player))
                feedTroops(*player);
    });
    on.goods(ARMY, gift);
    on.goods(TRAP_ARMY, gift);
}
