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
