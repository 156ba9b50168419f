#include "game/ui/UnlockTip.h"
#include "engine/draw/Pictures.h"
#include "game/core/constants/Build_Cate.h"
#include "phone/ScreenTest.h"
#include <string>

namespace
{

struct UnlockTipTest : ScreenTest {
    UnlockTipTest() { pictures().load("ui"); }
    // What the player reads a moment later.
    std::string after(double seconds)
    {
        advance(seconds);
        return shows("unLockLayer") ? text("lab_des") : "";
    }
};

}

TEST_F(UnlockTipTest, LeavesAfterTwoSeconds)
{
    popUnlockTip("Castle level 9");
    EXPECT_EQ(after(2.0), "Castle level 9");
    popUnlockTip("Castle level 9"); // another tap doesn't keep it
    EXPECT_EQ(after(0.5), "");
}

TEST_F(UnlockTipTest, MakesRoomForAnother)
{
    popUnlockTip("first", {Build_Cate::Build_Castle, 1});
    after(1);
    popUnlockTip("dropped", {Build_Cate::Build_Castle, 1});
    EXPECT_EQ(after(0.3), "first");
    popUnlockTip("second", {Build_Cate::Build_Castle, 2});
    EXPECT_EQ(after(2.1), "second");
    // Also while it is leaving.
    advance(0.2);
    popUnlockTip("third", {1, 0});
    EXPECT_EQ(after(1), "third");
    EXPECT_EQ(node("unLockLayer").opacity(), 255);
    stopUnlockTip();
    EXPECT_EQ(after(0), "");
    popUnlockTip("third", {1, 0});
    stopUnlockTip(); // a window's button says something, then its window closes
    EXPECT_EQ(after(0.2), "third");
}
