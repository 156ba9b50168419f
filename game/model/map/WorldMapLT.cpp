/*
 * Reads the kingdom's tables into one World and answers questions about block ids and tiles from
 * it. Fields and monsters are found through an index from id to row, the throne's buildings and
 * guardians by a walk through their short lists, and protected tiles through a bit set. The
 * pointers and references handed out lead into World's own containers, which nothing here changes
 * once they are filled.
 */
#include "game/model/map/WorldMapLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <bitset>
#include <unordered_map>

void ThroneBuilding::read(TableReader &cell)
{
    cell("BlockID", BlockID)("x", Pos.x)("y", Pos.y)("AddExploitInterval", AddExploitInterval)("Exploit",
                                                                                               Exploit);
}

void ThroneNpc::read(TableReader &cell)
{
    cell("ID", ID)("x", Pos.x)("y", Pos.y)("AtttackInterval", AtttackInterval)("RefreshInterval",
                                                                               RefreshInterval);
    // Both intervals are kept in units sixty times as long as the table's: 600 there becomes 10
    // here.
    AtttackInterval /= 60;
    RefreshInterval /= 60;
}

void ThroneWarConfig::read(TableReader &cell)
{
    cell("TaxRate", TaxRate)("DailyTaxCount", DailyTaxCount)("InitResurrectionRate", InitResurrectionRate)(
        "AddResurrectionRateInterval", AddResurrectionRateInterval)(
        "AddResurrectionRate", AddResurrectionRate)("MaxResurrectionRate", MaxResurrectionRate);
}

namespace
{
// The row types add no fields, just their own set of columns. That lets read move them into a
// vector of WorldTileRow without losing anything.
struct ResourceRow : WorldTileRow {
    void read(TableReader &cell)
    {
        cell("BlockID", BlockID)("Lv", Lv)("BaseGatherSpeed", BaseGatherSpeed)(
            "TotalResource", TotalResource)("Reward", Reward)("lvRate", zones);
    }
};
// The gathering columns don't exist here, so those fields keep their defaults. The zones column is
// also spelled differently from the one for resources.
struct MonsterRow : WorldTileRow {
    void read(TableReader &cell) { cell("BlockID", BlockID)("Lv", Lv)("Reward", Reward)("LvRate", zones); }
};
struct ProtectedTile {
    MapPoint Pos;
    void read(TableReader &cell)
    {
        cell("x", Pos.x)("y", Pos.y);
        // Checked while reading because place turns the point into a bit number, which is
        // meaningful just for tiles on the map.
        if (!Pos.isOnMap())
            cell.mistake("the kingdom has no such tile");
    }
};

struct World {
    std::vector<WorldTileRow> resources, monsters;
    // Positions rather than pointers, since a vector that grows moves its rows.
    std::unordered_map<std::int64_t, std::size_t> resourceByID, monsterByID;
    // One bit for each tile of the kingdom, numbered by place.
    std::bitset<std::size_t(MapMaxX) * MapMaxY> lakes;
    std::vector<ThroneBuilding> buildings;
    std::vector<ThroneNpc> guards;
    ThroneWarConfig config;

    World()
    {
        read<ResourceRow>("L_ResourceGather", resources, resourceByID);
        read<MonsterRow>("L_Monster", monsters, monsterByID);
        for (const ProtectedTile &tile : readTable<ProtectedTile>("L_ProtectBlock"))
            lakes.set(place(tile.Pos));
        buildings = readTable<ThroneBuilding>("L_Throne");
        // The barracks follow the throne in the same list, so searches by id and by tile cover
        // both.
        for (const ThroneBuilding &barracks : readTable<ThroneBuilding>("L_Subcamp"))
            buildings.push_back(barracks);
        guards = readTable<ThroneNpc>("L_ThroneNpc");
        // With several rows the last one counts; with none the defaults remain.
        for (const ThroneWarConfig &row : readTable<ThroneWarConfig>("L_ThroneWarConfig"))
            config = row;
    }

    template <class Row>
    static void read(const char *table, std::vector<WorldTileRow> &rows,
                     std::unordered_map<std::int64_t, std::size_t> &byID)
    {
        for (Row &row : readTable<Row>(table)) {
            // Noted before the row is added, when the size equals its future position. If an id
            // comes twice, the index leads to the later row while both stay in the list.
            byID[row.BlockID] = rows.size();
            rows.push_back(std::move(row));
        }
    }
    // Each x owns a run of MapMaxY bits: tile (2, 5) has bit 2 * MapMaxY + 5. Setting and testing
    // must both go through here.
    static std::size_t place(MapPoint tile) { return std::size_t(tile.x * MapMaxY + tile.y); }
};
const Lookup<World> world;

const WorldTileRow *find(const std::vector<WorldTileRow> &rows,
                         const std::unordered_map<std::int64_t, std::size_t> &byID, std::int64_t blockID)
{
    const auto found = byID.find(blockID);
    return found == byID.end() ? nullptr : &rows[found->second];
}
}

const WorldTileRow *WorldMapLT::resource(std::int64_t blockID)
{
    return find(world->resources, world->resourceByID, blockID);
}

const WorldTileRow *WorldMapLT::monster(std::int64_t blockID)
{
    return find(world->monsters, world->monsterByID, blockID);
}

const std::vector<WorldTileRow> &WorldMapLT::resources()
{
    return world->resources;
}

const std::vector<WorldTileRow> &WorldMapLT::monsters()
{
    return world->monsters;
}

int WorldMapLT::GetLV(std::int64_t blockID)
{
    // Fields are tried before monsters; an id found in neither table, such as a city owner's,
    // counts as level 1.
    const WorldTileRow *row = resource(blockID);
    if (!row)
        row = monster(blockID);
    return row ? row->Lv : 1;
}

bool WorldMapLT::isPosCanBuild(MapPoint tile)
{
    // The map check has to come first, because a bitset throws when asked for a bit beyond its
    // end.
    return !tile.isOnMap() || !world->lakes.test(World::place(tile));
}

const std::vector<ThroneBuilding> &WorldMapLT::throneBuildings()
{
    return world->buildings;
}

const std::vector<ThroneNpc> &WorldMapLT::throneGuards()
{
    return world->guards;
}

const ThroneBuilding *WorldMapLT::getThroneInfoBlockID(std::int64_t blockID)
{
    const auto found = std::ranges::find(world->buildings, blockID, &ThroneBuilding::BlockID);
    return found == world->buildings.end() ? nullptr : &*found;
}

const ThroneNpc *WorldMapLT::getThroneNPCData(std::int64_t id)
{
    const auto found = std::ranges::find(world->guards, id, &ThroneNpc::ID);
    return found == world->guards.end() ? nullptr : &*found;
}

const ThroneWarConfig &WorldMapLT::getThronefiginfo()
{
    return world->config;
}

const ThroneBuilding *WorldMapLT::throneBuildingAt(MapPoint tile)
{
    for (const ThroneBuilding &building : world->buildings) {
        // Reach counts from the middle tile: 2 covers five by five tiles, 1 covers three by three.
        // With its middle at (100, 100) the throne takes in x and y from 98 to 102, so (102, 98)
        // belongs to it and (103, 100) doesn't.
        const int reach = building.BlockID == Throne ? 2 : 1;
        const MapPoint way = tile - building.Pos;
        if (std::abs(way.x) <= reach && std::abs(way.y) <= reach)
            return &building;
    }
    return nullptr;
}
