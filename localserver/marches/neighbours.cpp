#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/map/map.h"
#include "localserver/marches/marches.h"
#include "localserver/marches/rallies.h"
#include "localserver/tutorial/tutorial.h"

// Where somebody looks, the settlers live: they hunt, gather and camp, and a monster wanders by.
namespace
{
constexpr int Round = 15;                     // seconds
constexpr int Reach = 9;                      // tiles around the place
constexpr std::size_t Busy = 6, Marching = 2; // armies there that are enough
constexpr int Wanderer = 30900, WanderersStay = 3600;

bool isNear(MapPoint one, MapPoint other)
{
    return std::abs(one.x - other.x) <= Reach && std::abs(one.y - other.y) <= Reach;
}

MapPoint somewhereNear(World &world, MapPoint middle, int reach)
{
    return middle + MapPoint(world.dice(2 * reach + 1) - reach, world.dice(2 * reach + 1) - reach);
}

std::vector<Settler> settlersAround(const World &world, MapPoint middle)
{
    return Kingdom::settlers(world, middle - MapPoint(Reach, Reach), middle + MapPoint(Reach, Reach));
}

Army armyOf(World &world, const Settler &settler, double share)
{
    Army army;
    army.set_id(world.newID());
    army.set_owner(settler.id);
    write(*army.mutable_out(), settler.city);
    write(*army.mutable_target(), settler.city);
    for (const Squad &squad : settler.troops(share)) {
        Army::Troop &troop = *army.add_troops();
        troop.set_kind(squad.troop);
        troop.set_level(squad.level);
        troop.set_count(squad.count);
    }
    return army;
}

bool isRalliedAgainst(const World &world, MapPoint point)
{
    return std::ranges::any_of(allRallies(world),
                               [=](const Rally &rally) { return MapPoint(rally.target()) == point; });
}

void sendNeighbour(World &world, const Settler &settler, MapBlockCate wanted)
{
    const Survey kingdom(world);
    for (int tries = 0; tries < 40; ++tries) {
        const MapPoint goal = somewhereNear(world, settler.city, 6);
        const Tile tile = goal.isOnMap() ? kingdom.tileAt(goal) : Tile();
        const bool untouched = !tile.playerid() && tile.atklist().empty() && !tile.has_timeinfo();
        if (tile.cate() == int(wanted) && untouched && !goal.isInThroneZone() &&
            !isRalliedAgainst(world, goal))
            return attack(world, armyOf(world, settler, 0.5), tile);
    }
}

void stir(World &world, MapPoint middle)
{
    const std::vector<Army> about = armiesWhere(world, [&](const Army &army) {
        return !world.find(army.owner()) && isNear(homeOf(world, army.owner()), middle);
    });
    std::vector<Settler> settlers = settlersAround(world, middle);
    std::erase_if(settlers, [&](const Settler &settler) {
        return !isNear(settler.city, middle) || std::ranges::count(about, settler.id, &Army::owner) > 0;
    });
    const auto marching = std::size_t(std::ranges::count(about, Army::MARCHES, &Army::doing));
    if (settlers.empty() || marching >= Marching)
        return;
    // With enough of them in fields and camps, the others go hunting.
    constexpr MapBlockCate aims[] = {Block_Monster, Block_Resources, Block_Resources, Block_Ldle};
    const MapBlockCate aim = aims[about.size() >= Busy ? 0 : world.dice(int(std::size(aims)))];
    sendNeighbour(world, settlers[std::size_t(world.dice(int(settlers.size())))], aim);
}

void wander(World &world, MapPoint middle)
{
    const bool there = std::ranges::any_of(placedTiles(world, Wanderer),
                                           [=](MapPoint other) { return isNear(other, middle); });
    if (!there)
        placeOnTile(world, somewhereNear(world, middle, Reach), Wanderer, WanderersStay);
}

void live(World &world)
{
    if (world.isCatchingUp()) // nobody looked
        return;
    for (const auto &[id, player] : world.everybody())
        if (const auto place = lookedAt(*player); place && player->toPhone) {
            const MapPoint home = homeOf(world, id);
            wander(world, home);
            if (!isOnFirstSteps(*player)) // else they'd hunt the monster that he is led to
                stir(world, home);
            if (!isNear(*place, home))
                stir(world, *place);
        }
}

// The strongest neighbour marches on the player with all that he has.
void attackPlayer(Player &player)
{
    World &world = player.world;
    const MapPoint home = homeOf(world, player.id);
    const std::vector<Settler> settlers = settlersAround(world, home);
    if (!settlers.empty())
        attack(world, armyOf(world, std::ranges::max(settlers, {}, &Settler::level), 1),
               Kingdom::tileAt(world, home));
}
}

void neighbourRules(Handlers &on)
{
    on.every(Round, live);
    on.trouble("attack", attackPlayer);
}
