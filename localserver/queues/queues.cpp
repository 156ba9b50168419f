/*
 * Lets a player speed up or cancel a running timer, and tells the phone the time. Player does the
 * work on the timers; the handlers here check the order and turn the outcome into an error code.
 */
#include "localserver/queues/queues.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include <algorithm>

namespace
{
int speedUp(Player &player, const tutorial::SpeedUpPB &order, tutorial::SpeedUpPB &answer)
{
    const std::int64_t timeID = order.timeinfo().timeid(), item = order.speeditem().objectid();
    // A count of 0 or less becomes 1, and 20000 becomes 9999, so the payment is never for nothing
    // or for a negative number.
    const std::int64_t count = std::clamp<std::int64_t>(order.count(), 1, 9999);
    // The payment goes along as a function, which leaves it to player.speedUp when to take it.
    const int err = player.speedUp(timeID, item, count, [&] {
        return player.pay({{item, double(count)}}) ? Err_None : Err_Not_Enough;
    });
    *answer.mutable_timeinfo() = player.timeInfo(timeID);
    return err;
}

int cancel(Player &player, const tutorial::TimeInfoPB &order)
{
    const auto queue = QueueType(player.timeInfo(order.timeid()).queuecate());
    if (queue == OnlineQuestProQue) // a gift is nobody's order
        return Err_NOT_USE;
    // A timer without a known queue never reaches cancel, and gets the same answer as one that
    // can't be cancelled.
    return queue != NoDefineQue && player.cancel(order.timeid()) ? Err_None : Err_Aready_Done;
}
}

void tellTime(Player &player)
{
    tutorial::TimeInfoPB time;
    time.set_begintime(serverTimeText(player.world.now()));
    player.send(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, time);
}

void queuesRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_SERVICETIME, tellTime);
    on.order(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP, speedUp);
    on.order(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, cancel);
}
