#include "game/tips/UnlockTip.h"
#include "support/GameWalk.h"

// No button of the main screen is dead: each opens its page or says that it isn't open yet.
TEST_F(GameWalk, EveryButtonOfTheMainScreenAnswers)
{
    startAs("me");
    enterGame();
    advance(1);
    for (const char *button :
         {"btn_home", "btn_quest", "btn_items", "btn_alliance", "btn_mail", "btn_chest", "btn_buff",
          "btn_more", "btn_avatar", "btn_power", "btn_vip", "btn_recharge"}) {
        tap(button);
        advance(0.3);
        EXPECT_TRUE(shows("unLockLayer") || shows("btn_return")) << button;
        if (shows("btn_return"))
            tap("btn_return");
        advance(3);
    }
}
