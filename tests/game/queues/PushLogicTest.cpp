/*
 * Checks which notices PushLogic makes from a set of PushFacts and after how many seconds each is
 * due. The facts are plain values filled in by the tests; the time of day comes from the
 * scheduler, so clockShows() has to run before a case that depends on it. delayOf() then looks up
 * a single notice by its key.
 */
#include "game/model/queues/PushLogic.h"
#include "engine/time/Scheduler.h"
#include <ctime>
#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <tuple>

namespace
{
constexpr std::int64_t Minute = 60, Hour = 3600, Day = 86400;

// Sets the game's clock to this time of 10 June 2026 in the local time zone; std::tm counts years
// from 1900 and months from 0.
void clockShows(int hour, int minute)
{
    std::tm day{};
    day.tm_year = 126;
    day.tm_mon = 5;
    day.tm_mday = 10;
    day.tm_hour = hour;
    day.tm_min = minute;
    day.tm_isdst = -1; // as it is there in June
    scheduler().setUnixTime(std::mktime(&day));
}

// The delay of the notice with this key; -1: there is none.
std::int64_t delayOf(const std::string &key, const PushFacts &facts)
{
    for (const PushNotice &notice : PushLogic::notices(facts))
        if (notice.key == key)
            return notice.delay;
    return -1;
}
}

TEST(PushLogic, WakesNobodyAtNight)
{
    struct Case {
        int hour, minute;
        std::int64_t oneDay, threeDays;
    };
    // At noon both delays stay whole days. From 23:30, one day leads to 23:30 again, and 8 h 30
    // min more to 8:00; the later notice gets 11 hours more and comes at 10:30. From 5:00 the two
    // come at 8:00 and 10:00.
    for (const Case &c :
         {Case{12, 0, Day, 3 * Day}, Case{23, 30, Day + 8 * Hour + 30 * Minute, 3 * Day + 11 * Hour},
          Case{5, 0, Day + 3 * Hour, 3 * Day + 5 * Hour}}) {
        SCOPED_TRACE(c.hour);
        clockShows(c.hour, c.minute);
        EXPECT_EQ(delayOf("1day", {}), c.oneDay);
        EXPECT_EQ(delayOf("3day", {}), c.threeDays);
    }
}

TEST(PushLogic, SaysOnceThatAllTroopsAreReady)
{
    PushFacts facts;
    for (const auto &[type, minutes, key] : {std::tuple{ArmyProQue, 10, "80000"},
                                             {HoresProQue, 30, "81000"},
                                             {BuildingProQue, 20, "building7"}}) {
        QueueRecord &record = facts.running.emplace_back();
        record.queueType = type;
        record.timeInfo = std::make_shared<TimeInfo>(minutes * Minute);
        record.needPush = true;
        record.key = key;
    }
    // The last record is the building's, so its key must give no notice although 20 minutes are
    // left.
    facts.running.back().needPush = false; // is being torn down
    // Of the two troop queues, with 10 and 30 minutes, just the one that ends last has a notice.
    EXPECT_EQ(delayOf("80000", facts), -1);
    EXPECT_EQ(delayOf("81000", facts), 30 * Minute);
    EXPECT_EQ(delayOf("building7", facts), -1);
}

TEST(PushLogic, KnowsWhatIsAboutToHappen)
{
    // Fills the first of four places and leaves the free chest 2 hours away, so a chest of 20
    // minutes is the earlier one.
    const auto chest = [](int id, std::int64_t countdown, bool opening) {
        PushFacts::Chests chests;
        chests.places = {{id, countdown, opening, false}, {}, {}, {}};
        chests.freeCountdown = 2 * Hour;
        return PushFacts{.chests = chests};
    };
    struct Case {
        const char *name, *key;
        PushFacts facts;
        std::int64_t delay;
    };
    // Several notices come 5 minutes ahead: 7 minutes leave 2, an hour leaves 55 minutes, 10
    // minutes leave 5. With 4 minutes left that moment is past: the shield then has no notice,
    // while the legend's chest has one under another key after 3 seconds. For the fund, 32 hours
    // from noon lead to 20:00 on the next day.
    const Case cases[] = {
        {"a chest opens before the free one", "canOpen", chest(11, 20 * Minute, true), 20 * Minute},
        {"nobody opens a chest", "notOpen", chest(11, 0, false), 5 * Minute},
        {"one is being opened", "notOpen", chest(11, 20 * Minute, true), -1},
        {"a legend's chest with 7 minutes left", "legend_chest_300", chest(14, 7 * Minute, false),
         2 * Minute},
        {"and with 4", "legend_chest_1", chest(14, 4 * Minute, false), 3},
        {"a shield with 4 minutes left", "Warfree", {.shield = 4 * Minute}, -1},
        {"and with an hour", "Warfree", {.shield = Hour}, 55 * Minute},
        {"stores of which the slowest counts",
         "res_max",
         {.stores = {{3600, 0, 60}, {3600, 0, 90}, {0, 0, 9}}},
         90},
        {"the fund was claimed today", "grow_plan", {.growthFund = {{12 * Hour, true}}}, 32 * Hour},
        {"the throne", "Throne_cdTime", {.throneWar = 10 * Minute}, 5 * Minute},
    };
    clockShows(12, 0);
    for (const Case &c : cases)
        EXPECT_EQ(delayOf(c.key, c.facts), c.delay) << c.name;
}
