#include "game/core/TimerItem.h"
#include "engine/time/Scheduler.h"

void TimerItem::start(std::shared_ptr<const TimeInfo> newTime)
{
    time = std::move(newTime);
    ticking.end();
    if (time->permanent())
        return;
    ticking = scheduler().every(1, [this] {
        if (time->remaining() == 0)
            stop();
    });
}

void TimerItem::stop()
{
    ticking.end();
    if (const auto listener = ended)
        listener(); // it may start this timer again or end it for good
}
