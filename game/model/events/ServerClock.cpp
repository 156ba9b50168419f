/*
 * Keeps the server's time as a distance from the phone's clock and writes it as text or as seconds
 * of the day. An answer stores both clocks' readings together, and each query adds the phone time
 * that has passed since.
 */
#include "game/model/events/ServerClock.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/TimeText.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"
#include <ctime>

namespace
{
// Texts are read without summer time, so they are written without it.
std::tm standardTime(std::time_t seconds)
{
    std::tm moment{};
    localtime_r(&seconds, &moment);
    if (moment.tm_isdst <= 0)
        return moment;
    const std::time_t onTheWall = seconds + moment.tm_gmtoff;
    moment.tm_isdst = 0;
    // mktime reads the summer wall time as standard time and so lands later by the shift. At 15:00
    // with one hour of summer time it is 3600 seconds ahead, which leaves 14:00.
    const std::time_t standard = onTheWall - (std::mktime(&moment) - seconds);
    gmtime_r(&standard, &moment);
    return moment;
}
}

ServerClock::ServerClock()
{
    on(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, &ServerClock::RequestServerTimeRsp);
}

void ServerClock::RequestServerTime()
{
    fetch(CMD_EVENT_MODULE, CTS_REQUEST_SERVICETIME);
}

void ServerClock::RequestServerTimeRsp(const tutorial::TimeInfoPB &reply)
{
    // A reply without a positive time leaves the clock as it was, but the event still goes out.
    if (const auto seconds = convertToSecondByTimeStr(reply.begintime()); seconds > 0) {
        serverRemain = *seconds;
        locServerTime = scheduler().unixTime();
    }
    gViewEvent().dispatch(event_ServerTime_back);
}

std::int64_t ServerClock::getServerTimeSeconds() const
{
    return scheduler().unixTime() - locServerTime + serverRemain;
}

std::int64_t ServerClock::secondOfDay() const
{
    const std::tm moment = standardTime(getServerTimeSeconds());
    return (moment.tm_hour * 60 + moment.tm_min) * 60 + moment.tm_sec;
}

std::string ServerClock::getServerTimeStr(std::int64_t ahead) const
{
    const std::tm moment = standardTime(getServerTimeSeconds() + ahead);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &moment);
    return text;
}
