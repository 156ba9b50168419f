/*
 * Keeps what has happened to single tiles as saved changes, which applyChanges lays over a tile's
 * record. changeFor ties a change to a timer, and when that runs out regrow erases the change, so
 * that the tile is again as it was generated. Whoever changes a tile for all to see calls
 * tellOfTiles afterwards, because that reads the tile anew from the kingdom.
 */
#include "localserver/map/land.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/map/map.pb.h"
#include <set>

namespace
{
constexpr const char *Regrowth = "regrowth";
constexpr int MonstersReturn = 600, FieldsRegrow = 3600; // seconds
constexpr int Row = 1000;

// Tile (12, 34) has the key 12034, and pointOf gets 12 and 34 back by division and remainder. This
// holds as long as y stays below Row.
int keyOf(MapPoint point)
{
    return point.x * Row + point.y;
}

MapPoint pointOf(std::int64_t key)
{
    return {int(key / Row), int(key % Row)};
}

// Creates an empty change if the tile has none yet. Its block is 0, so by itself it already lays
// free land over the tile.
saved::Land::Change &changeOf(World &world, MapPoint point)
{
    return (*world.state<saved::Land>().mutable_changes())[keyOf(point)];
}

saved::Land::Change &changeFor(World &world, MapPoint point, std::int64_t seconds)
{
    saved::Land::Change &change = changeOf(world, point);
    // The earlier timer has to go first. Otherwise it would still fire and erase the new change
    // before its time.
    world.forget(change.timeid());
    change.set_timeid(world.start({.kind = Regrowth, .seconds = seconds, .subject = keyOf(point)}));
    return change;
}

void regrow(World &world, const Timer &timer)
{
    const MapPoint point = pointOf(timer.subject());
    if (Kingdom::tileAt(world, point).has_gatherdata()) { // not while somebody gathers there
        // The gatherer keeps his field for another hour, after which the timer asks again.
        changeFor(world, point, FieldsRegrow);
        return;
    }
    // Erased before the phones are told, so that they get the tile from the seed and not the
    // change.
    world.state<saved::Land>().mutable_changes()->erase(keyOf(point));
    tellOfTiles(world, {point});
}

// The tutorial gathers on a field next to the player's city.
int newcomersField(Player &player, tutorial::CreateCityPB &order)
{
    constexpr int Farthest = 6;
    const MapPoint home(player.city().mapblock().posinfo());
    // Takes the first tile, from the nearest ring outwards, that either is a wild field without a
    // ruler or can be made one. The second half of the condition does place the field, and it runs
    // only where the first half fails.
    for (const MapPoint point : tilesAround(home, Farthest)) {
        const auto tile = Kingdom::tileAt(player.world, point);
        if ((tile.blockid() == WildFields && !tile.playerid()) ||
            placeOnTile(player.world, point, WildFields, FieldsRegrow)) {
            write(*order.mutable_point(), point);
            return Err_None;
        }
    }
    return Err_MapPoint_NoRoom;
}
}

void clearTile(World &world, MapPoint point)
{
    changeFor(world, point, MonstersReturn).set_blockid(0);
    tellOfTiles(world, {point});
}

void setStock(World &world, MapPoint point, std::int64_t left)
{
    // Read before changeFor, which may create an empty change that would make the field look like
    // free land.
    const int field = Kingdom::tileAt(world, point).blockid();
    saved::Land::Change &change = changeFor(world, point, FieldsRegrow);
    // A field with 0 left becomes free land until the timer brings it back. Nothing is sent to the
    // phones here.
    change.set_blockid(left > 0 ? field : 0);
    change.set_stock(left);
}

bool placeOnTile(World &world, MapPoint point, int blockID, std::int64_t seconds)
{
    if (!point.isOnMap() || point.isInThroneZone() || WorldMapLT::throneBuildingAt(point))
        return false;
    const auto tile = Kingdom::tileAt(world, point);
    if (tile.cate() != int(Block_Ldle) || !tile.atklist().empty())
        return false;
    saved::Land::Change &change = changeFor(world, point, seconds);
    change.set_blockid(blockID);
    // The tile may still have a change from an earlier field. Its remaining stock would otherwise
    // replace the full one in applyChanges.
    change.clear_stock();
    change.set_life(1);
    tellOfTiles(world, {point});
    return true;
}

