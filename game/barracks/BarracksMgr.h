/*
 * Waits for two first answers from the server, one on training and one on the hospital, and then
 * reports itself ready. The handlers only pass on to firstData that their command has come.
 */
#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include "game/net/CmdPB.h"

namespace tutorial
{
class StoreItemPB;
}

// The player's troops and traps: those that are ready, in training and in the hospital.
class BarracksMgr : public Manager,
                    public CmdHandler,
                    public ModuleEvent<>,
                    public IDEvent<>,
                    public QueueOwner
{
public:
    BarracksMgr();
    // Acts on firstData alone, which holds the only state declared here.
    void Refresh() override { firstData.refreshEventsTrigger(); }

    void Init();

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void updateTroopLv(const tutorial::StoreItemPB &) {}

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    // Takes no message, because only the arrival counts.
    void ReqTroopProductInfoRsp() { firstData.notifyEvent(STC_TROOP_PRODUCT_DATA_BACK); }
    void ReqTroopCureListRsp() { firstData.notifyEvent(STC_REQUEST_CURE_TROOP_LIST_BACK); }

    // Its callback, given in the constructor, is reportInit.
    CMPEventsTrigger<CommandAction> firstData;
};

BarracksMgr &barracksMgr();
