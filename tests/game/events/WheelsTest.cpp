/*
 * Checks that two wheels free their button when the gate refuses a request, and that repeated taps
 * on one spot ask for a reset only at the third.
 */
#include "game/core/net/CmdPB.h"
#include "support/PageTest.h"

TEST_F(PageTest, AWheelRestsAtOnceWhenTheLineIsDown)
{
    for (const auto &[wheel, button] :
         {std::pair{"events_reels", "btn_select"}, {"shops_roulette", "btn_ex"}}) {
        SCOPED_TRACE(wheel);
        open(wheel);
        setGate([] { return false; });
        press(button);
        advance(1);
        EXPECT_TRUE(enabled(button));
        setGate(nullptr);
    }
}

// "Reset" throws it away, and lies where "Enter" was.
TEST_F(PageTest, ASecondTapOnEnterThrowsNoPaidWheelAway)
{
    open("events_reels", 2);
    const Vec2 place = node("btn_reward").worldBox().center();
    // Expected totals after each tap, all at the point measured beforehand.
    for (const int resets : {0, 0, 1}) {
        tapAt(place);
        advance(0.3);
        EXPECT_EQ(asked(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_RESET), resets);
    }
}
