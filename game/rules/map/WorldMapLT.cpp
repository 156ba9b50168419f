/*
 * Loads the tables of the kingdom's map into one World and answers questions about it from there.
 * Fields and monsters share a row type but keep separate lists, each with an index by block id.
 * The throne and its barracks are in one list and the guardians' camps in another, both in the
 * order of their numbers, which loading enforces. Lakes are single bits, found by a number made
 * from x and y. Lookups hand out pointers and references into World, so nobody else owns or
 * changes the rows.
 */
#include "game/rules/map/WorldMapLT.h"
#include "engine/base/find.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/rules/forge/EquipGemLT.h"
#include <algorithm>
#include <bitset>
#include <unordered_map>

void ThroneBuilding::read(TableReader &cell)
{
    cell("BlockID", BlockID)("x", Pos.x)("y", Pos.y)("Exploit", Exploit);
    cell.positive("AddExploitInterval", AddExploitInterval);
}

void ThroneNpc::read(TableReader &cell)
{
    cell("ID", ID)("x", Pos.x)("y", Pos.y);
    cell.positive("AtttackInterval", AtttackInterval).positive("RefreshInterval", RefreshInterval);
    // The table has seconds and the field minutes: 90 becomes 1.5. The division comes after both
    // checks, which therefore see the table's own numbers.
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
// This type and MonsterRow differ from their base only in the columns they read. They must not get
// fields of their own: World stores plain WorldTileRow objects, and anything added here would be
// cut off on the way.
struct ResourceRow : WorldTileRow {
    void read(TableReader &cell)
    {
        cell("BlockID", BlockID).once()("Lv", Lv).positive("BaseGatherSpeed", BaseGatherSpeed);
        cell("TotalResource", TotalResource).maybe("Reward", Reward).any("lvRate", zones);
    }
};
struct MonsterRow : WorldTileRow {
    void read(TableReader &cell)
    {
        cell("BlockID", BlockID).once()("Lv", Lv)("Troop", Troop)("Reward", Reward).any("LvRate", zones);
    }
};
struct ProtectedTile {
    MapPoint Pos;
    void read(TableReader &cell)
    {
        cell("x", Pos.x)("y", Pos.y);
        // A tile's bit number is only its own while x and y are on the map. With y equal to
        // MapMaxY, place() would give the first tile of the next column.
        if (!Pos.isOnMap())
            cell.mistake("the kingdom has no such tile");
    }
};
struct HelpTime {
    std::int64_t time = 0;
    void read(TableReader &cell) { cell("time", time); }
};

struct World {
    std::vector<WorldTileRow> resources, monsters;
    // Positions in the lists, not pointers, because the lists still grow and move their rows while
    // these are filled.
    std::unordered_map<std::int64_t, std::size_t> resourceByID, monsterByID;
    std::bitset<std::size_t(MapMaxX) * MapMaxY> lakes;
    std::vector<ThroneBuilding> buildings;
    std::vector<ThroneNpc> guards;
    ThroneWarConfig config = readRow<ThroneWarConfig>("L_ThroneWarConfig");
    std::int64_t helpTime = readRow<HelpTime>("L_ResourceHelpTime").time;

    World()
    {
        read<ResourceRow>("L_ResourceGather", resources, resourceByID);
        read<MonsterRow>("L_Monster", monsters, monsterByID);
        for (const ProtectedTile &tile : readTable<ProtectedTile>("L_ProtectBlock"))
            lakes.set(place(tile.Pos));
        // The throne has to be read before its barracks. Both go into the same list and the
        // numbering runs on through it, so after one row from L_Throne the first row of L_Subcamp
        // is due the number Throne + 1.
        readSites("L_Throne", buildings, &ThroneBuilding::BlockID, Throne);
        readSites("L_Subcamp", buildings, &ThroneBuilding::BlockID, Throne);
        readSites("L_ThroneNpc", guards, &ThroneNpc::ID, EastGuardian);
        // The turn of the numbers is checked row by row, but a table that ends too early shows
        // only in the count. Both together make the lists complete from the first number to the
        // last.
        if (buildings.size() != NorthBarrack - Throne + 1 ||
            guards.size() != NorthGuardian - EastGuardian + 1)
            throw TableError("L_Subcamp.csv, line 2, the throne has four barracks, and four camps around it");
    }

    // A war that is under way knows them by their numbers.
    template <class Site>
    static void readSites(const char *table, std::vector<Site> &sites, std::int64_t Site::*id,
                          std::int64_t first)
    {
        for (TableReader cell(table); cell.next();) {
            // The row is added before its number is checked, so the list's size already includes
            // it. That is why 1 is taken off: the first row is due first + 1 - 1, which is first.
            sites.emplace_back().read(cell);
            cell.expectTurn("the number of the place", sites.back().*id, first + std::ssize(sites) - 1);
        }
    }
    template <class Row>
    static void read(const char *table, std::vector<WorldTileRow> &rows,
                     std::unordered_map<std::int64_t, std::size_t> &byID)
    {
        for (Row &row : readTable<Row>(table)) {
            // The size before the row is added is the position that the row will get.
            byID[row.BlockID] = rows.size();
            rows.push_back(std::move(row));
        }
    }
    // Column by column: x = 2 and y = 5 give 2 * MapMaxY + 5. Setting and testing a lake must both
    // go through here to mean the same bit.
    static std::size_t place(MapPoint tile) { return std::size_t(tile.x * MapMaxY + tile.y); }
};
const Lookup<World> world;

const WorldTileRow *find(const std::vector<WorldTileRow> &rows,
                         const std::unordered_map<std::int64_t, std::size_t> &byID, std::int64_t blockID)
{
    const auto *found = findIn(byID, blockID);
    return found ? &rows[*found] : nullptr;
}

std::string gemName(std::int64_t gem)
{
    return ofLevel("LV." + std::to_string(EquipGemLT::GetGemLV(gem)), DescriptionLT::GetName(gem));
}

std::string namesOf(const std::vector<std::int64_t> &things, std::string (*nameOf)(std::int64_t))
{
    std::vector<std::string> names;
    std::ranges::transform(things, std::back_inserter(names), nameOf);
    return listed(names);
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

int WorldMapLT::highestMonsterLevel()
{
    return std::ranges::max_element(world->monsters, {}, &WorldTileRow::Lv)->Lv;
}

int WorldMapLT::GetLV(std::int64_t blockID)
{
    // Fields are asked first, so a block id found in both tables would get the field's level.
    const WorldTileRow *row = resource(blockID);
    if (!row)
        row = monster(blockID);
    return row ? row->Lv : 1;
}

bool MonsterSpoils::has(SpoilKind kind) const
{
    // For General the list chosen here plays no part, as the next line answers yes without it. An
    // unknown monster thus still has its general hint.
    const auto &things = kind == SpoilKind::Materials ? materials : kind == SpoilKind::Gems ? gems : chests;
    return kind == SpoilKind::General || !things.empty();
}

MonsterSpoils WorldMapLT::GetRewardTypeCount(std::int64_t blockID)
{
    MonsterSpoils spoils;
    const WorldTileRow *row = monster(blockID);
    if (!row)
        return spoils;
    for (const ObjectResult &reward : row->Reward) {
        const std::int64_t category = ItemLibClassify::GetCateIDOID(reward.key);
        // Dust is known by its key and goes with the materials whatever its category. A reward
        // that is neither material nor gem is left out, and one that the row names twice is listed
        // twice.
        if (category == MATERIAL || reward.key == Dust_COUNT)
            spoils.materials.push_back(reward.key);
        else if (category == GEM)
            spoils.gems.push_back(reward.key);
    }
    // Chests don't come from the monster's row but from its level, so all monsters of one level
    // share them.
    spoils.chests = ChestsLT::chestsOfMonster(row->Lv);
    return spoils;
}

std::string WorldMapLT::GetRewardDetail(std::int64_t blockID, SpoilKind kind)
{
    const MonsterSpoils spoils = GetRewardTypeCount(blockID);
    // Besides sparing an empty list its label, this guarantees the Chests case below a first
    // element to take.
    if (!spoils.has(kind))
        return "";
    switch (kind) {
    case SpoilKind::General:
        return i18n("monster_info_tips");
    case SpoilKind::Materials:
        return labelled(i18n("material"), namesOf(spoils.materials, DescriptionLT::GetName));
    case SpoilKind::Gems:
        return labelled(i18n("gem"), namesOf(spoils.gems, gemName));
    case SpoilKind::Chests:
        // The first chest's tip speaks for all of them.
        return labelled(i18n("chests_title"),
                        DescriptionLT::GetTip(spoils.chests.front()) + " " + i18n("monster_info_tips_box"));
    }
    return "";
}

std::int64_t WorldMapLT::GetResourceHelpTime()
{
    return world->helpTime;
}

int WorldMapLT::zoneOf(MapPoint tile)
{
    constexpr int Half = MapMaxX / 2;
    // The larger of the two offsets counts, so zones are square rings and not circles.
    const int distance = std::max(std::abs(tile.x - Half), std::abs(tile.y - Half));
    // The division drops its remainder. With a Half of 300, a distance of 49 gives 6 - 0 = 6, and
    // 50 gives 6 - 1 = 5. At the very edge 6 - 6 = 0 is lifted to 1, and so is whatever lies
    // farther out.
    return std::clamp(6 - distance * 6 / Half, 1, 6);
}

bool WorldMapLT::isPosCanBuild(MapPoint tile)
{
    // The order matters: a tile off the map is answered with yes before its bit is looked up,
    // since it may have none.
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
    return findBy(world->buildings, blockID, &ThroneBuilding::BlockID);
}

const ThroneNpc *WorldMapLT::getThroneNPCData(std::int64_t id)
{
    return findBy(world->guards, id, &ThroneNpc::ID);
}

const ThroneWarConfig &WorldMapLT::getThronefiginfo()
{
    return world->config;
}

int WorldMapLT::throneIdAt(MapPoint tile)
{
    // Only the tile in Pos itself counts here, not the ground around it; for that there is
    // throneBuildingAt.
    if (const ThroneNpc *camp = findBy(world->guards, tile, &ThroneNpc::Pos))
        return int(camp->ID);
    const ThroneBuilding *building = findBy(world->buildings, tile, &ThroneBuilding::Pos);
    return building ? int(building->BlockID) : 0;
}

std::optional<MapPoint> WorldMapLT::getThronePos(std::int64_t id)
{
    if (const ThroneBuilding *building = getThroneInfoBlockID(id))
        return building->Pos;
    const ThroneNpc *camp = getThroneNPCData(id);
    return camp ? std::optional(camp->Pos) : std::nullopt;
}

const ThroneBuilding *WorldMapLT::throneBuildingAt(MapPoint tile)
{
    for (const ThroneBuilding &building : world->buildings) {
        // A reach of 2 goes from -2 to 2. With the throne at 100, 100 the tile 102, 98 is still
        // its ground and 103, 100 is not. Where grounds overlap, the earlier building wins, and
        // the throne comes first.
        const int reach = building.BlockID == Throne ? 2 : 1;
        const MapPoint way = tile - building.Pos;
        if (std::abs(way.x) <= reach && std::abs(way.y) <= reach)
            return &building;
    }
    return nullptr;
}
