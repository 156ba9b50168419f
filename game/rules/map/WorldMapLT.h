#pragma once
#include "game/core/MapPoint.h"
#include "game/core/tables/ObjectLT.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

class TableReader;

// A kind of tile where armies gather, or a kind of monster.
struct WorldTileRow {
    std::int64_t BlockID = 0;
    int Lv = 0;
    double BaseGatherSpeed = 0; // an hour
    PairList TotalResource;
    PairList Troop; // of a monster
    std::vector<ObjectResult> Reward;
    PairList zones; // of the kingdom, 1 to 6, and the share of its tiles that lie there
};

enum class SpoilKind { General = 1, Materials = 2, Gems = 3, Chests = 4 };

struct MonsterSpoils {
    std::vector<std::int64_t> materials, gems, chests;

    bool has(SpoilKind) const;
};

// The throne or one of its barracks.
struct ThroneBuilding {
    std::int64_t BlockID = 0;
    MapPoint Pos;
    int AddExploitInterval = 0; // seconds in which its holders earn the honour
    int Exploit = 0;

    void read(TableReader &);
};

// A camp that guards the throne.
struct ThroneNpc {
    std::int64_t ID = 0;
    MapPoint Pos;
    double AtttackInterval = 0, RefreshInterval = 0; // minutes

    void read(TableReader &);
};

// The rules of the war for the throne; rates are fractions.
struct ThroneWarConfig {
    double TaxRate = 0;
    int DailyTaxCount = 0;
    double InitResurrectionRate = 0, AddResurrectionRateInterval = 0, AddResurrectionRate = 0,
           MaxResurrectionRate = 0;

    void read(TableReader &);
};

// What stands on the kingdom's tiles besides the players' cities, by block id. An unknown id is answered
// with nothing.
struct WorldMapLT {
    static const WorldTileRow *resource(std::int64_t blockID);
    static const WorldTileRow *monster(std::int64_t blockID);
    // In the order of their levels.
    static const std::vector<WorldTileRow> &resources();
    static const std::vector<WorldTileRow> &monsters();
    static int highestMonsterLevel();
    // The level of either; 1 for anything else.
    static int GetLV(std::int64_t blockID);

    // What a monster may leave behind besides resources.
    static MonsterSpoils GetRewardTypeCount(std::int64_t monster);
    // The same in words, for one kind.
    static std::string GetRewardDetail(std::int64_t monster, SpoilKind);
    // Seconds from one transport of resources to the next.
    static std::int64_t GetResourceHelpTime();

    // 1 at the kingdom's edge to 6 around the throne.
    static int zoneOf(MapPoint);
    // Not a lake.
    static bool isPosCanBuild(MapPoint);

    static const std::vector<ThroneBuilding> &throneBuildings(); // the throne first
    static const std::vector<ThroneNpc> &throneGuards();
    static const ThroneBuilding *getThroneInfoBlockID(std::int64_t blockID);
    static const ThroneNpc *getThroneNPCData(std::int64_t id);
    static const ThroneWarConfig &getThronefiginfo();
    // The throne, barracks or guardians' camp that stands on this very tile, 0 for none; and the other way
    // round.
    static int throneIdAt(MapPoint);
    static std::optional<MapPoint> getThronePos(std::int64_t id);
    // The building whose ground this is: five by five tiles for the throne, three by three for a
    // barracks.
    static const ThroneBuilding *throneBuildingAt(MapPoint);
};
