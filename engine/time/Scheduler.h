#pragma once
#include "engine/base/Subscription.h"
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

// The one source of time: what the game loop (or a test) advances, everybody counts by.
class Scheduler
{
public:
    using Callback = std::function<void()>;

    // Each runs at most once a frame and never several times to catch up; it ends with its Subscription.
    [[nodiscard]] Subscription every(double seconds, Callback);
    [[nodiscard]] Subscription everyFrame(std::function<void(double seconds)>);
    // Runs once, at the first frame at which the delay has passed. detach() it to let it run unheld.
    [[nodiscard]] Subscription after(double seconds, Callback);
    // Cancels all that wait in after(); repeating callbacks go on.
    void dropDelayed();

    void advance(double seconds);

    // Seconds since the start, and the calendar's clock.
    double now() const { return time; }
    std::int64_t unixTime() const;
    // From now on the calendar follows advance() only, beginning here.
    void setUnixTime(std::int64_t seconds);

private:
    struct Job {
        std::shared_ptr<bool> wanted;
        std::function<void(double)> run;
        double interval, due;
        bool once;
    };
    Subscription add(Job);

    std::vector<std::shared_ptr<Job>> jobs;
    double time = 0;
    std::optional<double> calendar; // unix time at time 0, once driven
};

Scheduler &scheduler();
