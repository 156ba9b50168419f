#pragma once
#include "game/core/TimeInfo.h"
#include "proto/BuildPB.fwd.h"
#include <map>

// The city's gold mine, in which slaves work.
class GoldOreItem
{
public:
    GoldOreItem() = default;
    explicit GoldOreItem(const tutorial::GoldMinePB &);

    std::int64_t getExp() const { return exp; }
    std::int64_t getSlave() const { return slave; }
    // To whose mines the player has given slaves today, and how many.
    const std::map<std::int64_t, std::int64_t> &getHaveDonateList() const { return haveDonateList; }
    int getCanDonateNum() const { return canDonateNum; }
    // 1: the alliance may be asked for slaves again.
    std::int64_t getLastRequestTime() const { return lastRequestTime; }

    bool isCollecting() const { return collecting; }
    // Seconds of work that are left. At 0 the server says what came of it.
    std::int64_t getProductTime() const { return collecting ? work.remaining() : work.interval; }

private:
    std::int64_t exp = 0, slave = 0, lastRequestTime = 0;
    std::map<std::int64_t, std::int64_t> haveDonateList;
    int canDonateNum = 0;
    bool collecting = false;
    TimeInfo work;
};
