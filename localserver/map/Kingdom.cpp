#include "localserver/map/Kingdom.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/queues.h"
#include "game/model/map/WorldMapLT.h"
#include "localserver/World.h"

namespace
{
constexpr std::uint32_t Seed = 20260501;
constexpr int CellSize = 4; // each cell of so many tiles has room for one settler
constexpr int Cells = MapMaxX / CellSize;
constexpr std::int64_t FirstSettler = 200000;
constexpr int CityKind = 30000;

// The same numbers for a place whoever looks.
class Dice
{
public:
    Dice(MapPoint place, std::uint32_t use)
        : state((std::uint32_t(place.x) * 374761393u + std::uint32_t(place.y) * 668265263u) ^
                (Seed + use * 2246822519u))
    {
    }
    int below(int sides)
    {
        state = (state ^ (state >> 15)) * 2246822519u + 374761393u;
        state ^= state >> 13;
        return int((state * 3266489917u >> 8) % std::uint32_t(sides));
    }

private:
    std::uint32_t state;
};

// 1 at the kingdom's edge to 6 around the throne.
int zoneOf(MapPoint tile)
{
    constexpr int Half = MapMaxX / 2;
    const int distance = std::max(std::abs(tile.x - Half), std::abs(tile.y - Half));
    return std::clamp(6 - distance * 6 / Half, 1, 6);
}

// One of the rows that the zone has, the common ones more often.
const WorldTileRow &pick(const std::vector<WorldTileRow> &rows, int zone, Dice &dice)
{
    std::vector<std::pair<const WorldTileRow *, int>> choice;
    int sum = 0;
    for (const WorldTileRow &row : rows)
        for (const IdValue &share : row.zones)
            if (share.id == zone)
                choice.emplace_back(&row, sum += 1 + int(share.value * 100));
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
    if (point.isInThroneZone())
        return;

    Dice dice(point, 1);
    const int what = dice.below(100);
    if (what < 7) {
        const WorldTileRow &row = pick(WorldMapLT::resources(), zoneOf(point), dice);
        tile.set_cate(int(Block_Resources));
        tile.set_blockid(int(row.BlockID));
        tile.mutable_lastresource()->set_key(row.TotalResource.front().id);
        tile.mutable_lastresource()->set_value(std::int64_t(row.TotalResource.front().value));
    } else if (what < 14) {
        tile.set_cate(int(Block_Monster));
        tile.set_blockid(int(pick(WorldMapLT::monsters(), zoneOf(point), dice).BlockID));
    }
}

// Which of a city's tiles this is, from 1; 0 for none.
int partOf(MapPoint city, MapPoint tile)
{
    for (int part = 0; part < 4; ++part)
        if (city + CityTiles[part] == tile)
            return part + 1;
    return 0;
}

bool meet(MapPoint city, MapPoint other)
{
    return std::abs(city.x - other.x) < 2 && std::abs(city.y - other.y) < 2;
}

MapPoint cityOf(const Player &player)
{
    return MapPoint(player.city().mapblock().posinfo());
}

std::optional<Settler> settlerOf(MapPoint cell)
{
    if (cell.x < 0 || cell.y < 0 || cell.x >= Cells || cell.y >= Cells)
        return std::nullopt;
    Dice dice(cell, 2);
    if (dice.below(100) >= 55)
        return std::nullopt;
    const int x = 1 + dice.below(CellSize - 1), y = 1 + dice.below(CellSize - 1);
    Settler settler{FirstSettler + cell.x * Cells + cell.y, {cell.x * CellSize + x, cell.y * CellSize + y}};
    if (!Kingdom::isLand(settler.city))
        return std::nullopt;
    constexpr const char *beginnings[] = {"Al", "Bel", "Cor", "Da", "El", "Far", "Gal", "Hel",
                                          "Is", "Jo",  "Kar", "Li", "Mi", "Nor", "Ro",  "Sa"};
    constexpr const char *endings[] = {"bert", "dan", "dric", "ena", "gar",  "ia",  "lin", "mir",
                                       "na",   "ra",  "rik",  "sa",  "thor", "vin", "wen", "zar"};
    settler.name = std::string(beginnings[dice.below(16)]) + endings[dice.below(16)];
    settler.level = std::clamp(zoneOf(settler.city) * 4 - 3 + dice.below(8), 1, 30);
    return settler;
}

// A player who settles there has the ground to himself.
bool isDisplaced(const World &world, const Settler &settler)
{
    return std::ranges::any_of(world.everybody(),
                               [&](const auto &entry) { return meet(cityOf(*entry.second), settler.city); });
}

void layCity(tutorial::MapBlockRecord &tile, int part, std::int64_t playerID,
             const tutorial::ObjectIDPB &city)
{
    tile.set_cate(int(Block_City));
    tile.set_blockid(CityKind);
    tile.set_blockord(part);
    tile.set_playerid(playerID);
    *tile.mutable_cityid() = city;
}

// Some settlers send an army to a monster or field nearby, again and again.
std::optional<tutorial::MarchRecord> marchOf(const World &world, const Settler &settler)
{
    Dice dice(settler.city, 3);
    if (dice.below(3))
        return std::nullopt;
    for (int tries = 0; tries < 12; ++tries) {
        const MapPoint goal = settler.city + MapPoint(dice.below(13) - 6, dice.below(13) - 6);
        const auto aim = goal.isOnMap() ? Kingdom::tileAt(world, goal) : tutorial::MapBlockRecord();
        const bool monster = aim.cate() == int(Block_Monster);
        if (!monster && aim.cate() != int(Block_Resources))
            continue;
        constexpr int Rest = 20;
        const int way = 2 * Base_Move_Time * int(std::ceil(Vec2(goal - settler.city).length()));
        const std::int64_t time = std::int64_t(world.now()) + dice.below(1000);
        const std::int64_t round = time / (2 * way + Rest), passed = time % (2 * way + Rest);
        if (passed >= 2 * way)
            return std::nullopt;
        const bool home = passed >= way;
        const std::int64_t id = settler.id * 100000 + round * 2 % 100000 + home;
        tutorial::MarchRecord march;
        march.set_queueid(id);
        march.mutable_armyinfo()->set_armyid(id);
        march.mutable_armyinfo()->set_playerid(settler.id);
        *march.mutable_armyinfo()->mutable_cityid() = settler.cityID();
        march.set_cate(int(home      ? monster ? BattleQueue_MonsterBack : BattleQueue_BackCity
                           : monster ? BattleQueue_Battle
                                     : BattleQueue_GatherResource));
        const MapPoint from = home ? goal : settler.city, to = home ? settler.city : goal;
        march.mutable_out()->set_x(from.x);
        march.mutable_out()->set_y(from.y);
        march.mutable_target()->set_x(to.x);
        march.mutable_target()->set_y(to.y);
        march.mutable_timeinfo()->set_timeid(id);
        march.mutable_timeinfo()->set_queuecate(int(MarchQue));
        march.mutable_timeinfo()->set_interval(way);
        march.mutable_timeinfo()->set_remaining(way - passed % way);
        return march;
    }
    return std::nullopt;
}
}

