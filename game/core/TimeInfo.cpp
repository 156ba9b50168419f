/*
 * Turns a duration from the server or the client into a fixed end in unix time. What is left, the
 * progress and the seconds counted are worked out from the clock at each call.
 */
#include "game/core/TimeInfo.h"
#include "engine/time/Scheduler.h"
#include "game/core/text/TimeText.h"
#include "proto/TimeInfoPB.pb.h"
#include <algorithm>

namespace
{
// Longer than any game lasts, and short enough for sums.
std::int64_t sane(std::int64_t seconds)
{
    constexpr std::int64_t Century = 100 * 366 * 86400LL;
    return std::clamp(seconds, -Century, Century);
}
}

TimeInfo::TimeInfo(const tutorial::TimeInfoPB &sent) : TimeInfo(sent.remaining())
{
    timeID = sent.timeid();
    queueCate = QueueType(sent.queuecate());
    // The other constructor took the seconds left as the interval and set the end by them; only
    // now may the whole duration replace it.
    interval = sane(sent.interval());
    beginTime = convertToSecondByTimeStr(sent.begintime()).value_or(0);
    forever = sent.remaining() == -9999 && sent.interval() == -1;
}

TimeInfo::TimeInfo(std::int64_t seconds)
    : interval(sane(seconds)),
      received(scheduler().unixTime()),
      end(received + std::max<std::int64_t>(0, interval))
{
}

std::int64_t TimeInfo::remaining() const
{
    return std::max<std::int64_t>(0, end - scheduler().unixTime());
}

double TimeInfo::progress() const
{
    if (interval <= 0)
        return 1;
    // An interval of 100 with 25 left gives 0.75; more left than the interval gives 0.
    return std::clamp(double(interval - remaining()) / double(interval), 0.0, 1.0);
}

bool TimeInfo::operator==(const TimeInfo &other) const
{
    constexpr std::int64_t Wavers = 2;
    const bool isOver = remaining() == 0; // what is over is no longer what runs
    // Ends at 1000 and 1002 count as equal, 1000 and 1003 don't.
    return timeID == other.timeID && forever == other.forever && isOver == (other.remaining() == 0) &&
           (isOver || std::abs(end - other.end) <= Wavers);
}

std::int64_t TimeInfo::counted() const
{
    return std::clamp<std::int64_t>(scheduler().unixTime() - received, 0, end - received);
}
