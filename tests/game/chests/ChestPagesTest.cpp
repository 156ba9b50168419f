/*
 * Checks how the chest pages behave around an answer that is late, missing or changes things under
 * an open offer. Requests are only counted, and an answer comes when a test calls serverSays, so
 * the test decides how long a page waits. Time moves on through advance, which also lets what a
 * tap has opened finish moving.
 */
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/times.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/ui/WaitingView.h"
#include "proto/ChestPB.pb.h"
#include "support/PageTest.h"
#include <functional>
#include <string_view>

struct ChestPages : PageTest {
    int timesAsked() const { return asked(CMD_CHEST_MODULE, CTS_CHEST_OPREATE); }
    void tapChest(std::string_view chest)
    {
        tapAt(node(chest).worldBox().center());
        advance(2);
    }
};

TEST_F(ChestPages, AChestShutsAgainWithoutAnAnswer)
{
    for (const char *chest : {"btn_free_chest", "btn_slot_2"}) {
        open("chests_page");
        sent.clear();
        // The second tap of a round must send nothing, so the count equals the round: 1 after the
        // first, 2 after the second. The second round works only if closing the connection has
        // shut the chest again.
        for (int tries = 1; tries <= 2; ++tries) {
            tapChest(chest);
            tapChest(chest); // it is open and waits
            EXPECT_EQ(timesAsked(), tries) << chest;
            svrconn().close(); // and with the line the wait
            advance(1);
        }
    }
}

TEST_F(ChestPages, NoSignTurnsBeforeAnOpeningChestUnlessTheAnswerIsLate)
{
    open("chests_page");
    const auto signTurns = [this] { return node(WaitingView::VeilName).children().at(0)->isVisible(); };
    tapAt(node("btn_free_chest").worldBox().center());
    // The steps add up: the sign is looked for after 0.1, 0.9 and 1.4 seconds, and must turn by
    // 3.4.
    for (const double moment : {0.1, 0.8, 0.5}) {
        advance(moment);
        EXPECT_FALSE(signTurns());
    }
    EXPECT_EQ(timesAsked(), 1);
    advance(2);
    EXPECT_TRUE(signTurns());
}

TEST_F(ChestPages, ASlotIsNoLongerOfferedOnceThatIsOver)
{
    const auto unlock = [] {
        tutorial::ChestDataPB data;
        for (int slot = 1; slot <= 6; ++slot)
            data.add_dropchestlist()->set_isunlock(true);
        serverSays(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, data);
    };
    const auto loseChest = [] { scheduler().setUnixTime(scheduler().unixTime() + 2 * ONE_HOUR_SEC); };
    // The type is spelled out because two lambdas have different types and a bare list of them
    // couldn't be deduced.
    for (const std::function<void()> &end : std::initializer_list<std::function<void()>>{unlock, loseChest}) {
        open("chests_page");
        drag("btn_slot_3", {0, 400});
        advance(1);
        press("btn_slot_6");
        ASSERT_TRUE(shows("btn_left"));
        end();
        advance(1);
        EXPECT_FALSE(shows("btn_left")) << "it would take gold for nothing";
    }
}

TEST_F(ChestPages, ASlotIsStillOfferedWhenAChestComesIntoIt)
{
    open("chests_page");
    drag("btn_slot_3", {0, 400});
    advance(1);
    press("btn_slot_7"); // empty and locked
    tutorial::ChestDataPB data;
    for (int slot = 1; slot <= 7; ++slot)
        data.add_dropchestlist()->set_slotcountdown(2 * ONE_HOUR_SEC);
    // The list counts from 0, so index 6 is slot 7. Its isunlock stays unset, so the slot is still
    // locked and its offer still makes sense.
    data.mutable_dropchestlist(6)->set_chestid(133032);
    serverSays(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, data);
    advance(1);
    press("btn_left");
    EXPECT_EQ(asked(CMD_CHEST_MODULE, CTS_CHEST_UNLOCK_SLOT), 1);
}

TEST_F(ChestPages, ThePriceThatTakesThePlaceOfUnlockSaysWhatItBuys)
{
    open("chests_opening");
    EXPECT_TRUE(node<Label>("lab_price").layout().shownText().ends_with(i18n("at_once_open")));
}
