#pragma once
#include "game/core/constants/queues.h"
#include "game/core/tables/TableCell.h"
#include "localserver/States.h"
#include "localserver/World.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include <string>
#include <string_view>
#include <vector>

class World;
using Timer = saved::Timer;

// Something that takes time. Its kind says who hears of its end (Handlers::timer), and what subject, detail
// and count mean.
struct Work {
    const char *kind;
    QueueType queue = NoDefineQue;
    std::int64_t seconds = 0;
    std::int64_t subject = 0, detail = 0, count = 0;
    PairList paid; // for Player::refund
};

// A player or the kingdom: who has states and running times.
class Owner : public States
{
public:
    World &world;
    const std::int64_t id; // 0 is the kingdom

    // Gives the time's id.
    std::int64_t start(const Work &);
    const Timer *timer(std::int64_t timeID) const;
    // Those of one kind, the first to end first.
    std::vector<Timer> timers(std::string_view kind) const;
    bool running(std::int64_t timeID) const { return timer(timeID); }
    // As the phone wants it; empty when it doesn't run.
    tutorial::TimeInfoPB timeInfo(std::int64_t timeID) const;

    void shorten(std::int64_t timeID, double seconds);
    // The phone learns the new time.
    void tellHastened(std::int64_t timeID);
    void finish(std::int64_t timeID) { end(timeID, true); }
    bool cancel(std::int64_t timeID) { return end(timeID, false); }
    // Ends it without a word to its kind.
    void forget(std::int64_t timeID);

protected:
    Owner(World &world, std::int64_t id) : world(world), id(id) {}
    ~Owner() = default;

private:
    bool end(std::int64_t timeID, bool finished);
};

// "2026-05-01 12:30:00", as all messages write it: in UTC, by which the server also counts its days.
std::string serverTimeText(double unixTime);
