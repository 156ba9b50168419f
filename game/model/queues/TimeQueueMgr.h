#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/net/CmdPB.h"
#include "game/model/queues/QueueOwner.h"
#include "proto/TimeInfoPB.fwd.h"
#include <memory>

struct QueueChange {
    OperateType type = OperateType::CHANGE;
    QueueType queueType = NoDefineQue;
    std::int64_t timeID = 0; // 0 for marches: any of them
};

// Where everything that takes its time meets: its owners announce what starts, changes and ends, the
// screens listen, and the player makes it shorter or calls it off.
class TimeQueueMgr : public Manager, public CmdHandler, public ModuleEvent<QueueChange>
{
public:
    TimeQueueMgr();
    void Refresh() override {}

    void SpeedUp(std::int64_t timeID, int item, std::int64_t count);
    void CancelTimeQueue(std::int64_t timeID);

    // Gives an order its new time and announces it. Bars and lists share the record: it follows as long as
    // the time goes on, and is over for them when another begins, or none. False when that is no news; an
    // order that is about something else now always is.
    bool setTime(std::shared_ptr<TimeInfo> &record, QueueType, const TimeInfo &now = {},
                 bool isOther = false);
    void dispatchQueueEvent(OperateType type, QueueType queueType, std::int64_t timeID = 0)
    {
        dispatchModuleEvent({type, queueType, timeID});
    }

private:
    void cancelled(const tutorial::TimeInfoPB &);
};

inline constexpr auto &timeQueueMgr = sharedMgr<TimeQueueMgr>;
