/*
 * Works out what lies on any tile of the map at the moment it is asked for. Wild ground and
 * settlers aren't stored: they follow from the place and a fixed seed, settlers' levels also from
 * the kingdom's day. A Survey gathers the players' cities and the armies once, then lays each tile
 * in order: a player's city, a settler's, or else wild ground with its saved changes, and over
 * that the armies and the dressers. Kingdom's functions make a Survey for each call, so whoever
 * needs many tiles should hold one himself, but not across changes to the world.
 */
#include "localserver/map/Kingdom.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/troops/TroopLT.h"
#include "game/samples/portraits.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/map/land.h"
#include "localserver/marches/rules.h"
#include "localserver/marches/sieges.h"
#include <algorithm>

namespace
{
constexpr double RiseOfADay = 1.63; // in levels of a castle; four days bring twice as many
// Another seed would move every settler and all wild growth, in kingdoms already begun as well.
constexpr std::uint32_t Seed = 20260501;
constexpr int CellSize = 4; // each cell of so many tiles has room for one settler
constexpr int Cells = MapMaxX / CellSize;
constexpr std::int64_t FirstSettler = 900'000'000; // as the ids of players, but beyond all that are given out

// The same numbers for a place whoever looks.
class Dice
{
public:
    // `use` keeps two series apart for the same coordinates: 1 is for wild ground, 2 for settlers.
    Dice(MapPoint place, std::uint32_t use)
        : state((std::uint32_t(place.x) * 374761393u + std::uint32_t(place.y) * 668265263u) ^
                (Seed + use * 2246822519u))
    {
    }
    // From 0 to sides - 1; sides must not be 0. Each call moves the state on, so a call added or
    // moved changes all the numbers drawn after it for that place.
    int below(int sides)
    {
        state = (state ^ (state >> 15)) * 2246822519u + 374761393u;
        state ^= state >> 13;
        return int((state * 3266489917u >> 8) % std::uint32_t(sides));
    }

private:
    std::uint32_t state;
};

// One of the rows that the zone has, the common ones more often.
const WorldTileRow &pick(const std::vector<WorldTileRow> &rows, int zone, Dice &dice)
{
    // Each row is stored with the running sum at which its part ends. Shares of 0.5 and 0.25 weigh
    // 51 and 26 and end at 51 and 77: a throw of 0 to 50 takes the first, 51 to 76 the second. The
    // 1 gives even a tiny share a chance.
    std::vector<std::pair<const WorldTileRow *, int>> choice;
    int sum = 0;
    for (const WorldTileRow &row : rows)
        for (const IdValue &share : row.zones)
            if (share.id == zone)
                choice.emplace_back(&row, sum += 1 + int(share.value * 100));
    // A zone without rows has the sum 0; the dice still need a side, and the first row of all is
    // taken. So `rows` must not be empty.
    const int chosen = dice.below(std::max(sum, 1));
    for (const auto &[row, end] : choice)
        if (chosen < end)
            return *row;
    return rows.front();
}

void buildThrone(tutorial::MapBlockRecord &tile, MapBlockCate cate, std::int64_t id)
{
    tile.set_cate(int(cate));
    tile.set_blockid(int(id));
    tile.mutable_thronedata()->set_throneid(int(id));
}

void growWild(MapPoint point, tutorial::MapBlockRecord &tile)
{
    tile.set_cate(int(Block_Ldle));
    if (!WorldMapLT::isPosCanBuild(point))
        return tile.set_cate(int(Block_ProtectBlock));
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        if (building.Pos == point)
            return buildThrone(tile, building.BlockID == Throne ? Block_Throne : Block_ThroneBarracks,
                               building.BlockID);
    for (const ThroneNpc &guard : WorldMapLT::throneGuards())
        if (guard.Pos == point)
            return buildThrone(tile, Block_NPCCity, guard.ID);
    // Ground around the throne and under its buildings stays idle, without anything wild.
    if (point.isInThroneZone() || WorldMapLT::throneBuildingAt(point))
        return;

    Dice dice(point, 1);
    // Of 100 throws, 0 to 6 give a resource, 7 to 13 a monster, and the other 86 leave the tile
    // empty.
    const int what = dice.below(100);
    if (what < 14)
        setBlock(tile, int(pick(what < 7 ? WorldMapLT::resources() : WorldMapLT::monsters(),
                                WorldMapLT::zoneOf(point), dice)
                               .BlockID));
}

// Which of a city's tiles this is, from 1; 0 for none.
int partOf(MapPoint city, MapPoint tile)
{
    for (int part = 0; part < 4; ++part)
        if (city + CityTiles[part] == tile)
            return part + 1;
    return 0;
}

std::optional<Settler> settlerOf(const World &world, MapPoint cell)
{
    if (cell.x < 0 || cell.y < 0 || cell.x >= Cells || cell.y >= Cells)
        return std::nullopt;
    Dice dice(cell, 2);
    // 55 cells of 100 have a settler, before those are dropped whose place isn't land.
    if (dice.below(100) >= 55)
        return std::nullopt;
    // The city stands 1 to 3 tiles into its cell in both directions. Survey::layGround asks only
    // the cell in which a tile lies, so a city mustn't reach beyond its own.
    const int x = 1 + dice.below(CellSize - 1), y = 1 + dice.below(CellSize - 1);
    // The id holds the cell, and Kingdom::settler() takes it apart again: with 100 cells to a
    // side, cell 3, 7 would be number 307 after the first.
    Settler settler{FirstSettler + cell.x * Cells + cell.y, {cell.x * CellSize + x, cell.y * CellSize + y}};
    if (!Kingdom::isLand(settler.city))
        return std::nullopt;
    constexpr const char *beginnings[] = {"Al", "Bel", "Cor", "Da", "El", "Far", "Gal", "Hel",
                                          "Is", "Jo",  "Kar", "Li", "Mi", "Nor", "Ro",  "Sa"};
    constexpr const char *endings[] = {"bert", "dan", "dric", "ena", "gar",  "ia",  "lin", "mir",
                                       "na",   "ra",  "rik",  "sa",  "thor", "vin", "wen", "zar"};
    settler.name = std::string(beginnings[dice.below(16)]) + endings[dice.below(16)];
    // Eight levels to a zone, overlapping by four with the next: zone 1 begins at 1 to 8, zone 3
    // at 9 to 16.
    const int first = WorldMapLT::zoneOf(settler.city) * 4 - 3 + dice.below(8);
    const double risen = RiseOfADay * std::sqrt(double(kingdomDay(world)));
    const double zeal = dice.below(101) / 100.0; // so that newcomers always find weak ones, too
    // Nothing is stored as he grows. With a zeal of 0.5 and a first level of 5 he has level 6 on
    // day 4 (3.26 halved, rounded down) and 13 on day 100.
    settler.level = std::clamp(first + int(zeal * risen), 1, 30);
    return settler;
}

void layCity(tutorial::MapBlockRecord &tile, int part, std::int64_t ruler)
{
    tile.set_cate(int(Block_City));
    tile.set_blockid(CityOnMap);
    tile.set_blockord(part);
    tile.set_playerid(ruler);
    write(*tile.mutable_cityid(), ObjectId(CityOnMap, ruler));
}
}

