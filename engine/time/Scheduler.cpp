/*
 * Runs callbacks by a clock that advance() alone moves. A job shares a flag with its Subscription;
 * once the flag is false, the job no longer runs, and a later pass of advance() removes it. Jobs
 * are taken out only after the loop, since callbacks may add or cancel some meanwhile.
 */
#include "engine/time/Scheduler.h"
#include "engine/base/Log.h"
#include <chrono>
#include <cmath>

Scheduler &scheduler()
{
    static Scheduler instance;
    return instance;
}

Subscription Scheduler::add(Job job)
{
    job.wanted = std::make_shared<bool>(true);
    // Has to be made before the job is moved into the list, which empties the job's own pointer.
    Subscription subscription(job.wanted);
    jobs.push_back(std::make_shared<Job>(std::move(job)));
    return subscription;
}

Subscription Scheduler::every(double seconds, Callback callback)
{
    return add(
        {nullptr, [callback = std::move(callback)](double) { callback(); }, seconds, time + seconds, false});
}

Subscription Scheduler::everyFrame(std::function<void(double)> callback)
{
    // An interval of 0 makes it due at each advance(), beginning with the next.
    return add({nullptr, std::move(callback), 0, time, false});
}

Subscription Scheduler::after(double seconds, Callback callback)
{
    return add(
        {nullptr, [callback = std::move(callback)](double) { callback(); }, seconds, time + seconds, true});
}

void Scheduler::dropDelayed()
{
    for (auto &job : jobs)
        if (job->once)
            *job->wanted = false;
}

void Scheduler::advance(double seconds)
{
    time += seconds;
    bool anyEnded = false;
    // What a callback adds has its turn at the next frame.
    for (std::size_t number = 0, count = jobs.size(); number < count; ++number) {
        // Refers to the job itself, not to its place in the vector, which may move when a callback
        // adds another.
        Job &job = *jobs[number];
        // The small extra evens out rounding: ten steps of 0.1 add up to slightly less than 1, yet
        // meet a job due at 1.
        if (*job.wanted && time + 1e-9 >= job.due) {
            *job.wanted = !job.once;
            // A job of interval 1 due at 1 that runs at 1.1 is next due at 2 and keeps its beat.
            // Run at 3.5, it skips what it missed and is due at 4.5.
            job.due += job.interval;
            if (job.due < time)
                job.due = time + job.interval;
            guarded([&] { job.run(seconds); });
        }
        anyEnded = anyEnded || !*job.wanted;
    }
    if (!anyEnded)
        return;
    const auto held = jobs; // what a callback owns may add a job when it goes
    std::erase_if(jobs, [](const auto &job) { return !*job->wanted; });
}

std::int64_t Scheduler::unixTime() const
{
    if (calendar)
        return std::int64_t(std::floor(*calendar + time + 1e-9));
    using namespace std::chrono;
    return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}

void Scheduler::setUnixTime(std::int64_t seconds)
{
    // Set to 1000 at time 10, this holds 990, so at time 12.5 the calendar says 1002.
    calendar = double(seconds) - time;
}
