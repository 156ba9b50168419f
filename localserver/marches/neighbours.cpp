#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/events/calendar.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/map/map.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/rules.h"
#include "localserver/marches/warrior.h"
#include "localserver/tutorial/tutorial.h"
#include <algorithm>
#include <vector>

// Where somebody looks, the settlers live: they hunt, gather and camp, and a monster wanders by. Whom a
// player has raided strikes back.
namespace
{
constexpr const char *Revenge = "neighbour's revenge", *Wanderer = "a monster wanders by";
constexpr int Round = 15;                     // seconds
constexpr int Reach = 9;                      // tiles around the place
constexpr std::size_t Busy = 6, Marching = 2; // armies there that are enough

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

// With that share of his troops.
void sendTroops(World &world, const Settler &settler, double share, const Tile &tile)
{
    attack(world, armyOf(world, settler.id, settler.city, settler.troops(share)), tile);
}

void sendNeighbour(World &world, const Settler &settler, MapBlockCate wanted)
{
    const Survey kingdom(world);
    for (int tries = 0; tries < 40; ++tries) {
        const MapPoint goal = somewhereNear(world, settler.city, 6);
        const Tile tile = goal.isOnMap() ? kingdom.tileAt(goal) : Tile();
        const bool untouched = !tile.playerid() && tile.atklist().empty() && !tile.has_timeinfo() &&
                               tile.blockid() != FestivalMonster; // those are the players'
        if (tile.cate() == int(wanted) && untouched && !goal.isInThroneZone() &&
            !isRalliedAgainst(world, goal))
            return sendTroops(world, settler, 0.5, tile);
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
    sendNeighbour(world, world.oneOf(settlers), aim);
}

// Once an hour the strongest of a level that the player has beaten before: easy prey, and worth the way.
void wander(Player &player, MapPoint home)
{
    int kind = 0;
    for (const WorldTileRow &monster : WorldMapLT::monsters())
        if (ItemLibClassify::GetCateIDOID(monster.BlockID) == MONSTER_TIME_BLOCK &&
            monster.Lv <= beatenLevel(player))
            kind = int(monster.BlockID);
    if (kind && player.timers(Wanderer).empty() &&
        placeOnTile(player.world, somewhereNear(player.world, home, Reach), kind, ONE_HOUR_SEC))
        player.start({.kind = Wanderer, .seconds = ONE_HOUR_SEC});
}

void live(World &world)
{
    if (world.isCatchingUp()) // nobody looked
        return;
    for (const auto &[id, player] : world.everybody())
        if (const auto place = lookedAt(*player); place && player->toPhone) {
            const MapPoint home = homeOf(world, id);
            wander(*player, home);
            if (!isOnFirstSteps(*player)) // else they'd hunt the monster that he is led to
                stir(world, home);
            if (!isNear(*place, home))
                stir(world, *place);
        }
}

// --- Revenge

// Who beats a neighbour's city may have him at his own gates one day, but once in a while only, however many
// he raids.
void swearRevenge(Player &raider, std::int64_t neighbour)
{
    if (!isResident(raider) && Kingdom::settler(raider.world, neighbour) && raider.timers(Revenge).empty())
        raider.start(
            {.kind = Revenge, .seconds = ONE_DAY_SEC + raider.world.dice(ONE_DAY_SEC), .subject = neighbour});
}

// Some wait until he is there and can defend himself.
void spyHisReturn(Player &raider)
{
    for (const Timer &revenge : raider.timers(Revenge))
        if (raider.world.dice(6) == 0)
            raider.shorten(revenge.id(), revenge.end() - raider.world.now() - ONE_MINUTE_SEC);
}

void hear(Player &player, const Deed &deed)
{
    if (deed.kind == Deed::CityBeaten)
        swearRevenge(player, deed.subject);
    if (deed.kind == Deed::LoggedIn)
        spyHisReturn(player);
}

// He leaves half his troops at home, and is no stronger than the player.
void takeRevenge(Player &raider, const Timer &revenge)
{
    World &world = raider.world;
    if (raider.level(Build_Cate::Build_Castle) < Limit_City_lv ||
        enjoys(raider, PropertyAdditionID::WarFreeBuff))
        return;
    Settler neighbour = *Kingdom::settler(world, revenge.subject());
    neighbour.level = std::min(neighbour.level, Settler::ofPower(raider.count(POWER)).level);
    sendTroops(world, neighbour, 0.5, Kingdom::tileAt(world, homeOf(world, raider.id)));
}

// The strongest neighbour marches on the player with all that he has.
void attackPlayer(Player &player)
{
    World &world = player.world;
    const MapPoint home = homeOf(world, player.id);
    const std::vector<Settler> settlers = settlersAround(world, home);
    if (!settlers.empty())
        sendTroops(world, std::ranges::max(settlers, {}, &Settler::level), 1, Kingdom::tileAt(world, home));
}
}

void neighbourRules(Handlers &on)
{
    on.every(Round, live);
    on.deeds(hear);
    on.timer(Revenge, takeRevenge);
    on.timer(
        Wanderer, +[](Player &, const Timer &) {});
    on.trouble("attack", attackPlayer);
}
