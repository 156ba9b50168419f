#pragma once
#include "engine/time/Scheduler.h"
#include <algorithm>
#include <utility>

// Lets the server's time pass as the calendar's does, which has gone on when the machine wakes up; a steady
// clock may have slept with it. One that is set back stops nothing.
class WallClock
{
public:
    // In seconds.
    explicit WallClock(std::function<double()> calendar) : calendar(std::move(calendar)) {}
    void pass()
    {
        const double now = calendar();
        scheduler().advance(std::max(0.0, now - std::exchange(before, now)));
    }

private:
    const std::function<double()> calendar;
    double before = calendar();
};
