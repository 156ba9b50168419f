/*
 * Moves the scheduler's clock by hand and checks how a TimeInfo counts down and when TimerItem
 * says that it is over. start gives the same TimeInfo to the timer and to the test, which can so
 * watch it change; ended counts the calls of the stop listener.
 */
#include "game/core/TimerItem.h"
#include "engine/time/Scheduler.h"
#include "proto/TimeInfoPB.pb.h"
#include <gtest/gtest.h>
#include <memory>

namespace
{
class Countdown : public testing::Test
{
protected:
    void SetUp() override
    {
        scheduler().setUnixTime(1'000'000);
        timer.addStopEventListener([this] { ++ended; });
    }
    std::shared_ptr<TimeInfo> start(std::int64_t seconds)
    {
        tutorial::TimeInfoPB sent;
        sent.set_timeid(7);
        sent.set_remaining(seconds);
        sent.set_interval(100);
        const auto time = std::make_shared<TimeInfo>(sent);
        timer.start(time);
        return time;
    }

    TimerItem timer;
    int ended = 0;
};
}

TEST_F(Countdown, CountsDownAndSaysOnceThatItIsOver)
{
    const auto time = start(5);
    for (const int left : {4, 3, 2, 1}) {
        scheduler().advance(1);
        EXPECT_EQ(time->remaining(), left);
    }
    EXPECT_EQ(ended, 0);
    scheduler().advance(1);
    // One second beyond the end: the remaining time stays at 0 and the listener isn't called
    // again.
    scheduler().advance(1);
    EXPECT_EQ(time->remaining(), 0);
    EXPECT_EQ(ended, 1);
}

TEST_F(Countdown, CountsNothingBeyondItsEnd)
{
    const auto march = start(60); // 2 wood a second, while the phone sleeps for 100
    scheduler().advance(3);
    EXPECT_EQ(march->counted() * 2, 6);
    scheduler().advance(97);
    // 100 seconds have passed, but the march lasted 60, so 60 * 2 = 120 wood and not 200.
    EXPECT_EQ(march->counted() * 2, 120);
    EXPECT_EQ(ended, 1);
}

TEST_F(Countdown, FollowsTheLatestTimeOnly)
{
    start(2);
    // Replaces the first time, whose end after 2 seconds would otherwise be heard within the 5
    // below.
    start(10);
    scheduler().advance(5);
    EXPECT_EQ(ended, 0);
    timer.stop(); // the server was faster
    EXPECT_EQ(ended, 1);
    start(1);
    // Unlike stop, which reports the end at once, this drops the time without a word.
    timer.removeTime();
    scheduler().advance(5);
    EXPECT_EQ(ended, 1);
}

TEST_F(Countdown, MayStartAgainWhenItEnds)
{
    // Takes the place of the listener from SetUp: if both were called, ended would reach 4. It
    // starts the timer from within its own call after the first and second end, and the ten steps
    // leave room for an end too many.
    timer.addStopEventListener([this] {
        if (++ended < 3)
            start(1);
    });
    start(1);
    for (int i = 0; i < 10; ++i)
        scheduler().advance(1);
    EXPECT_EQ(ended, 3);
}

TEST(TimeInfo, ReadsWhatTheServerSends)
{
    struct Case {
        const char *name;
        std::int64_t remaining, interval;
        double progress;
        bool permanent;
    };
    // Progress is the part that has passed: 50 of 100 left gives 0.5. It doesn't fall below 0 when
    // more is left than the interval, and an interval of 0 counts as done instead of being divided
    // by.
    for (const Case &c :
         {Case{"half way", 50, 100, 0.5, false}, Case{"without a duration", 5, 0, 1, false},
          Case{"longer than at first", 150, 100, 0, false}, Case{"for good", -9999, -1, 1, true}}) {
        SCOPED_TRACE(c.name);
        tutorial::TimeInfoPB sent;
        sent.set_remaining(c.remaining);
        sent.set_interval(c.interval);
        EXPECT_DOUBLE_EQ(TimeInfo(sent).progress(), c.progress);
        EXPECT_EQ(TimeInfo(sent).permanent(), c.permanent);
    }
    tutorial::TimeInfoPB early, late;
    early.set_begintime("2026-05-01 12:30:00");
    late.set_begintime("2026-5-2 0:0:1");
    // From 12:30 to midnight are 11 hours and 30 minutes, and one second follows. Months, days and
    // hours may be written with a single digit.
    EXPECT_EQ(TimeInfo(late).beginTime - TimeInfo(early).beginTime, 11 * 3600 + 30 * 60 + 1);
}
