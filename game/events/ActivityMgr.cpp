#include "game/events/ActivityMgr.h"

#include <ctime>

#include "engine/time/Scheduler.h"
#include "game/core/ModuleMgr.h"

ActivityMgr &activityMgr()
{
    return sharedMgr<ActivityMgr>();
}

std::int64_t ActivityMgr::getServerTimeSeconds() const
{
    return scheduler().unixTime();
}

std::string ActivityMgr::getServerTimeStr() const
{
    const std::time_t seconds = getServerTimeSeconds();
    std::tm moment{};
    localtime_r(&seconds, &moment);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &moment);
    return text;
}
