/*
 * Lets an army camp on a tile, after it has beaten the army that gathers or camps there, if there
 * is one; fields use the same driveOut.
 */
#include "localserver/Handlers.h"
#include "localserver/marches/Fight.h"
#include "localserver/marches/marches.h"
#include "localserver/reports/reports.h"
#include <optional>
#include <vector>

namespace
{
constexpr int SettlersRest = 15 * 60; // seconds; a player's camp stands until he calls it home

std::optional<Army> occupantOf(const World &world, const Tile &tile)
{
    // A tile that nobody holds yields the default id, under which no army is found.
    return findArmy(world, (tile.has_gatherdata() ? tile.gatherdata().armyinfo() : tile.armyinfo()).armyid());
}

void pitchCamp(World &world, std::vector<Army> armies, const Tile &tile)
{
    if (Army &army = armies.front(); driveOut(world, army, tile))
        stay(world, army, Army::STAYS, world.find(army.owner()) ? 0 : SettlersRest);
}
}

bool driveOut(World &world, Army &attacker, const Tile &tile)
{
    const auto occupant = occupantOf(world, tile);
    if (!occupant)
        return true;
    Fight fight(world, {attacker}, tile);
    if (tile.has_gatherdata())
        fight.battle.kind = MAIL_MINE_BATTLE_RESULT;
    fight.defend(*occupant);
    // A beaten attacker is settled by end, so the caller must not store its own copy again.
    if (!fight.run()) {
        fight.end();
        return false;
    }
    fight.report();
    sendHome(world, fight.defenders.front());
    // The winner isn't sent home: the caller goes on with the fight's copy of him, which replaces
    // the one handed in.
    attacker = fight.attackers.front();
    return true;
}

void sightOccupant(const World &world, const Tile &tile, Sighting &seen)
{
    if (const auto occupant = occupantOf(world, tile))
        seen.armies = {fighterOf(world, *occupant)};
}

void campRules(Handlers &on)
{
    on.add(Target{.tile = Block_Ldle, .reached = pitchCamp});
    on.add(Target{.tile = Block_BeStationed, .reached = pitchCamp, .sight = sightOccupant});
}
