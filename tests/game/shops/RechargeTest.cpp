/*
 * Feeds made-up server messages and store prices to the shop's managers and pages, and checks what
 * they list, show and ask for. The Recharge tests look at the managers alone, the RechargePage
 * tests open a page and press its buttons. The wheel's spin is tested by itself, without a
 * fixture.
 */
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "game/model/events/RouletteSpin.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/samples/shopMessages.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/DailyPB.pb.h"
#include "proto/GrowPlanPB.pb.h"
#include "proto/RechargePB.pb.h"
#include "support/GameTest.h"
#include "support/PageTest.h"
#include <vector>

using Recharge = GameTest;
using RechargePage = PageTest;

TEST_F(Recharge, ListsWhatIsOnSaleAndForgetsIt)
{
    scheduler().setUnixTime(1'800'000'000);
    RechargeMgr &store = rechargeMgr();
    tutorial::RechargeListPB list;
    // Sent out of order, so that the sorting shows: 123101 must come before 123104, and 123006
    // before 123005. 123001 gets no row of its own.
    for (const int id : {123001, 123005, 123006, 123104, 123101})
        addPack(list, *RechargeLT::GetPack(id), id == 123104, 10);
    say(CMD_SHOP_MODULE, STC_RECHARGE_LIST_BACK, list);
    EXPECT_EQ(store.getTopRechargeData(), (std::vector{123101, 123104}));
    const std::vector<RechargeRow> rows{
        {RechargeRow::GrowthFund}, {RechargeRow::Pack, 123006}, {RechargeRow::Pack, 123005}};
    EXPECT_EQ(store.getBottomRechargeData(), rows);
    EXPECT_EQ(store.GetRechargeInfo(123005)->priceStr, "$4.99");
    // A product unknown to the store falls back on the dollars given: 4.999 is rounded to $5, and
    // 300 percent of 4.99 makes $14.97.
    EXPECT_EQ(store.priceText("unknown", 4.999), "$5");
    EXPECT_EQ(store.formerPriceText("unknown", 4.99, 300), "$14.97");
    // A sold-out pack stays in the list above but can't be bought. 123102 was never in the list.
    EXPECT_FALSE(store.Recharge(123104)) << "sold out";
    EXPECT_FALSE(store.Recharge(123102)) << "withdrawn";

    // Twenty single seconds, in which the list may be asked for once and not again at each step.
    for (int second = 0; second < 20; ++second)
        scheduler().advance(1);
    EXPECT_EQ(asked(CMD_SHOP_MODULE, CTS_RECHARGE_LIST), 1);
    store.Refresh();
    EXPECT_TRUE(store.getTopRechargeData().empty());
}

TEST_F(Recharge, WritesPricesAsTheStoreDoes)
{
    // The store knows the product with a suffix for the platform, while the manager is asked
    // without it.
    standIn().prices.push_back({"euro.android", "4,99", "€", "EUR"});
    standIn().prices.push_back({"yen.android", "1,200", "¥", "JPY"});
    standIn().prices.push_back({"rupiah.android", "1,599,000.00", "Rp", "IDR"});
    RechargeMgr &store = rechargeMgr();
    say(CMD_SHOP_MODULE, STC_RECHARGE_LIST_BACK, tutorial::RechargeListPB());
    EXPECT_EQ(store.GetPriceStr("euro"), "4,99€");
    // Reckons from the store's 4,99 and not from the 5 passed in, which would give 15,00. The
    // comma and the place of the sign are kept.
    EXPECT_EQ(store.formerPriceText("euro", 5, 300), "14,97€");
    // Here the comma parts thousands: 1,200 doubled is 2,400, with no decimals added.
    EXPECT_EQ(store.formerPriceText("yen", 10, 200), "¥2,400");
    EXPECT_EQ(store.formerPriceText("rupiah", 99, 380), "Rp6,076,200.00");
    for (const RechargePack &pack : RechargeLT::GetPacks())
        EXPECT_TRUE(store.GetPriceStr(pack.productID)) << "the store doesn't sell " << pack.productID;
}

TEST_F(Recharge, CountsALonePlanAsBought)
{
    // Called only so that the manager exists before the message arrives.
    shopMgr();
    tutorial::GrowPlanListPB plans;
    // The list holds nothing but one plan that has already been claimed, and that too must count
    // as bought.
    addPlan(plans, RechargeLT::GetPlans().front()).set_status(int(GrowPlanStatus::Claimed));
    say(CMD_SHOP_MODULE, STC_GET_GROWPLAN_DATA_BACK, plans);
    EXPECT_TRUE(shopMgr().getGrowUpData()->isActive);
    shopMgr().Refresh();
    EXPECT_FALSE(shopMgr().getGrowUpData());
}

TEST(RouletteSpin, RestsOnTheCellThatWasWon)
{
    // The wheel has cells 1 to 12. The values -1, 0, 13 and 14 lie outside and must come to rest
    // on 1.
    for (int won = -1; won <= 14; ++won) {
        RouletteSpin spin(5);
        spin.advance(3);
        EXPECT_FALSE(spin.isOver());
        // Without a result the spin goes on. Once it has one, four seconds must be enough to end
        // it.
        spin.stopOn(won);
        spin.advance(4);
        EXPECT_TRUE(spin.isOver());
        EXPECT_EQ(spin.cell(), won >= 1 && won <= 12 ? won : 1);
    }
}

TEST_F(RechargePage, ShowsTheRichestPictureForTheDearestPackWithAndWithoutTheGrowthFund)
{
    open("shops_recharge");
    for (const bool withFund : {true, false}) {
        rechargeMgr().Refresh();
        tutorial::RechargeListPB list;
        // The third pack decides whether the fund's row appears. The dearest pack then sits in row
        // 1 or row 0, and its picture must not depend on that.
        for (const int id : {123001, 123005, withFund ? 123101 : 123002})
            addPack(list, *RechargeLT::GetPack(id), false, 10);
        serverSays(CMD_SHOP_MODULE, STC_RECHARGE_LIST_BACK, list);
        advance(1);
        ASSERT_EQ(rechargeMgr().getBottomRechargeData().front().rechargeType == RechargeRow::GrowthFund,
                  withFund);
        Node &dearest = *node<TableViewController>("list").getCellAtIndex(withFund ? 1 : 0);
        EXPECT_EQ(dearest.find<Sprite>("img_icon")->picture()->name, "Icon_recharge_4.png");
    }
}

TEST_F(RechargePage, AnOfferShowsAllItsGoodsAndKeepsItsArrowUnderTheFinger)
{
    open("shops_offer");
    const auto &list = node<TableViewController>("list");
    const Vec2 arrow = node("btn_back").worldBox().center();
    // Counts down so that each offer is checked once: with three offers the arrow is pressed
    // twice.
    for (std::size_t offers = rechargeMgr().getTopRechargeData().size(); offers > 0; --offers) {
        // The list must be tall enough to show its rows without scrolling.
        EXPECT_GE(list.height(), double(list.rows().size()) * RewardItemCell::Height) << offers;
        EXPECT_EQ(node("btn_back").worldBox().center(), arrow) << offers;
        if (offers > 1)
            press("btn_back");
    }
}

TEST_F(RechargePage, TheDailyBonusLeavesWithItsOwnAnswerOnly)
{
    open("shops_login_bonus");
    press(*all("btn_Check").front());
    ASSERT_EQ(asked(CMD_GAME_INIT, CTS_DAILY_LOGIN_CHECK_IN), 1);
    tutorial::DailyPB news;
    auto &bonus = *news.add_dailylogininfolist();
    bonus.set_id(int(DailyLogin_Bonus));
    bonus.set_checked(true);
    // General news that the bonus is claimed must leave the page open. It closes on the answer to
    // its own request.
    serverSays(CMD_GAME_INIT, STC_REQUEST_DAILY_LOGIN_INFO_BACK, news);
    EXPECT_EQ(pages(), 1);
    serverSays(CMD_GAME_INIT, STC_DAILY_LOGIN_CHECK_IN_BACK, bonus);
    EXPECT_EQ(pages(), 0);
}
