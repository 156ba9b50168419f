/*
 * Checks the strip of news at the bottom of the screen. Texts handed to setPopInfo wait in a line
 * and appear one by one in lab_desc, which read() returns, or an empty string while no strip is
 * there. The fixture first sets the status to Home, because news given in another status is not
 * kept. The tests then step through time with advance, so their seconds spell out the rhythm that
 * is expected.
 */
#include "game/screens/home/BottomPopControl.h"
#include "engine/app/Display.h"
#include "engine/time/fade.h"
#include "game/core/global.h"
#include "game/ui/WindowBase.h"
#include "game/ui/effects/Celebration.h"
#include "game/ui/effects/nodeEffects.h"
#include "phone/ScreenTest.h"
#include <string>

namespace
{
struct BottomPopControlTest : ScreenTest {
    BottomPopControlTest() { global().gameStatus = gameStatusEnum::Home; }
    std::string read() { return shows("BottomPopLayer") ? text("lab_desc") : ""; }
};
}

TEST_F(BottomPopControlTest, TellsOneAfterTheOther)
{
    for (const char *news : {"first", "second", "third"})
        bottomPopControl().setPopInfo("News", news);
    // The reads fall at 1, 4 and 7 seconds, so each text has a turn of about three seconds; at 10
    // seconds nothing may be left.
    for (const char *news : {"first", "second", "third"}) {
        advance(1);
        EXPECT_EQ(read(), news);
        advance(2);
    }
    advance(1);
    EXPECT_EQ(read(), "");
    bottomPopControl().setPopInfo("News", "later");
    advance(0.6);
    EXPECT_EQ(read(), "later") << "the next news needn't wait for a rhythm that has ended";
}

TEST_F(BottomPopControlTest, ItsWordsComeWithTheirGroundAndHardlyMixWithThoseBelow)
{
    bottomPopControl().setPopInfo("News", "over a page's title");
    ASSERT_TRUE(waitUntil([this] { return shows("BottomPopLayer"); }));
    for (; shows("BottomPopLayer"); advance(0.05)) {
        const double ground = node("panel_news").opacity() / 255.0;
        // The words fade together with their plate, so their visible strength is the product of
        // both. With both opacities at 128, words is 0.25 and the second product below 0.125, just
        // over its limit: the two can't simply fade in step.
        const double words = ground * node("lab_desc").opacity() / 255.0;
        EXPECT_LT(ground - words, 0.4) << "an empty plate";
        EXPECT_LT(words * (1 - ground), 0.12) << "both can be read";
    }
}

TEST_F(BottomPopControlTest, IsSilentOutsideTheGame)
{
    // The status counts at the moment the news is given. Going back to Home afterwards must not
    // bring it up.
    global().gameStatus = gameStatusEnum::EnterForeground;
    bottomPopControl().setPopInfo("News", "nobody is here");
    global().gameStatus = gameStatusEnum::Home;
    advance(4);
    EXPECT_EQ(read(), "");

    bottomPopControl().setPopInfo("News", "shown");
    bottomPopControl().setPopInfo("News", "dropped");
    // Both texts were given without a pause, so this has to clear what has begun as well as what
    // still waits.
    bottomPopControl().stopBottomPop();
    advance(4);
    EXPECT_EQ(read(), "");
}

TEST_F(BottomPopControlTest, LeavesAWindowItsMiddle)
{
    bottomPopControl().setPopInfo("News", "while a reward opens");
    advance(0.6);
    const Rect before = node("panel_news").worldBox();
    make<WindowBase>(WindowFrame{})->open();
    advance(0.1);
    EXPECT_EQ(partBefore(), 1) << "it leaps";
    const Rect box = node("panel_news").worldBox();
    EXPECT_LT(before.y, display().height / 2);
    // The strip moves from the lower half to the far end of the screen, where at most a fifth of
    // its own height may remain beyond it.
    EXPECT_GT(box.y, display().height - 1.2 * box.height);
}

TEST_F(BottomPopControlTest, WaitsUntilACelebrationHasGone)
{
    struct Feast : Celebration {
        Feast()
        {
            setSize(display().size);
            setTouchEnabled(true);
        }
        // With nothing done here, the feast stays until removeFromParent below.
        void leave() override {}
    };
    const auto feast = make<Feast>();
    addWidgetToCurWindow(feast, Layer::Windows);
    bottomPopControl().setPopInfo("Level up", "the same once more");
    advance(4);
    EXPECT_EQ(read(), "");
    feast->removeFromParent();
    advance(3);
    EXPECT_EQ(read(), "the same once more");
}
