/*
 * Follows chests from winning to opening, first through the real screens against a server world,
 * then on the model alone with answers made by hand. In the walks the server's player is the
 * measure for gold, while chestsMgr shows what the phone believes, so a step waits for the phone
 * to catch up before the next tap. The tests on the model check that the count of ready chests and
 * the requests to the server follow the altar's level and the clock.
 */
#include "localserver/chests/chests.h"
#include "engine/time/Scheduler.h"
#include "engine/widget/Button.h"
#include "game/core/global.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/screens/chests/chestsPages.h"
#include "game/ui/pages.h"
#include "proto/ChestPB.pb.h"
#include "support/CityTest.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, ChestsOpenForNothingByTimeAndForGold)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    server.world.transaction([&] {
        anna.change(GOLD, 10000, int(BattleSys));
        for (int victory = 0; victory < 5; ++victory)
            winChest(anna, 1);
    });
    openPage(ChestsPage);
    ASSERT_TRUE(waitUntil([] { return chestsMgr().chestAtRisk().has_value(); })) << "the fifth has no slot";
    advance(0.5);
    ASSERT_TRUE(shows("panel_risk"));
    const Rect warning = node("panel_risk").worldBox();
    // The slots must begin below the warning, or it would cover them.
    EXPECT_GE(node("slots").worldBox().y, warning.y + warning.height);

    tap("btn_free_chest");
    closeRewards();
    ASSERT_TRUE(waitUntil([] { return chestsMgr().GetReadyNum() == 1; })) << "the second free one";

    tap("btn_slot_2");
    advance(1);
    EXPECT_EQ(node<Button>("btn_open").text(), i18n("open_slot_btn_text"));
    // Once the chest has begun to ripen, the button under this place opens it for gold. Keeping
    // the place lets the second tap of an impatient finger be repeated exactly, whatever the
    // button then says.
    const Vec2 finger = node("btn_open").worldBox().center();
    tapAt(finger);
    ASSERT_TRUE(waitUntil([] { return chestsMgr().isActiveEnabled(); }));
    const std::int64_t gold = anna.count(GOLD);
    tapAt(finger);
    advance(1);
    EXPECT_EQ(anna.count(GOLD), gold) << "a second tap on the same spot was meant to unlock it";
    tap("btn_open");
    closeRewards();
    ASSERT_TRUE(waitUntil([] { return chestsMgr().getDropChest(2).chestID == 0; }));
    EXPECT_LT(anna.count(GOLD), gold);
    advance(1);
    EXPECT_FALSE(shows("btn_open"));
}

TEST_F(GameWalk, ChestsFillWithPointsRipenAndRentASlot)
{
    startAs("veteran");
    enterGame();
    Player &veteran = *server.world.find(global().playerid);
    openPage(ChestsPage);
    ASSERT_TRUE(waitUntil([] { return chestsMgr().isIntegralCanOpen(); }));
    advance(1);
    tap("btn_integral_chest");
    closeRewards();
    ASSERT_TRUE(waitUntil([] { return chestsMgr().getCoolingCountDown() > 0; }));
    // While it cools down, the same tap must only explain and give no second reward.
    tap("btn_integral_chest");
    ASSERT_TRUE(reads(i18n("get_integral_des_2")));
    back();
    advance(0.6);

    chestsMgr().ReqOpenChests(ChestsType::ActiveDrop, 2);
    ASSERT_TRUE(waitUntil([] { return chestsMgr().isActiveEnabled(); }));
    // The server's clock jumps by just what is left on the chest. The state is then asked for
    // anew, and the tap has to wait until the phone has it as can_open.
    server.world.skip(double(chestsMgr().getDropChest(2).countdown));
    chestsMgr().ReqChestsData(); // the phone's own count knows of no skip
    ASSERT_TRUE(waitUntil([] { return chestsMgr().getDropChest(2).state() == DorpChestsState::can_open; }));
    tap("btn_slot_2");
    closeRewards();
    EXPECT_EQ(chestsMgr().getDropChest(2).chestID, 0);

    tap("btn_down");
    advance(0.5);
    // Both are read before the tap, and the price comes from the table, so the test holds whatever
    // the slot costs there.
    const std::int64_t gold = veteran.count(GOLD), rent = GlobalLT::GetChestOpenGold(8).value();
    tap("btn_slot_8");
    advance(0.5);
    tapText(convertkDecimalStyle(rent));
    ASSERT_TRUE(waitUntil([] { return chestsMgr().getDropChest(8).isUnlock; }));
    EXPECT_EQ(veteran.count(GOLD), gold - rent);
}

TEST_F(CityTest, AHigherAltarAsksForMorePointsAndTheChestsSaySo)
{
    cityMgr().AddData(city({building(Kind::Build_HeroExpAltar, 1, 1)}));
    tutorial::ChestDataPB chests;
    // Has to follow the city's data, as the limit depends on the altar. Points equal to the limit
    // are enough for one ready chest.
    chests.set_integralchest(chestsMgr().integralLimit());
    say(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, chests);
    int badge = chestsMgr().GetReadyNum();
    EXPECT_EQ(badge, 1);
    // After this the badge is counted only inside the listener, so a 0 below proves two things:
    // the news was sent, and the limit had already risen when it was.
    const Subscription news =
        chestsMgr().addModuleEventListener([&](auto &) { badge = chestsMgr().GetReadyNum(); });
    notice("CHANGE", building(Kind::Build_HeroExpAltar, 1, 30));
    EXPECT_EQ(badge, 0);
}

// The server's clock may be a little behind.
TEST_F(GameTest, AChestIsAskedForUntilTheServerCallsItRipe)
{
    scheduler().setUnixTime(1'800'000'000);
    int news = 0;
    const Subscription listening = chestsMgr().addModuleEventListener([&](auto &) { ++news; });
    tutorial::ChestDataPB chests;
    // Each count that runs out must lead to exactly one more request. The server first says 60
    // seconds, and when asked after those it still says 1, twice over, so the phone has to go on
    // asking and not take the chest for ripe.
    for (const int left : {60, 1, 1}) {
        const int before = asked(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA);
        chests.set_freecountdown(left);
        say(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, chests);
        EXPECT_EQ(chestsMgr().getFreeCountDown(), left);
        scheduler().advance(left);
        EXPECT_EQ(asked(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA), before + 1);
    }
    chests.set_freecountdown(0);
    chests.set_firstfreecanopen(true);
    news = 0;
    say(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, chests);
    EXPECT_EQ(news, 1);
    EXPECT_TRUE(chestsMgr().isFreeCanOpen());

    // The free chest's count is 0 by now, so a request after 60 seconds can come only from the end
    // of the rent.
    auto &rented = *chests.add_dropchestlist();
    rented.set_isunlock(true);
    rented.set_slotcountdown(60);
    say(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, chests);
    const int before = asked(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA);
    scheduler().advance(60);
    EXPECT_EQ(asked(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA), before + 1)
        << "its chest opens more slowly now";
}
