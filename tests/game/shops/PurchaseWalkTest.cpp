#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/mail.h"
#include "game/core/global.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "localserver/mail/mail.pb.h"
#include "support/ShopWalk.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
struct PurchaseWalk : ShopWalk {
    // Pay and Close are the same button name. Which one is meant depends on the alert that is
    // open.
    static constexpr const char *Pay = "alert_1", *Fail = "alert_2", *Cancel = "alert_3", *Close = "alert_1";
    static constexpr int FirstPackGold = 56000;

    void openRecharge()
    {
        enter();
        // The list has to arrive before the page is opened, or there might be no row to tap.
        ASSERT_TRUE(waitUntil([] { return !rechargeMgr().GetRechargeList().empty(); }));
        tap("btn_recharge");
        ASSERT_TRUE(sees("btn_pay"));
    }
    void answerStore(const char *button)
    {
        ASSERT_TRUE(sees(button));
        advance(1.6); // the page's veil goes, and he reads
        tap(button);
    }
    // The first pack, under the growth fund.
    void buyPack(const char *button)
    {
        tapInRow(1, "btn_pay");
        answerStore(button);
    }
    // True as well before a payment and after a cancelled one, so tests that wait for a credit ask
    // for a second sign.
    static bool isSettled() { return preferences().text("PendingReceipts").empty(); }
    static auto reported(const std::string &event)
    {
        return std::ranges::count(standIn().events, event, &std::pair<std::string, std::string>::first);
    }
};
}

TEST_F(PurchaseWalk, PaysForTheOfferOnShow)
{
    enter();
    ASSERT_TRUE(waitUntil([] { return !rechargeMgr().getTopRechargeData().empty(); }));
    const std::int64_t before = owned(GOLD);
    // Copied before the purchase, since the result is compared with the offer as it was shown.
    const RechargeData offer = *rechargeMgr().GetRechargeInfo(rechargeMgr().getTopRechargeData().front());
    advance(0.2);
    tap("btn_gold");
    ASSERT_TRUE(sees("btn_buy"));
    advance(0.5);
    EXPECT_EQ(text("btn_buy"), offer.priceStr);
    tap("btn_buy");
    answerStore(Pay);
    ASSERT_TRUE(waitUntil([] { return isSettled() && rechargeMgr().GetRechargeExp() > 0; }));
    EXPECT_EQ(owned(GOLD), before + offer.toAmount);
    // The running event must count the dollars paid, so an offer at 4.99 has to leave 4.99 there.
    EXPECT_TRUE(waitUntil([&] {
        const PointEvent *month = activityMgr().runningEvent(EventClass::RechargeGiveBack);
        return month && double(month->activation) == offer.originalAmount;
    }));
}

TEST_F(PurchaseWalk, BuysTheFundAndCollectsItsFirstDay)
{
    openRecharge();
    const std::int64_t before = owned(GOLD);
    tapInRow(0, "btn_pay");
    ASSERT_TRUE(sees("btn_plan"));
    advance(1.5); // he reads its price
    tapInRow(0, "btn_plan");
    ASSERT_TRUE(waitUntil([] { return shopMgr().getGrowUpData()->isActive; }));
    back();
    advance(1.5);
    tapInRow(0, "btn_plan");
    // The plan costs 7000 and its first day returns 2000, so he ends 5000 lower. The same button
    // buys first and collects later, and goes dead once the day is taken.
    EXPECT_TRUE(waitUntil([&] { return owned(GOLD) == before - 7000 + 2000 && !enabled("btn_plan"); }));
}