// --- Settlers

std::string Settler::nameIn(const World &world) const
{
    // Only players' names count. The first free form is taken, so with a player called Alia the
    // settler shows as Alia II; if all four are taken, the bare name has to do.
    for (const char *ordinal : {"", " II", " III", " IV"}) {
        const std::string whole = name + ordinal;
        const auto bearsIt = [&](const auto &player) { return player.second->name() == whole; };
        if (std::ranges::none_of(world.everybody(), bearsIt))
            return whole;
    }
    return name;
}

// Footmen, archers and riders of a family that rises with the city. They make an eighth of its power, so the
// better they are, the fewer.
std::vector<Squad> Settler::troops(double share) const
{
    constexpr double shares[] = {4 / 9., 3 / 9., 2 / 9.};
    // A better family every eight levels: Militia up to level 7, 1000 further from 8, 3000 further
    // from 24.
    std::int64_t troop = Militia + 1000 * (level / 8);
    std::vector<Squad> squads;
    for (const double part : shares) {
        const double his = double(power()) / 8 * part * share;
        // Fractions of a man are dropped, and a squad without men is left out.
        if (const auto count = std::int64_t(his / double(TroopLT::GetPower(troop))))
            squads.push_back({troop, 1, count});
        // The kinds of a family have consecutive ids, so this moves on even when no squad was
        // added.
        ++troop;
    }
    return squads;
}

void Settler::addTo(const World &world, tutorial::NotityPlayerListPB &players,
                    tutorial::NotityCityListPB &cities) const
{
    auto &player = *players.add_listdata();
    player.set_playerid(id);
    player.set_playername(nameIn(world));
    // By the bare name, so the portrait stays when a player's name forces an ordinal on him.
    player.set_icon(portraitFor(name, id));
    player.set_power(power());
    player.set_kills(kills());
    player.set_troopskilled(kills());
    player.set_attackwin(level); // his only battles
    player.set_battlewin(level);
    auto &entry = *cities.add_listdata();
    entry.set_playerid(id);
    write(*entry.mutable_cityid(), ObjectId(CityOnMap, id));
    entry.set_citylv(level);
    entry.set_cityname(player.playername());
    write(*entry.mutable_point(), city);
    entry.set_citystate(int(isBurning(world, id) ? BlockState::Fired : BlockState::Normal_State));
}

