/*
 * Answers requests for the server's time, for hurrying a timer with an item and for calling a
 * timer off. The last two hand the work to Player and send its outcome back as an error code.
 */
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/Player.h"

namespace
{
void serverTime(Player &player)
{
    tutorial::TimeInfoPB reply;
    reply.set_begintime(serverTimeText());
    player.send(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, reply);
}

void speedUp(Player &player, const tutorial::SpeedUpPB &request)
{
    const std::int64_t timeID = request.timeinfo().timeid();
    // A count of 0 or less is taken as 1, and one above 9999 as 9999.
    const int err = player.speedUp(timeID, request.speeditem().objectid(),
                                   std::clamp<std::int64_t>(request.count(), 1, 9999));
    // The time info is read after the speed-up, so the reply shows the wait as it stands now.
    tutorial::SpeedUpPB reply;
    *reply.mutable_timeinfo() = player.timeInfo(timeID);
    player.answer(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, reply, err);
}

void cancel(Player &player, const tutorial::TimeInfoPB &request)
{
    const int err = player.cancel(request.timeid()) ? Err_None : Err_NOT_USE;
    player.answer(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, request, err);
}
}

void timeRequests(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_SERVICETIME, serverTime);
    on.on(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP, speedUp);
    on.on(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, cancel);
}
