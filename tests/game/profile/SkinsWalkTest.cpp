/*
 * Buys the city skin 141502 with gold and puts it on, each step waiting for buffMgr() to know the
 * result of the one before.
 */
#include "game/buff/BuffMgr.h"
#include "game/core/constants/objectCateID.h"
#include "game/jumps/pages.h"
#include "game/player/PlayerMgr.h"
#include "game/text/I18n.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, BuysACitySkinForSomeDaysAndWearsIt)
{
    startAs("anna");
    enterGame();
    openPage("ExteriorController");
    // The list has to be there before btn_2 is tapped.
    ASSERT_TRUE(waitUntil([] { return buffMgr().getExteriorInfoList(141502); }));
    tap("btn_2");
    // Read before the purchase, because the test expects exactly 5600 less, whatever anna owned.
    const std::int64_t before = playerMgr().GetGoodsCount(GOLD);
    tap("btn_buy2");
    ASSERT_TRUE(waitUntil([] { return buffMgr().getBuyExteriorInfo(141502); }));
    EXPECT_EQ(playerMgr().GetGoodsCount(GOLD), before - 5600);
    advance(0.5);
    tapText(i18n("items_lab_use"));
    ASSERT_TRUE(waitUntil([] { return buffMgr().getCurCity() == 141502; }));
    EXPECT_TRUE(reads(i18n("exterior_using")));
}
