/*
 * Keeps the technologies that have a running timer, and reports their changes to timeQueueMgr().
 * AddData compares the timer it knows with the one that arrives and adds, removes or updates the
 * entry; GetQueueOrders hands out copies of the entries.
 */
#include "game/research/ResearchInstituteMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimeQueueMgr.h"
#include "proto/StoreHouse.pb.h"

ResearchInstituteMgr &researchInstituteMgr()
{
    return sharedMgr<ResearchInstituteMgr>();
}

void ResearchInstituteMgr::AddData(const tutorial::StoreItemPB &item)
{
    const std::int64_t technology = item.objectid().objectid();
    const auto known = researches.find(technology);
    // 0 means no timer. Known 7 and new 7 is an update; 7 and 9 is REMOVE, then ADD; 7 and 0 only
    // REMOVE; 0 and 0 does nothing.
    const std::int64_t before = known == researches.end() ? 0 : known->second.timeInfo->timeID;
    const TimeInfo time(item.technologydata().timeinfo());
    if (before && before != time.timeID) {
        researches.erase(known);
        timeQueueMgr().dispatchQueueEvent(OperateType::REMOVE, TechProQue, before);
    }
    if (!time.timeID)
        return;
    if (before == time.timeID)
        return UpdateTimeQueue(time);
    researches[technology] = {.timeInfo = std::make_shared<TimeInfo>(time),
                              .ObjectID = technology,
                              .level = item.technologydata().lv() + 1};
    timeQueueMgr().dispatchQueueEvent(OperateType::ADD, TechProQue, time.timeID);
}

std::vector<QueueOrder> ResearchInstituteMgr::GetQueueOrders(QueueType) const
{
    std::vector<QueueOrder> orders;
    for (const auto &[technology, order] : researches)
        orders.push_back(order);
    return orders;
}

void ResearchInstituteMgr::UpdateTimeQueue(const TimeInfo &time)
{
    // Writes into the shared TimeInfo, so orders copied earlier by GetQueueOrders show the new
    // time too.
    for (auto &[technology, order] : researches)
        if (order.timeInfo->timeID == time.timeID)
            *order.timeInfo = time;
    timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, TechProQue, time.timeID);
}
