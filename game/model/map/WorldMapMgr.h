#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/map/BlockData.h"
#include "game/model/queues/QueueOwner.h"
#include "proto/InvestigatePB.fwd.h"
#include "proto/WorldMapPB.fwd.h"
#include <map>
#include <optional>
#include <unordered_map>
#include <vector>

// A tile near the one that the player looks at has changed.
struct TileChange {
    MapPoint point;
};

// The tiles of one message that bear something, and those that no longer do.
struct WorldMapData {
    std::vector<MapPoint> pointList;
};
inline constexpr ViewEvent<WorldMapData> event_worldmap_data;
// The march is over.
struct MarchStop {
    std::int64_t armyID = 0, queueID = 0;
};
inline constexpr ViewEvent<MarchStop> event_march_stop, event_callback_army;
struct CityMove {
    MapPoint point, fromPoint;
};
inline constexpr ViewEvent<CityMove> event_move_city;

inline constexpr ViewEvent<BlockData> event_throne_block_update;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<TileChange> event_investigate_success;

// The kingdom around the player, as far as the server has told of it.
class WorldMapMgr : public Manager, public CmdHandler, public ModuleEvent<TileChange>, public QueueOwner
{
public:
    WorldMapMgr();
    void Refresh() override;

    void Init();

    // Nothing for a tile of which the server hasn't told yet.
    BlockPtr GetPointData(MapPoint) const;
    // The tiles on which something is known to stand, to come or to go.
    std::vector<MapPoint> GetUsedPoints() const;
    // Where the map is looked at: asks for what lies around it as soon as it has moved far enough.
    void SetCenterPoint(MapPoint);
    void RemoveCenterPoint();
    void ReqMapData(MapPoint);

    // The player's armies outside the city, the latest first.
    std::vector<MarchRecord> GetArmyList() const;
    // The player's marches.
    std::vector<MarchRecord> GetCityBattleQueue() const;
    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    // Marches are made shorter by a command of their own.
    void UpdateTimeQueue(const TimeInfo &) override {}

    // The player's city moves there, or to any free place.
    void ReqMoveCity(MapPoint);
    void ReqRandomMoveCity();
    // Scouts need their technology.
    bool CheckCanInvestigate() const;
    void ReqInvestigate(MapPoint);
    void ReqGetInvestigateThroneArmyInfo(int throneID);
    void ReqGetInvestigateNpcArmyInfo(int campID);
    // A garrison goes from one building of the throne to another.
    void ReqMoveToOtherThrone(int throneID, std::int64_t armyID, int otherThroneID);
    void sendTouchActivityMonster(MapPoint);
    // The king has written to the kingdom: he may do so once less.
    void updateThroneDataMailCount();

    // The field that the server makes for the tutorial.
    void sendCreateNewResource();

    // Came with the game's design; nothing depends on it today.
    std::optional<MapPoint> getCreateResourcePoint() const { return createResourcePoint; }
    // The player's armies that hold buildings of the throne, by building.
    std::map<int, std::vector<std::int64_t>> GetThroneArmyIdList() const;

private:
    void reqMapDataRsp(const tutorial::MapDataPB &);
    void AddBlockData(const tutorial::MapDataPB &);
    void tellEndedMarches(const std::vector<MarchRecord> &before, const std::vector<MarchRecord> &now) const;
    void ReqPlayerPointRsp(const tutorial::PlayerPointPB &);
    void ReqMoveCityRsp(const tutorial::MoveCityPB &);
    void ReqInvestigateRsp(const tutorial::InvestigatePB &);
    void ReqMoveToOtherThroneRsp(const tutorial::ThroneDataPB &);
    void ReqCreateNewBlockResourceRsp(const tutorial::CreateCityPB &);
    void ReqTouchActivityMonsterRsp(const tutorial::MapDataPB &);
    bool isVisible(MapPoint) const;

    std::unordered_map<MapPoint, BlockPtr> blocks; // nothing for free land, which most of it is
    std::optional<MapPoint> center, requested;
    std::vector<MapPoint> ownPoints; // where the player's armies stay
    std::optional<MapPoint> createResourcePoint;
    CMPEventsTrigger<int> firstData;
};

inline constexpr auto &worldMapMgr = sharedMgr<WorldMapMgr>;

// Where the player's city stands; the kingdom's corner before the first data of a login.
MapPoint homePoint();
