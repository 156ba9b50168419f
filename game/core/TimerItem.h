#pragma once
#include "engine/base/Subscription.h"
#include "game/core/TimeInfo.h"
#include <functional>
#include <memory>
#include <vector>

// Tells the owner of a time when it is over. It looks at the clock once a second, so a phone that slept or
// was set to another hour is noticed at once.
class TimerItem
{
public:
    // Also when another time runs already.
    void start(std::shared_ptr<const TimeInfo>);
    // With the first of these to end; with none while none runs.
    void startFirst(std::vector<TimeInfo>);
    // The server says that it ended: the listener is called.
    void stop();
    // Nobody asks for it any more: the listener isn't called.
    void removeTime() { ticking.end(); }

    void addStopEventListener(std::function<void()> listener) { ended = std::move(listener); }

private:
    std::shared_ptr<const TimeInfo> time;
    std::function<void()> ended;
    Subscription ticking;
};
