#include "game/core/TimeInfo.h"
#include "engine/time/Scheduler.h"
#include "game/core/text/TimeText.h"
#include "proto/TimeInfoPB.pb.h"

TimeInfo::TimeInfo(const tutorial::TimeInfoPB &sent) : TimeInfo(sent.remaining())
{
    timeID = sent.timeid();
    queueCate = QueueType(sent.queuecate());
    interval = sent.interval();
    beginTime = convertToSecondByTimeStr(sent.begintime()).value_or(0);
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
