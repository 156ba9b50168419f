/*
 * Finds the nearest monsters, fields or cities for a player who searches the map. Each request
 * makes a test for the wanted tiles, nearest walks the rings around his city with it until there
 * are enough, and answer sends what was found. In the request, err carries the number of results
 * wanted, and request the level or kind, with 0 for no preference.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/map/map.h"
#include "localserver/marches/warrior.h"
#include <algorithm>
#include <optional>
#include <set>
#include <vector>

namespace
{
using Tile = tutorial::MapBlockRecord;
constexpr int Farthest = 40; // tiles

using Tiles = std::vector<Tile>;

// As many as the phone asks for, as far as the watchtower sees. Also a city without one sees a little.
std::size_t resultsFor(const Player &player, const tutorial::MapDataPB &request)
{
    constexpr std::int64_t Fewest = 4;
    const int tower = int(player.level(Build_Cate::Build_Watchtower));
    const std::int64_t most = BuildLT::GetSearchNum(Build_Cate::Build_Watchtower, tower);
    // The inner max keeps the upper bound from falling below the lower one, which std::clamp does
    // not allow. If the tower allows 6, a wish for 10 gives 6 and a wish for 1 gives 4; if it
    // allows 2, the result is 4.
    return std::size_t(std::clamp<std::int64_t>(request.err(), Fewest, std::max(Fewest, most)));
}

// Scouts look around the player's city, whichever place his phone names.
template <class Wanted>
Tiles nearest(const Player &player, std::size_t count, Wanted wanted)
{
    const Survey kingdom(player.world);
    Tiles found;
    // The rings come from near to far, so the first matches are the nearest. If there are too few
    // within Farthest, the list is just shorter.
    for (const MapPoint place : tilesAround(MapPoint(player.city().mapblock().posinfo()), Farthest)) {
        if (found.size() == count)
            break;
        if (Tile tile = kingdom.tileAt(place); wanted(tile))
            found.push_back(std::move(tile));
    }
    return found;
}

void answer(Player &player, int action, const Tiles &found)
{
    tutorial::MapDataPB reply;
    std::set<std::int64_t> rulers;
    *reply.mutable_point() = player.city().mapblock().posinfo();
    for (const Tile &tile : found) {
        rulers.insert(tile.playerid());
        *reply.add_blockdata() = tile;
    }
    // Rulers go out before the tiles, as with the map itself, and without regard to what he has
    // heard before.
    tellOfRulers(player, rulers);
    // Takes out the hidden marches but keeps every tile, since the phone needs the complete
    // result.
    reply = tilesFor(player, std::move(reply));
    player.answer(CMD_WORLD_MAP_MODULE, action, reply, Err_None);
    // The same tiles go out a second time as a map update.
    player.send(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, reply);
}

// One that wanders by may have left before an army is there, and a festival's is caught by a tap.
auto isMonster(std::int64_t lowest, std::int64_t highest)
{
    // The bounds are captured by value, because the test outlives this call. A block of another
    // category, or one without a row in the table, does not match.
    return [=](const Tile &tile) {
        const bool stays = ItemLibClassify::GetCateIDOID(tile.blockid()) == MONSTER_BLOCK;
        const WorldTileRow *monster = stays ? WorldMapLT::monster(tile.blockid()) : nullptr;
        return monster && monster->Lv >= lowest && monster->Lv <= highest;
    };
}

// The level that he has yet to beat is among them, though weaker ones are nearer: his tasks ask for it.
Tiles attackableMonsters(Player &player, std::size_t count)
{
    const std::int64_t next = beatenLevel(player) + 1;
    // A player who has beaten nothing yet gets his boar set down before the search starts, so that
    // the search can find it.
    const auto first = next == 1 ? placeFirstPrey(player) : std::nullopt;
    Tiles found = nearest(player, count, isMonster(1, next));
    // The boar moves to the front and the rest stay sorted by distance. Without a boar no tile
    // matches and the order remains.
    std::ranges::stable_partition(found, [&](const Tile &tile) { return MapPoint(tile.point()) == first; });
    // A list that is not full already holds every match within reach, so a second search could add
    // nothing. With next = 5 and four results of levels 1, 2, 1 and 3, the farthest gives way to
    // the nearest monster of level 5, if there is one.
    if (found.size() == count && std::ranges::none_of(found, isMonster(next, next)))
        if (const Tiles stronger = nearest(player, 1, isMonster(next, next)); !stronger.empty())
            found.back() = stronger.front();
    return found;
}

// Level 0 stands for all that the player may attack.
void monsters(Player &player, const tutorial::MapDataPB &request)
{
    const std::int64_t level = request.request();
    answer(player, STC_REQUEST_NEARBY_MONSTER_BACK,
           level ? nearest(player, resultsFor(player, request), isMonster(level, level))
                 : attackableMonsters(player, resultsFor(player, request)));
}

void resources(Player &player, const tutorial::MapDataPB &request)
{
    const auto isWanted = [&](const Tile &tile) {
        return tile.cate() == int(Block_Resources) &&
               (!request.request() || tile.lastresource().key() == request.request());
    };
    answer(player, STC_REQUEST_NEARBY_RESOURCE_BACK, nearest(player, resultsFor(player, request), isWanted));
}

void cities(Player &player, const tutorial::MapDataPB &request)
{
    const auto isWanted = [&](const Tile &tile) {
        // A city covers four tiles, and asking for the one with order 1 counts it once. His own
        // city is left out.
        return tile.blockord() == 1 && tile.playerid() != player.id &&
               (!request.request() || Kingdom::cityLevel(player.world, tile.playerid()) == request.request());
    };
    answer(player, STC_REQUEST_NEARBY_CITY_BACK, nearest(player, resultsFor(player, request), isWanted));
}
}

void searchRules(Handlers &on)
{
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_MONSTER, monsters);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_RESOURCE, resources);
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_CITY, cities);
}
