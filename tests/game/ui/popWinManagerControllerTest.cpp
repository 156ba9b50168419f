/*
 * Checks the queue that shows windows one at a time and holds back other actions until its windows
 * have gone. Closing a window only schedules the next one, so the scheduler has to run before it
 * appears. A scene change in between must drop what waits without blocking windows added later.
 */
#include "game/ui/popWinManagerController.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include <gtest/gtest.h>
#include <string>

namespace
{
class PopupQueue : public testing::Test
{
protected:
    void SetUp() override { stage().show(make<Node>()); }
    void TearDown() override { stage().show({}); }

    void add(const std::string &name)
    {
        // The queue gets a function that makes the window, not the window itself.
        popupQueue().addToWindow([name] {
            Ref<Node> window = make<Node>();
            window->setName(name);
            return window;
        });
    }
    std::string shown()
    {
        std::string names;
        for (const auto &window : stage().scene()->children())
            names += window->name() + " ";
        return names;
    }
    void close(const char *name)
    {
        stage().scene()->find(name)->removeFromParent();
        // The next window comes with a later step of the scheduler, not within the removal.
        scheduler().advance(0.02);
    }
};
}

TEST_F(PopupQueue, ShowsOneWindowAfterTheOther)
{
    add("level");
    add("medal");
    add("reward");
    EXPECT_EQ(shown(), "level ");
    close("level");
    EXPECT_EQ(shown(), "medal ");
    close("medal");
    close("reward");
    EXPECT_EQ(shown(), "");
    add("hero");
    EXPECT_EQ(shown(), "hero ");
}

TEST_F(PopupQueue, KeepsWhatItsWindowsWouldHideUntilTheLastHasGone)
{
    int seen = 0;
    const auto fly = [&] { ++seen; };
    popupQueue().afterWindows(fly);
    EXPECT_EQ(seen, 1);
    add("level");
    // Held back, as a window is open. Closing "level" brings "medal", so it must wait for that one
    // too.
    popupQueue().afterWindows(fly);
    add("medal");
    close("level");
    EXPECT_EQ(seen, 1);
    close("medal");
    EXPECT_EQ(seen, 2);
}

TEST_F(PopupQueue, HearsOnlyTheWindowThatItShows)
{
    add("level");
    popupQueue().onCleanup(); // back on the main screen: what is still open counts no more
    add("medal");
    add("reward");
    // The queue has forgotten this window; if it still listened to it, "reward" would come while
    // "medal" is open.
    close("level");
    EXPECT_EQ(shown(), "medal ");
}

TEST_F(PopupQueue, LeavesWhatWaitsWithItsScene)
{
    add("level");
    add("medal");
    stage().scene()->find("level")->removeFromParent();
    // Takes away the step that would have shown "medal". The queue must notice that it is free
    // again, or "reward" would wait for ever.
    scheduler().dropDelayed(); // as the way to the login does
    stage().show(make<Node>());
    scheduler().advance(0.02);
    EXPECT_EQ(shown(), "");
    add("reward");
    EXPECT_EQ(shown(), "reward ");
}
