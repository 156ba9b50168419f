#pragma once
#include "engine/time/Scheduler.h"
#include "localserver/World.h"
#include <algorithm>
#include <functional>

// Lets the kingdom's time pass as the calendar's does, which has gone on when the machine wakes up; a steady
// clock may have slept with it. One that is set back stops nothing, and once it is right again, no time has
// passed twice.
class WallClock
{
public:
    // In seconds; the kingdom may be ahead of the calendar already.
    explicit WallClock(std::function<double()> calendar, double ahead = 0)
        : calendar(std::move(calendar)), ahead(ahead)
    {
    }
    void pass()
    {
        constexpr double NoPause = 10; // seconds
        const double now = calendar(), passed = now - std::exchange(before, now);
        const double again = passed > NoPause ? std::min(passed, ahead) : std::min(passed, 0.0);
        ahead -= again;
        scheduler().advance(std::min(passed - again, World::LongestAbsence));
    }

private:
    const std::function<double()> calendar;
    double before = calendar(), ahead;
};
