#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/events/ActivityMgr.h"
#include "game/screens/events/wheel/ReelColumn.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, EventsCountWhatThePlayerDoes)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    openPage("ActivityViewController");
    ASSERT_TRUE(waitUntil([] { return activityMgr().GetCommentStarStatus(); }));
    waitUntil([] { return false; }, 1);
    tapText(i18n("activity_title_personal"));
    ASSERT_TRUE(sees("loadingbar_point"));
    server.world.transaction([&] { anna.did({Deed::Trained, 80000, 600}); });
    EXPECT_TRUE(reads("1,200"));

    server.world.skip(86400);
    EXPECT_TRUE(waitUntil([] { return gNavigationController()->isViewRepeat("ActivityViewController"); }))
        << "it is over";
}

TEST_F(GameWalk, EventsWheelStopsOnItsReelAndRecoversFromARefusal)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    server.world.transaction([&] { anna.change(GOLD, 10000, int(BattleSys)); });
    rouletteMgr().ReqGetWheelList();
    ASSERT_TRUE(waitUntil([] { return rouletteMgr().getWheelBackState(); }));
    openPage("WheelController");
    advance(0.5);
    EXPECT_FALSE(enabled("btn_reward"));
    tap("btn_select");
    ASSERT_TRUE(waitUntil([] { return rouletteMgr().getWheelID() != 0; }));
    advance(8);
    EXPECT_EQ(node<ReelColumn>("reels").centre(), rouletteMgr().getWheelID());

    tap("btn_reward");
    advance(0.5);
    tap("btn_start");
    closeRewards();
    EXPECT_EQ(std::ranges::count(rouletteMgr().getSingeWheelData()->wheelRewardList, true,
                                 &Reel::Prize::rewardFlag),
              1);

    advance(1);
    anna.goods()[GOLD] = 0; // the phone does not know, and spins
    tap("btn_start");
    ASSERT_TRUE(reads(i18n("tip_errdefine_102")));
    EXPECT_FALSE(node("Panel_combine").isActing());
}