// Tries each place in the near rings together with the tile where the army would stand, and counts
// the wild tiles around both. The place with the most wins, and on a tie the one found first,
// which is no farther away. Its whole meadow is then cleared for an hour and the boar set on it.
std::optional<MapPoint> placeFirstPrey(Player &player)
{
    constexpr int Near = 4; // the screen shows so many tiles around the city, and no more beside it
    const Survey kingdom(player.world);
    const auto &changes = player.world.state<saved::Land>().changes();
    const auto isWild = [&](MapPoint point) {
        const auto tile = kingdom.tileAt(point);
        const bool isLand = tile.cate() == int(Block_Ldle) || tile.cate() == int(Block_Monster) ||
                            tile.cate() == int(Block_Resources);
        return isLand && !tile.playerid() && tile.atklist().empty();
    };
    // Such tiles are left out of the meadow, so that clearing it does not take another's prey. The
    // place itself is exempt, so a second call can settle on a boar that is already there.
    const auto waits = [&](MapPoint tile) { // for another newcomer
        const auto *change = findIn(changes, keyOf(tile));
        return change && change->blockid();
    };

    const MapPoint home(player.city().mapblock().posinfo());
    std::optional<MapPoint> prey;
    std::set<MapPoint> widest;
    for (const MapPoint place : tilesAround(home, Near)) {
        // With the city at (100, 100) and the place at (98, 101) this is -2 - 1 = -3. The army
        // then stands at (99, 100), where it would be -1, nearer to the middle of the screen.
        const int aside = (place - home).x - (place - home).y;
        const MapPoint army = place + (aside < 0 ? MapPoint(1, -1) : MapPoint(-1, 1)); // on the city's side
        std::set<MapPoint> meadow;
        // tilesAround leaves out its middle, but the two are diagonal neighbours, so each is found
        // in the ring of the other. At most 14 tiles come together: twice 9, less the 4 that they
        // share.
        for (const MapPoint middle : {place, army})
            for (const MapPoint tile : tilesAround(middle, 1))
                if (isWild(tile) && (tile == place || !waits(tile)))
                    meadow.insert(tile);
        if (std::abs(aside) <= Near && meadow.contains(place) && meadow.contains(army) &&
            meadow.size() > widest.size()) {
            prey = place;
            widest = std::move(meadow);
        }
    }
    for (const MapPoint tile : widest)
        changeFor(player.world, tile, FieldsRegrow).set_blockid(tile == prey ? Boar : 0);
    tellOfTiles(player.world, widest);
    return prey;
}

void setLife(World &world, MapPoint point, double share)
{
    // Uses changeOf and not changeFor, so the timer that is already running keeps its end.
    changeOf(world, point).set_life(share);
}

void setBlock(tutorial::MapBlockRecord &tile, int blockID)
{
    // A block that the resource table knows is a field, and any other except 0 counts as a
    // monster.
    const WorldTileRow *field = WorldMapLT::resource(blockID);
    tile.set_cate(int(field ? Block_Resources : blockID ? Block_Monster : Block_Ldle));
    tile.set_blockid(blockID);
    tile.clear_lastresource();
    if (field)
        write(*tile.mutable_lastresource(), field->TotalResource.front());
}

void applyChanges(const World &world, tutorial::MapBlockRecord &tile)
{
    const auto *change = findIn(world.state<saved::Land>().changes(), keyOf(MapPoint(tile.point())));
    if (!change)
        return;
    // Goes first, because it fills a field to its full stock, which the saved stock then replaces
    // if there is one.
    setBlock(tile, change->blockid());
    if (tile.has_lastresource() && change->has_stock())
        tile.mutable_lastresource()->set_value(change->stock());
    if (ItemLibClassify::GetCateIDOID(change->blockid()) == MONSTER_TIME_BLOCK) {
        *tile.mutable_timeinfo() = world.timeInfo(change->timeid());
        tile.set_progress(change->life());
    }
}

void landRules(Handlers &on)
{
    on.timer(Regrowth, regrow);
    on.order(CMD_WORLD_MAP_MODULE, CTS_CREATE_NEWBIE_RESOURCE, newcomersField);
}