std::vector<Settler> Kingdom::settlers(const World &world, MapPoint from, MapPoint to)
{
    const Survey kingdom(world);
    std::vector<Settler> found;
    // Goes by whole cells, both ends included, so it may give settlers a little outside: from x =
    // 5 it begins with the cell at 4. Cells beyond the map give none.
    for (int x = from.x / CellSize; x <= to.x / CellSize; ++x)
        for (int y = from.y / CellSize; y <= to.y / CellSize; ++y)
            if (auto settler = settlerOf(world, {x, y}); settler && !kingdom.hasPlayerAt(settler->city))
                found.push_back(std::move(*settler));
    return found;
}

std::optional<Settler> Kingdom::settler(const World &world, std::int64_t id)
{
    if (id < FirstSettler || id >= FirstSettler + Cells * Cells)
        return std::nullopt;
    const int cell = int(id - FirstSettler);
    // Found by his id alone, without a look at the players: unlike settlers(), this also gives one
    // whose place a player has taken.
    return settlerOf(world, {cell / Cells, cell % Cells});
}

bool Kingdom::isRuler(const World &world, std::int64_t id)
{
    return world.find(id) || settler(world, id);
}

int Kingdom::cityLevel(const World &world, std::int64_t ruler)
{
    if (const Player *player = world.find(ruler))
        return int(player->level(Build_Cate::Build_Castle));
    return settler(world, ruler).value_or(Settler()).level;
}

// --- Tiles

bool Kingdom::isLand(MapPoint city)
{
    // Asks only about the ground, which must be good under all four tiles; whether somebody stands
    // there is for isFree to say.
    return city.isOnMap() && std::ranges::all_of(CityTiles, [&](MapPoint part) {
               const MapPoint tile = city + part;
               return tile.isOnMap() && !tile.isInThroneZone() && !WorldMapLT::throneBuildingAt(tile) &&
                      WorldMapLT::isPosCanBuild(tile);
           });
}

bool Kingdom::isFree(const World &world, MapPoint city, std::int64_t mover)
{
    return Survey(world).isFree(city, mover);
}

tutorial::MapBlockRecord Kingdom::tileAt(const World &world, MapPoint point)
{
    return Survey(world).tileAt(point);
}

tutorial::MapBlockRecord Kingdom::anchorAt(const World &world, MapPoint point)
{
    // The order counts from 1 and is 0 where the tile is no part of a city. Order 3 means that
    // CityTiles[2] was added to the anchor, so it is taken off again.
    const int order = tileAt(world, point).blockord();
    return tileAt(world, order ? point - CityTiles[order - 1] : point);
}

Survey::Survey(const World &world) : world(world), armies(tilesOfArmies(world))
{
    for (const auto &[id, player] : world.everybody())
        for (int order = 0; const MapPoint part : CityTiles)
            cities[MapPoint(std::as_const(*player).city().mapblock().posinfo()) + part] = {id, ++order};
}

bool Survey::hasPlayerAt(MapPoint city) const
{
    return std::ranges::any_of(CityTiles, [&](MapPoint part) { return cities.contains(city + part); });
}

bool Survey::isFree(MapPoint city, std::int64_t mover) const
{
    return Kingdom::isLand(city) && std::ranges::all_of(CityTiles, [&](MapPoint part) {
               const auto tile = tileAt(city + part);
               // The mover's own tiles count as free, so he can shift his city onto a place that
               // overlaps the old one.
               return tile.cate() == int(Block_Ldle) ||
                      (tile.cate() == int(Block_City) && tile.playerid() == mover);
           });
}

void Survey::layGround(tutorial::MapBlockRecord &tile) const
{
    const MapPoint point(tile.point());
    // Cities return before applyChanges, so saved changes show on wild ground only.
    if (const auto *city = findIn(cities, point))
        return layCity(tile, city->order, city->ruler);
    const auto settler = settlerOf(world, {point.x / CellSize, point.y / CellSize});
    // One tile taken by a player is enough to make the settler's whole city disappear, and its
    // other tiles turn wild.
    if (const int part = settler ? partOf(settler->city, point) : 0; part && !hasPlayerAt(settler->city))
        return layCity(tile, part, settler->id);
    growWild(point, tile);
    applyChanges(world, tile);
}

tutorial::MapBlockRecord Survey::tileAt(MapPoint point) const
{
    tutorial::MapBlockRecord tile;
    write(*tile.mutable_point(), point);
    layGround(tile);
    if (armies.contains(point))
        showArmies(world, tile);
    // The dressers come last, when ground and armies are in place, and only where there is a
    // block.
    if (tile.blockid())
        for (const TileDresser &dresser : handlers().all<TileDresser>())
            dresser.dress(world, tile);
    return tile;
}