tutorial::ObjectIDPB Settler::cityID() const
{
    tutorial::ObjectIDPB city;
    city.set_objectid(CityKind);
    city.set_privateid(id);
    return city;
}

void Settler::addTo(tutorial::NotityPlayerListPB &players, tutorial::NotityCityListPB &cities) const
{
    auto &player = *players.add_listdata();
    player.set_playerid(id);
    player.set_playername(name);
    player.set_icon(1 + int(id % 6));
    player.set_power(1500 * level * level);
    player.set_kills(90 * level);
    auto &entry = *cities.add_listdata();
    entry.set_playerid(id);
    *entry.mutable_cityid() = cityID();
    entry.set_citylv(level);
    entry.set_cityname(name);
    entry.mutable_point()->set_x(city.x);
    entry.mutable_point()->set_y(city.y);
}

bool Kingdom::isLand(MapPoint city)
{
    return std::ranges::all_of(CityTiles, [&](MapPoint part) {
        const MapPoint tile = city + part;
        return tile.isOnMap() && !tile.isInThroneZone() && !WorldMapLT::throneBuildingAt(tile) &&
               WorldMapLT::isPosCanBuild(tile);
    });
}

bool Kingdom::isFree(const World &world, MapPoint city)
{
    return isLand(city) && std::ranges::all_of(CityTiles, [&](MapPoint part) {
               return tileAt(world, city + part).cate() == int(Block_Ldle);
           });
}

tutorial::MapBlockRecord Kingdom::tileAt(const World &world, MapPoint point)
{
    tutorial::MapBlockRecord tile;
    tile.mutable_point()->set_x(point.x);
    tile.mutable_point()->set_y(point.y);
    for (const auto &[id, player] : world.everybody())
        if (const int part = partOf(cityOf(*player), point)) {
            layCity(tile, part, id, player->city().cityid());
            return tile;
        }
    const auto settler = settlerOf({point.x / CellSize, point.y / CellSize});
    const int part = settler ? partOf(settler->city, point) : 0;
    if (part && !isDisplaced(world, *settler))
        layCity(tile, part, settler->id, settler->cityID());
    else
        growWild(point, tile);
    return tile;
}

std::vector<Settler> Kingdom::settlers(const World &world, MapPoint from, MapPoint to)
{
    std::vector<Settler> found;
    for (int x = from.x / CellSize; x <= to.x / CellSize; ++x)
        for (int y = from.y / CellSize; y <= to.y / CellSize; ++y)
            if (auto settler = settlerOf({x, y}); settler && !isDisplaced(world, *settler))
                found.push_back(std::move(*settler));
    return found;
}

std::optional<Settler> Kingdom::settler(std::int64_t id)
{
    const int cell = int(id - FirstSettler);
    return id < FirstSettler || cell >= Cells * Cells ? std::nullopt
                                                      : settlerOf({cell / Cells, cell % Cells});
}

void Kingdom::area(const World &world, MapPoint from, MapPoint to, tutorial::MapDataPB &into)
{
    const int rows = to.y - from.y + 1;
    for (int x = from.x; x <= to.x; ++x)
        for (int y = from.y; y <= to.y; ++y)
            *into.add_blockdata() = tileAt(world, {x, y});
    const auto at = [&](const tutorial::MapPoint &point) -> tutorial::MapBlockRecord * {
        const MapPoint tile(point);
        const bool inside = tile.x >= from.x && tile.y >= from.y && tile.x <= to.x && tile.y <= to.y;
        return inside ? into.mutable_blockdata((tile.x - from.x) * rows + tile.y - from.y) : nullptr;
    };
    for (const Settler &settler : settlers(world, from, to))
        if (const auto march = marchOf(world, settler)) {
            if (auto *tile = at(march->out()))
                *tile->add_battlelist() = *march;
            if (auto *tile = at(march->target()))
                *tile->add_atklist() = *march;
        }
}
