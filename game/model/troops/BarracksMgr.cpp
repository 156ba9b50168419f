#include "game/model/troops/BarracksMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "proto/TroopPB.pb.h"

BarracksMgr &barracksMgr()
{
    return sharedMgr<BarracksMgr>();
}

BarracksMgr::BarracksMgr()
    : QueueOwner{ArmyProQue, HoresProQue, ShootingRangeProQue, SiegeProQue, TrapProQue, CureProQue},
      firstData({STC_TROOP_PRODUCT_DATA_BACK, STC_REQUEST_CURE_TROOP_LIST_BACK}, [this] { reportInit(); })
{
    on(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, &BarracksMgr::ReqTroopProductInfoRsp);
    on(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_FINISH, &BarracksMgr::ProductTroopFinishRsp);
    on(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, &BarracksMgr::ReqTroopCureListRsp);
}

void BarracksMgr::Refresh()
{
    trainings.clear();
    firstData.refreshEventsTrigger();
}

void BarracksMgr::Init()
{
    send(CMD_TROOP_MODULE, CTS_TROOP_PRODUCT_DATA, tutorial::TroopProductDataPB());
    send(CMD_TROOP_MODULE, CTS_REQUEST_CURE_TROOP_LIST, tutorial::CureTroopListPB());
}

void BarracksMgr::ReqTroopProductInfoRsp(const tutorial::TroopProductDataPB &reply)
{
    for (const auto &entry : reply.troopproductlist()) {
        if (entry.troop().empty())
            continue;
        const auto [place, isNew] = trainings.try_emplace(entry.timeid());
        QueueOrder &order = place->second;
        if (isNew)
            order.timeInfo = std::make_shared<TimeInfo>();
        *order.timeInfo = TimeInfo(entry.timeinfo());
        order.ObjectID = entry.troop().rbegin()->key();
        order.count = 0;
        for (const auto &troop : entry.troop())
            order.count += std::int64_t(troop.value());
        timeQueueMgr().dispatchQueueEvent(isNew ? OperateType::ADD : OperateType::CHANGE,
                                          order.timeInfo->queueCate, entry.timeid());
    }
    firstData.notifyEvent(STC_TROOP_PRODUCT_DATA_BACK);
}

void BarracksMgr::ProductTroopFinishRsp(const tutorial::TroopProductPB &notice)
{
    const auto order = trainings.find(notice.timeid());
    if (order != trainings.end())
        RemoveTimeQueue(notice.timeid(), order->second.timeInfo->queueCate);
}

std::vector<QueueOrder> BarracksMgr::GetQueueOrders(QueueType type) const
{
    std::vector<QueueOrder> found;
    for (const auto &[timeID, order] : trainings)
        if (order.timeInfo->queueCate == type)
            found.push_back(order);
    return found;
}

void BarracksMgr::UpdateTimeQueue(const TimeInfo &time)
{
    if (const auto order = trainings.find(time.timeID); order != trainings.end())
        *order->second.timeInfo = time;
    timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, time.queueCate, time.timeID);
}

void BarracksMgr::RemoveTimeQueue(std::int64_t timeID, QueueType type)
{
    trainings.erase(timeID);
    timeQueueMgr().dispatchQueueEvent(OperateType::REMOVE, type, timeID);
}
