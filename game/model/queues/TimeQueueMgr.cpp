/*
 * Sends the player's speed-ups and cancellations to the server and hands the granted answers to
 * the owner of the queue. A speed-up is passed on by the queueCate in its answer, a cancellation
 * by searching the owners' orders for its timeID. setTime puts a new time into a shared record and
 * turns the difference from the old one into events for the listeners.
 */
#include "game/model/queues/TimeQueueMgr.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/rules/player/PlayerLT.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

TimeQueueMgr::TimeQueueMgr()
{
    onGranted<tutorial::SpeedUpPB>(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, [](const auto &reply) {
        const TimeInfo time(reply.timeinfo());
        if (QueueOwner *owner = QueueOwner::of(time.queueCate))
            owner->UpdateTimeQueue(time);
    });
    onGranted(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, &TimeQueueMgr::cancelled);
    on<tutorial::AllianceHelpFeedbackPB>(
        CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK, [](const auto &notice) {
            screens().showPictureToast(i18n("alliance_alliance_help"),
                                       i18n("alliance_alliance_help_back", {{"name", notice.helpername()}}),
                                       notice.icon() ? PlayerLT::GetIcon(notice.icon())
                                                     : "icon_alliance.png");
        });
}

void TimeQueueMgr::SpeedUp(std::int64_t timeID, int item, std::int64_t count)
{
    tutorial::SpeedUpPB order;
    order.mutable_timeinfo()->set_timeid(timeID);
    order.mutable_speeditem()->set_objectid(item);
    order.set_count(count);
    send(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP, order);
}

void TimeQueueMgr::CancelTimeQueue(std::int64_t timeID)
{
    tutorial::TimeInfoPB order;
    order.set_timeid(timeID);
    send(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, order);
}

bool TimeQueueMgr::setTime(std::shared_ptr<TimeInfo> &record, QueueType queue, const TimeInfo &now,
                           bool isOther)
{
    if (record && *record == now && record->queueCate == queue && !isOther) {
        record->interval = now.interval; // the bars show it by themselves
        return false;
    }
    // Both are read before the record is emptied or replaced, because the events below still need
    // them.
    const std::int64_t before = record ? record->timeID : 0;
    const QueueType former = record ? record->queueCate : queue;
    // A record with timeID 0 had nothing running, so nothing ends. Going from 7 to 9 ends 7, and
    // so does keeping 7 under another queue type.
    const bool hasEnded = before && (before != now.timeID || former != queue);
    if (hasEnded) {
        *record = TimeInfo();
        // Those who share the old object find it emptied, but can still tell which order it was.
        record->timeID = before;
        record->queueCate = former;
        // Letting go makes the code below build a new object, so holders of the old one don't
        // start showing the next order.
        record.reset();
    }
    if (!record)
        record = std::make_shared<TimeInfo>();
    *record = now;
    record->queueCate = queue;
    // A building and the academy have one time each, which gives way to the next.
    const bool givesWay = hasEnded && now.timeID && (queue == BuildingProQue || queue == TechProQue);
    // When training goes from 7 to 9, listeners get REMOVE for 7 and ADD for 9. A building going
    // from 7 to 9 gives a single CHANGE for 9, and one going from 7 to 0 gives only REMOVE.
    if (hasEnded && !givesWay)
        dispatchQueueEvent(OperateType::REMOVE, former, before);
    if (now.timeID)
        dispatchQueueEvent(before == now.timeID || givesWay ? OperateType::CHANGE : OperateType::ADD, queue,
                           now.timeID);
    return true;
}

void TimeQueueMgr::cancelled(const tutorial::TimeInfoPB &reply)
{
    const auto isIt = [&](const QueueOrder &order) {
        return order.timeInfo && order.timeInfo->timeID == reply.timeid();
    };
    // Buildings and the forge hear of it from notices of their own.
    for (const QueueType type : {ArmyProQue, HoresProQue, ShootingRangeProQue, SiegeProQue, TechProQue,
                                 TrapProQue, CureProQue, DustQue}) {
        QueueOwner *owner = QueueOwner::of(type);
        // The search ends with the first owner that has the time, and an unknown timeID changes
        // nothing.
        if (owner && std::ranges::any_of(owner->GetQueueOrders(type), isIt))
            return owner->RemoveTimeQueue(reply.timeid(), type);
    }
}