TEST_F(PurchaseWalk, ChargesNothingForAFailureAndCreditsOnceOverBadLines)
{
    openRecharge();
    settings().set("platform", "ios"); // whose store leaves the receipt to the game
    const std::int64_t before = owned(GOLD);
    for (const char *button : {Fail, Cancel}) {
        buyPack(button);
        // A failure and a cancellation both end in a further alert, which has to be closed before
        // the next try.
        answerStore(Close);
        EXPECT_TRUE(isSettled());
    }

    // Points the game at an address that gives no answer and keeps the real one, so the paid
    // receipt stays on the phone.
    const std::string host = std::exchange(global().DN, "127.0.0.1:1");
    buyPack(Pay);
    advance(1);
    EXPECT_FALSE(isSettled());
    EXPECT_EQ(reported("firstPaySuccess"), 0);
    scheduler().dropDelayed(); // as the way to the login does
    global().DN = host;
    ASSERT_TRUE(waitUntil([&] { return isSettled() && reported("firstPaySuccess") == 1; }, 60));
    // Sending the receipt again must not report the purchase again.
    EXPECT_EQ(reported("purchase"), 1);
    EXPECT_EQ(reported("social purchase"), 1);
    EXPECT_EQ(owned(GOLD), before + FirstPackGold);
}

TEST_F(PurchaseWalk, FindsTheLargePackWithItsBonusUntilHeHasItAndEachPriceInItsPlace)
{
    openRecharge();
    // Looks the pack up anew at each call, under the fund in row 0, because its bonus changes with
    // the purchase.
    const auto largest = [] {
        return rechargeMgr().GetRechargeInfo(rechargeMgr().getBottomRechargeData()[1].id);
    };
    const auto prices = [] {
        std::vector<double> dollars;
        for (const RechargeRow &row : rechargeMgr().getBottomRechargeData())
            if (row.rechargeType == RechargeRow::Pack)
                dollars.push_back(rechargeMgr().GetRechargeInfo(row.id)->originalAmount);
        return dollars;
    };
    // The order goes by price in dollars and must stay the same when the bonus disappears.
    const std::vector<double> fromDearToCheap{100, 50, 20, 10, 5};
    EXPECT_GT(largest()->scalesAmount, 0);
    EXPECT_EQ(prices(), fromDearToCheap);
    buyPack(Pay);
    EXPECT_TRUE(waitUntil([&] { return largest()->scalesAmount == 0; }));
    EXPECT_EQ(prices(), fromDearToCheap);
}

TEST_F(PurchaseWalk, CreditsWhatWasPaidWhileTheLineDropped)
{
    openRecharge();
    const std::int64_t before = owned(GOLD);
    tapInRow(1, "btn_pay");
    // The line drops while the store still waits for his answer, so the payment falls into the
    // gap. That is why buyPack isn't used here.
    server.dropLines();
    standIn().press(1);
    ASSERT_TRUE(waitUntil([&] { return isSettled() && owned(GOLD) > before; }, 60));
    // The wait above is content with any gain. This demands the pack's gold exactly once, on the
    // server's side.
    EXPECT_EQ(onServer().count(GOLD), before + FirstPackGold);
}

TEST_F(PurchaseWalk, ShowsAPlanThatWasPaidWhileTheLineWasAway)
{
    openRecharge();
    tapInRow(0, "btn_pay");
    ASSERT_TRUE(sees("btn_plan"));
    tapInRow(1, "btn_plan");
    server.trouble.hangsUp = true;
    server.dropLines();
    standIn().press(1);
    // The receipt gets through although the game's line is hung up, so the plan is paid before the
    // phone can know.
    ASSERT_TRUE(waitUntil(isSettled, 10));
    EXPECT_FALSE(shopMgr().getGrowUpData()->isActive);
    server.trouble.hangsUp = false;
    // Once the line is back, the phone must learn of the plan without a further tap.
    EXPECT_TRUE(waitUntil([] { return shopMgr().getGrowUpData()->isActive; }));
    EXPECT_TRUE(std::ranges::count(std::as_const(onServer()).state<saved::MailBox>().mails(),
                                   int(MAIL_RECHARGE_SUCCEED), &tutorial::Mail::messagetype));
}
