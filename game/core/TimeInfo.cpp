#include "game/core/TimeInfo.h"
#include "engine/time/Scheduler.h"
#include "proto/TimeInfoPB.pb.h"
#include <ctime>

namespace
{
// "2026-05-01 12:30:00" in this phone's time zone; 0 when it is no date.
std::int64_t secondsOf(const std::string &text)
{
    int fields[6] = {}, count = 0;
    bool inNumber = false;
    for (const char c : text) {
        const bool digit = c >= '0' && c <= '9';
        if (digit && !inNumber && ++count > 6)
            break;
        if (digit && fields[count - 1] < 100000)
            fields[count - 1] = fields[count - 1] * 10 + (c - '0');
        inNumber = digit;
    }
    if (count < 4)
        return 0;
    std::tm date{};
    date.tm_year = fields[0] - 1900;
    date.tm_mon = fields[1] - 1;
    date.tm_mday = fields[2];
    date.tm_hour = fields[3];
    date.tm_min = fields[4];
    date.tm_sec = fields[5];
    return std::max<std::int64_t>(0, std::mktime(&date));
}
}

TimeInfo::TimeInfo(const tutorial::TimeInfoPB &sent) : TimeInfo(sent.remaining())
{
    timeID = sent.timeid();
    queueCate = QueueType(sent.queuecate());
    interval = sent.interval();
    beginTime = secondsOf(sent.begintime());
    forever = sent.remaining() == -9999 && sent.interval() == -1;
}

TimeInfo::TimeInfo(std::int64_t seconds)
    : interval(seconds), received(scheduler().unixTime()), end(received + std::max<std::int64_t>(0, seconds))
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
    return std::clamp(double(interval - remaining()) / double(interval), 0.0, 1.0);
}

std::int64_t TimeInfo::counted() const
{
    return std::clamp<std::int64_t>(scheduler().unixTime() - received, 0, end - received);
}
