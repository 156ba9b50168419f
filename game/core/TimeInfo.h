#pragma once
#include "game/core/constants/queues.h"
#include <cstdint>
#include <memory>
#include <string>

namespace tutorial
{
class TimeInfoPB;
}

// A time that runs on the server: a building under construction, a march, a boost. Its owner keeps one
// record and shares it with every bar and list (std::shared_ptr<TimeInfo>); what the server changes is
// written into that record. What is left follows from its end, so nobody has to count it down.
class TimeInfo
{
public:
    TimeInfo() = default;
    explicit TimeInfo(const tutorial::TimeInfoPB &);
    // A time that the client sets itself.
    explicit TimeInfo(std::int64_t seconds);

    std::int64_t timeID = 0; // 0: nothing runs
    QueueType queueCate = NoDefineQue;
    std::int64_t interval = 0;  // the whole duration in seconds
    std::int64_t beginTime = 0; // unix time; 0 when the server named none

    // Whole seconds, never less than 0.
    std::int64_t remaining() const;
    // From 0 to 1.
    double progress() const;
    // What goes on for good, has neither end nor progress.
    bool permanent() const { return forever; }

    // The same time, perhaps told anew: its end then wavers by a second.
    bool operator==(const TimeInfo &) const;

    // What changes steadily while the time runs, such as the load of an army that gathers: seconds counted
    // since the record came, not beyond its end.
    std::int64_t counted() const;

private:
    std::int64_t received = 0, end = 0; // unix time
    bool forever = false;
};
