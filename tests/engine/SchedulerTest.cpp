/*
 * Drives a Scheduler by hand through advance, so no test waits for real time. Callbacks run inside
 * advance, and a Subscription ends its timer when it goes out of scope.
 */
#include "engine/time/Scheduler.h"
#include <gtest/gtest.h>
#include <stdexcept>

TEST(Scheduler, RepeatsAtMostOncePerFrameAndEndsWithItsHolder)
{
    Scheduler scheduler;
    int ticks = 0;
    {
        Subscription timer = scheduler.every(1, [&] { ++ticks; });
        scheduler.advance(0.5);
        EXPECT_EQ(ticks, 0);
        scheduler.advance(0.5);
        EXPECT_EQ(ticks, 1);
        scheduler.advance(10); // a long frame is one tick, not ten
        // The count starts anew after the long frame, so half a second isn't enough for a third
        // tick.
        scheduler.advance(0.5);
        EXPECT_EQ(ticks, 2);
    }
    scheduler.advance(1);
    EXPECT_EQ(ticks, 2);
}

TEST(Scheduler, DropsWhatWaitsButNotWhatRepeats)
{
    Scheduler scheduler;
    int once = 0, repeated = 0;
    // Detached, the callback no longer depends on the returned Subscription, so only dropDelayed
    // can have stopped it.
    scheduler.after(1, [&] { ++once; }).detach();
    Subscription timer = scheduler.every(1, [&] { ++repeated; });
    scheduler.dropDelayed();
    scheduler.advance(1);
    EXPECT_EQ(once, 0);
    EXPECT_EQ(repeated, 1);
}

TEST(Scheduler, GoesOnAfterACallbackFailed)
{
    Scheduler scheduler;
    bool ran = false;
    scheduler.after(0, [] { throw std::runtime_error("on purpose"); }).detach();
    scheduler.after(0, [&] { ran = true; }).detach();
    scheduler.advance(0.1);
    EXPECT_TRUE(ran);
}
