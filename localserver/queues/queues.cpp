#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/Player.h"

namespace
{
constexpr std::int64_t LongestSkip = 366 * 86400;

void speedUp(Player &player, const tutorial::SpeedUpPB &request)
{
    const std::int64_t timeID = request.timeinfo().timeid();
    const int err = player.speedUp(timeID, request.speeditem().objectid(),
                                   std::clamp<std::int64_t>(request.count(), 1, 9999));
    tutorial::SpeedUpPB reply;
    *reply.mutable_timeinfo() = player.timeInfo(timeID);
    player.answer(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, reply, err);
}

void cancel(Player &player, const tutorial::TimeInfoPB &request)
{
    const bool isOrder = player.timeInfo(request.timeid()).queuecate() != int(NoDefineQue);
    const int err = isOrder && player.cancel(request.timeid()) ? Err_None : Err_NOT_USE;
    player.answer(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, request, err);
}
}

void queuesRules(Handlers &on)
{
    on.trouble("skip", [](World &world, std::int64_t seconds) {
        world.skip(double(std::min(seconds, LongestSkip)));
    });
    on.on(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP, speedUp);
    on.on(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, cancel);
}
