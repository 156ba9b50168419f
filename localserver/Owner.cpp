/*
 * Keeps the running times of a player or the kingdom as records in the state saved::Timers, under
 * ids that start gives out. Time running out changes nothing here by itself: a record stays until
 * finish, cancel or forget removes it. The first two meet in end, which tells the kind's handler;
 * with an id that isn't running they do nothing.
 */
#include "localserver/Owner.h"
#include "localserver/Handlers.h"
#include <algorithm>
#include <cmath>
#include <ctime>

std::string serverTimeText(double unixTime)
{
    const auto time = std::time_t(unixTime);
    std::tm parts{};
    gmtime_r(&time, &parts);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
    return text;
}

std::int64_t Owner::start(const Work &work)
{
    const std::int64_t timeID = world.newID();
    Timer &timer = (*state<saved::Timers>().mutable_running())[timeID];
    timer.set_id(timeID);
    timer.set_kind(work.kind);
    timer.set_queue(int(work.queue));
    timer.set_subject(work.subject);
    timer.set_detail(work.detail);
    timer.set_count(work.count);
    timer.set_seconds(work.seconds);
    timer.set_begin(world.now());
    timer.set_end(world.now() + double(work.seconds));
    // Each part is rounded up, and parts with the same id add up: 10.2 and 5.5 are kept as 11 + 6
    // = 17.
    for (const IdValue &part : work.paid)
        (*timer.mutable_paid())[part.id] += std::int64_t(std::ceil(part.value));
    return timeID;
}

const Timer *Owner::timer(std::int64_t timeID) const
{
    const auto &running = state<saved::Timers>().running();
    return findIn(running, timeID);
}

std::vector<Timer> Owner::timers(std::string_view kind) const
{
    std::vector<Timer> found;
    for (const auto &[timeID, timer] : state<saved::Timers>().running())
        if (timer.kind() == kind)
            found.push_back(timer);
    // The map has no order to rely on; the id decides between times that end together.
    std::ranges::sort(found, {}, [](const Timer &timer) { return std::pair(timer.end(), timer.id()); });
    return found;
}

tutorial::TimeInfoPB Owner::timeInfo(std::int64_t timeID) const
{
    constexpr double Grain = 1e-4; // sums of doubles as large as the calendar's aren't exact
    tutorial::TimeInfoPB info;
    if (const Timer *found = timer(timeID)) {
        info.set_timeid(timeID);
        info.set_queuecate(found->queue());
        // With 59.00003 seconds left, the grain makes it 58.99993, which rounds up to 59 and not
        // to 60.
        info.set_remaining(std::int64_t(std::ceil(std::max(0.0, found->end() - world.now() - Grain))));
        info.set_interval(found->seconds());
        info.set_begintime(serverTimeText(found->begin()));
        info.set_endtime(serverTimeText(found->end()));
    }
    return info;
}

void Owner::shorten(std::int64_t timeID, double seconds)
{
    if (!running(timeID))
        return;
    Timer &timer = state<saved::Timers>().mutable_running()->at(timeID);
    // The end never moves before now: 300 seconds off a time with 100 left make it due at once,
    // but don't end it.
    timer.set_end(std::max(world.now(), timer.end() - seconds));
}

void Owner::tellHastened(std::int64_t timeID)
{
    if (const Timer *found = timer(timeID))
        handlers().hastened(*this, Timer(*found));
}

void Owner::forget(std::int64_t timeID)
{
    state<saved::Timers>().mutable_running()->erase(timeID);
}

bool Owner::end(std::int64_t timeID, bool finished)
{
    if (!running(timeID))
        return false;
    // A copy, since forget destroys the record. It is gone before the handler runs, so ending the
    // same id again from there gives false.
    const Timer ended = *timer(timeID);
    forget(timeID);
    handlers().ended(*this, ended, finished);
    return true;
}
