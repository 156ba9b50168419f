#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include "game/net/CmdPB.h"

namespace tutorial
{
class MoveCityPB;
}

// The kingdom around the player, as far as the server has told of it.
class WorldMapMgr : public Manager, public CmdHandler, public ModuleEvent<>, public QueueOwner
{
public:
    WorldMapMgr();
    void Refresh() override { firstData.refreshEventsTrigger(); }

    void Init();
    // The tiles around this one.
    void ReqMapData(int x, int y);
    // The player's city moves to any free place.
    void ReqRandomMoveCity();
    // Who holds the titles of the throne.
    void ReqThroneWarTitleList() { send(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST); }
    // Until the next war for it.
    void ReqSendAfterThroneTime() { send(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONEWAR_LEFT); }

    // The title that a player holds; 0 for none.
    int getTitleOf(std::int64_t /*playerID*/) const { return 0; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    void ReqMapDataRsp() { firstData.notifyEvent(STC_REQUEST_MAPDATA_BACK); }
    void MoveCityRsp(const tutorial::MoveCityPB &);
    void ReqPlayerPointRsp() { firstData.notifyEvent(STC_REQUEST_PLAYER_POINT_BACK); }

    CMPEventsTrigger<CommandAction> firstData;
};

WorldMapMgr &worldMapMgr();
