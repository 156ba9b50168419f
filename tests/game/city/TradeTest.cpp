/*
 * Checks the sums behind a shipment of resources and the pages for trading, asking for help and
 * donating. The first two tests work on Shipment alone. The others open a page, tap it, and play
 * the server by handing it a reply through serverSays, while asked counts the requests that the
 * page has sent. Replies are therefore given by hand, at the moment each test chooses.
 */
#include "engine/time/Scheduler.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/Slider.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/MarketLogic.h"
#include "game/rules/city/Shipment.h"
#include "proto/AllianceHelp.pb.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/BuildPB.pb.h"
#include "support/AllianceTest.h"
#include "support/PageTest.h"
#include <string>
#include <tuple>
#include <vector>

namespace
{
// Adds nothing to PageTest and only gives these tests a suite name of their own.
struct Trade : PageTest {
};
}

TEST(ShipmentTest, TheTaxComesOnTopOfWhatArrives)
{
    // The limit is the capacity divided by what the tax leaves, rounded up: 1500 / 0.51 is
    // 2941.18, hence 2942. Its tax of 1441.58 counts as 1442, and exactly 1500 arrive. As 0.07 has
    // no exact binary form, that row also catches a rounding up that turns 100 into 101.
    for (const auto &[tax, capacity, limit, kept] : {std::tuple{0.5, 1000, 2000, 1000},
                                                     {0.49, 1500, 2942, 1442},
                                                     {0.07, 93, 100, 7},
                                                     {0.0, 10, 10, 0}}) {
        const Shipment::Terms terms{tax, capacity};
        EXPECT_EQ(terms.limit(), limit);
        EXPECT_EQ(terms.taxOn(limit), kept);
    }
}

TEST(ShipmentTest, TakesNoMoreThanFitsOrIsThere)
{
    Shipment shipment;
    shipment.update({0.5, 1000}, {9000, 504, 777, 0, 0});
    // The second argument is a percentage: 33% of 777 is 256.41, rounded up to 257.
    shipment.choose(2, 33);
    EXPECT_EQ(shipment.chosen(2), 257);
    shipment.choose(2, 0);
    // Takes 75% of the 2000 that may be sent, not of the 9000 in stock, which gives 1500. Asking
    // for all 504 of the next kind then gets only the remaining 500.
    shipment.choose(0, 75);
    shipment.choose(1, 100);
    EXPECT_EQ(shipment.chosen(1), 500);
    EXPECT_TRUE(shipment.isFull());

    // New stocks trim an earlier choice: 1500 + 120 = 1620. Without tax the limit falls to 1000,
    // which the first kind uses up, so the second drops to 0.
    shipment.update({0.5, 1000}, {9000, 120, 777, 0, 0});
    EXPECT_EQ(shipment.total(), 1620);
    shipment.update({0, 1000}, {9000, 120, 777, 0, 0});
    EXPECT_EQ(shipment.chosen(0), 1000);
    EXPECT_EQ(shipment.chosen(1), 0);
}

TEST_F(Trade, AlliesWhoAskComeFirstAndTheUnknownLast)
{
    open("city_market");
    tutorial::AllianceSupportListPB members;
    // Sent out of order and with the player among them, who must not appear as a partner. The ids
    // 104 and 106 lead although 101 and 102 are lower, and 999 ends the list without a point,
    // though a city was written for that id too.
    for (const std::int64_t player : {std::int64_t{999}, FirstSampleAlly + 5, FirstSampleAlly + 1,
                                      FirstSampleAlly, FirstSampleAlly + 3, playerMgr().GetPlayerid()}) {
        auto &member = *members.add_list();
        member.set_playerid(player);
        write(*member.mutable_city(), {CityOnMap, player});
    }
    serverSays(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SUPPORT_LIST_BACK, members);
    std::vector<std::int64_t> order;
    for (const TradePartner &partner : MarketLogic::GetPartners())
        order.push_back(partner.playerID);
    EXPECT_EQ(order, (std::vector<std::int64_t>{104, 106, 101, 102, 999}));
    EXPECT_FALSE(MarketLogic::GetPartners().back().point);
}

