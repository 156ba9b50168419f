/*
 * Watches one time with a tick each second and calls the listener once nothing is left.
 */
#include "game/core/TimerItem.h"
#include "engine/time/Scheduler.h"
#include <algorithm>

void TimerItem::start(std::shared_ptr<const TimeInfo> newTime)
{
    time = std::move(newTime);
    ticking.end();
    // Its remaining() is 0 from the beginning, so the first tick would stop it.
    if (time->permanent())
        return;
    ticking = scheduler().every(1, [this] {
        if (time->remaining() == 0)
            stop();
    });
}

void TimerItem::startFirst(std::vector<TimeInfo> times)
{
    std::erase_if(times, [](const TimeInfo &each) { return each.remaining() == 0; });
    if (times.empty())
        return removeTime();
    start(std::make_shared<TimeInfo>(std::ranges::min(times, {}, &TimeInfo::remaining)));
}

void TimerItem::stop()
{
    ticking.end();
    // A copy, because the listener may put another in its place while it runs.
    if (const auto listener = ended)
        listener(); // it may start this timer again or end it for good
}
