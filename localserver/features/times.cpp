#include "game/core/constants/ErrDefine.h"
#include "game/tables/ItemLibClassify.h"
#include "game/tables/ObjectLT.h"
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
    const std::int64_t timeID = request.timeinfo().timeid(), item = request.speeditem().objectid(),
                       count = std::clamp<std::int64_t>(request.count(), 1, 9999);
    tutorial::SpeedUpPB reply;
    reply.mutable_timeinfo()->set_timeid(timeID);
    const auto answer = [&](int err) {
        player.answer(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, reply, err);
    };
    const auto result = ObjectLT::GetResult(item);
    if (!player.running(timeID) || ItemLibClassify::GetCateIDOID(item) != SEEP_UP_ITEM || result.empty())
        return answer(Err_NOT_USE);
    if (player.count(item) < count)
        return answer(Err_Not_Enough);
    player.change(item, -count);
    player.speedUp(timeID, std::int64_t(result[0].value) * count);
    *reply.mutable_timeinfo() = player.timeInfo(timeID);
    answer(Err_None);
}

void cancel(Player &player, const tutorial::TimeInfoPB &request)
{
    const bool running = player.running(request.timeid());
    player.cancel(request.timeid());
    player.answer(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, request, running ? Err_None : Err_NOT_USE);
}
}

void timeRequests(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_SERVICETIME, serverTime);
    on.on(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP, speedUp);
    on.on(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, cancel);
}
