// The battles for the throne, its barracks and the camps. Guards don't recover while a war lasts.
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/throne/ThroneLT.h"
#include "localserver/World.h"
#include "localserver/marches/Fight.h"
#include "localserver/throne/WarTables.h"
#include "localserver/throne/war.h"
#include "localserver/troops/troops.h"
#include <vector>

namespace
{
// Fights the battles at throne sites and carries the guards' losses from one to the next.
// postGuards sets a site's guards to the numbers in the tables, guardsOf reads who still stands,
// and storm pits them and the garrisons against the attackers. Afterwards it saves the surviving
// guards, adds to the tallies, revives some of the holders' dead and settles where each garrison
// goes.
void keepGuards(World &world, const Fighter &guards)
{
    auto &standing = *changeSite(world, int(guards.id)).mutable_guards();
    for (const Squad &squad : guards.squads)
        standing[squad.troop] = squad.survivors();
}

void countDeeds(World &world, const BattleSide &side)
{
    auto &war = world.state<saved::ThroneWar>();
    for (const Fighter &fighter : side.armies) {
        // Guards and guardians fight too, but only fighters found as players have a tally.
        if (!world.find(fighter.id))
            continue;
        std::int64_t &kills = (*war.mutable_kills())[fighter.id];
        for (const auto &[troop, count] : fighter.killed)
            kills += count;
        for (const Squad &squad : fighter.squads)
            (*war.mutable_dead())[fighter.id] += squad.dead;
    }
}

// The longer a building is held, the more of its holders' dead wake up in their cities.
void revive(World &world, const BattleSide &holders, const ThroneSite &site)
{
    const double percent = ThroneLT::getThroneResurreRate(std::int64_t(world.now() - site.since()));
    for (const Fighter &fighter : holders.armies) {
        // Fractions are cut off: at 30 percent 37 dead give back 11, while 2 dead give 0.6, thus
        // none, and get no entry.
        TroopCounts revived;
        for (const Squad &squad : fighter.squads)
            if (const auto count = std::int64_t(double(squad.dead) * percent / 100))
                revived[squad.troop] = count;
        if (Player *owner = world.find(fighter.id))
            regainTroops(*owner, revived);
    }
}

// Guardians march as strong as they stood in their camp.
void armGuardians(BattleSide &attack)
{
    // Players' attacks have no camp row and keep the bonuses they came with.
    if (!WorldMapLT::getThroneNPCData(attack.id))
        return;
    attack.armies.front().cityBonuses = warTables().guards.at(attack.id).cityBonuses;
}
}

void postGuards(World &world, int id)
{
    keepGuards(world, warTables().guards.at(id));
}

// Kinds and levels come from the tables, numbers from the saved site. Fallen squads are dropped,
// so an empty list means that no guard is left, which storm relies on.
Fighter guardsOf(const World &world, int id)
{
    Fighter guards = warTables().guards.at(id);
    const auto &standing = siteOf(world, id).guards();
    for (Squad &squad : guards.squads)
        squad.count = valueIn(standing, squad.troop);
    std::erase_if(guards.squads, [](const Squad &squad) { return squad.count == 0; });
    return guards;
}

// Returns true if the attackers won or met nobody. Their armies are replaced by what the battle
// left of them, so callers must go on with the changed vector.
bool storm(World &world, std::vector<Army> &attackers, const Tile &tile)
{
    const int id = tile.blockid();
    Fight fight(world, attackers, tile);
    fight.battle.kind = MAIL_THRONE_BATTLE_RESULT;
    armGuardians(fight.battle.attack);
    const Fighter guards = guardsOf(world, id);
    // Guards must join before the garrisons: after the battle they are looked up as the first army
    // of the defence.
    if (!guards.squads.empty())
        fight.defend(guards);
    for (const Army &garrison : garrisonsOf(world, id))
        fight.defend(garrison);
    // Without defenders there is no battle, hence no report and no change to the tallies.
    if (fight.battle.defence.armies.empty())
        return true;

    const bool won = fight.run();
    if (!guards.squads.empty())
        keepGuards(world, fight.battle.defence.armies.front());
    countDeeds(world, fight.battle.attack);
    countDeeds(world, fight.battle.defence);
    // Has to precede sending garrisons home, since a change of occupant resets the time of holding
    // that sets the percentage. The revived still count as dead in the tally.
    revive(world, fight.battle.defence, siteOf(world, id));
    fight.report();
    // Beaten or wiped-out garrisons leave; the others stay, saved with their losses.
    for (const Army &garrison : fight.defenders)
        won || healthyTroops(garrison) == 0 ? sendHome(world, garrison) : keep(world, garrison);
    attackers = fight.attackers;
    return won;
}
