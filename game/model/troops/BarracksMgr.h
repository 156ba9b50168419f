#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/queues/QueueOwner.h"
#include <map>

namespace tutorial
{
class StoreItemPB;
class TroopProductDataPB;
class TroopProductPB;
}

struct TroopGroup;

// The player's troops and traps: those that are ready, in training and in the hospital.
class BarracksMgr : public Manager,
                    public CmdHandler,
                    public ModuleEvent<>,
                    public IDEvent<>,
                    public QueueOwner
{
public:
    BarracksMgr();
    void Refresh() override;

    void Init();

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void updateTroopLv(const tutorial::StoreItemPB &) {}

    // Of all that is ready, in the city and on the march: ARMY or TRAP_ARMY.
    std::int64_t GetTroopDataPower(int /*category*/) const { return 0; }

    // From the city, whenever the server tells of the whole of it.
    void UpdateData(const std::vector<TroopGroup> &) {}
    // Food that all troops eat in an hour.
    double GetTroopUpKeep() const { return 0; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;
    void RemoveTimeQueue(std::int64_t timeID, QueueType) override;

private:
    void ReqTroopProductInfoRsp(const tutorial::TroopProductDataPB &);
    void ProductTroopFinishRsp(const tutorial::TroopProductPB &);
    void ReqTroopCureListRsp() { firstData.notifyEvent(STC_REQUEST_CURE_TROOP_LIST_BACK); }

    std::map<std::int64_t, QueueOrder> trainings; // by timeID
    CMPEventsTrigger<CommandAction> firstData;
};

BarracksMgr &barracksMgr();