TEST_F(Trade, TicksOutlastARefreshAndTwoAreTheMost)
{
    open("city_market");
    EXPECT_FALSE(enabled("btn_need"));
    for (const char *box : {"check_1", "check_2", "check_3"})
        tap(box);
    // Makes the page refresh. Had the ticks been lost, the next tap could not bring the tip about
    // too many.
    gViewEvent().dispatch(event_alliance_res_need_receive);
    tap("btn_need");
    EXPECT_EQ(text("lab_tip"), i18n("tip_resnum_over"));
    advance(1);
    tap("btn_left");
    tap("check_3");
    tap("btn_need");
    // One request in all shows that the attempt with three ticks sent none.
    EXPECT_EQ(asked(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP), 1);

    tutorial::ResourceHelpListPB reply;
    auto &own = *reply.add_resourcehelplist();
    own.set_playerid(playerMgr().GetPlayerid());
    // The box stays locked for these five seconds. The clock is then set six ahead, and the short
    // advance gives the page time to notice.
    own.set_remaining(5);
    own.add_resourceidlist(341);
    serverSays(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP + 1, reply);
    EXPECT_FALSE(enabled("check_1"));
    scheduler().setUnixTime(scheduler().unixTime() + 6);
    advance(1.5);
    EXPECT_TRUE(enabled("check_1"));
    EXPECT_FALSE(node<CheckBox>("check_1").isChecked());
}

TEST_F(Trade, NothingIsSentToOneWhoHasLeft)
{
    open("city_transport");
    // Changes the alliance while the page is open, so the tap must be refused. The second half
    // repeats the same tap without the change, which proves that it does reach the sending.
    joinAlliance(SampleAlliance);
    tapAt(node("bottom").worldBox().center());
    EXPECT_EQ(text("lab_tip"), i18n("alliance_change_info"));
    EXPECT_EQ(asked(CMD_ARMY_MODULE, CTS_REQUSET_ARMY_BUSINESS), 0);

    open("city_transport");
    tapAt(node("bottom").worldBox().center());
    EXPECT_EQ(asked(CMD_ARMY_MODULE, CTS_REQUSET_ARMY_BUSINESS), 1);
}

TEST_F(Trade, MerchantsWhoRestSaySoBeforeAnythingIsChosen)
{
    open("city_transport");
    EXPECT_FALSE(shows("lab_tip"));
    tapAt(node("bottom").worldBox().center());
    serverSays(CMD_ARMY_MODULE, STC_REQUSET_ARMY_BUSINESS_BACK, tutorial::ArmyPB());
    open("city_transport");
    // No time passes between the reply and the reopening, so the full interval is still to wait.
    const std::string rest = getTimeStringBySeconds(BusinessIntervalTime);
    EXPECT_EQ(text("lab_tip"), i18n("tip_Business_time_tip", {{"time", rest}}));
}

TEST_F(Trade, TheMineMayAskAgainAfterARefusal)
{
    open("city_gold_mine");
    tap("btn_request");
    tutorial::AllianceRequestHelpPB refusal;
    // A refusal must give the button back with its first caption, and must not send the request
    // again by itself.
    refusal.set_err(Err_Help_Alliance);
    serverSays(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_SLAVEHELP_BACK, refusal);
    EXPECT_EQ(asked(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_SLAVEHELP), 1);
    EXPECT_TRUE(enabled("btn_request"));
    EXPECT_EQ(text("btn_request"), i18n("btn_need"));
}

TEST_F(Trade, ADonationRoundsHalvesDownAndTellsItsExperience)
{
    open("city_donation");
    EXPECT_EQ(text("lab_num"), "7");
    // Of 7, 50% is 3.5 and becomes 3, while 58% (4.06) gives 4 and 65% (4.55) gives 5.
    for (const auto &[percent, count] : {std::pair{50, "3"}, {58, "4"}, {65, "5"}}) {
        node<Slider>("slider_train_num").slideTo(percent);
        EXPECT_EQ(text("lab_num"), count);
    }
    tap("btn_up");
    tap("btn_use");
    tutorial::GoldMineDonatePB taken;
    // The tip must tell the count from the reply, not the one chosen on the slider.
    taken.set_slavecount(4); // the mine lacked no more
    serverSays(CMD_CITY_MODULE, STC_DONATE_SLAVE_TO_OTHER_BACK, taken);
    EXPECT_FALSE(shows("btn_use"));
    EXPECT_EQ(text("lab_tip"), i18n("donate_success_des", {{"num", 4}}));
}
