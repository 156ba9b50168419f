/*
 * Visits the merchant's shops by tapping through the pages, and compares what the phone shows with
 * what the server keeps. The fixture's helpers find an entry in the merchant's list, confirm an
 * amount, close a popup that may not come, and open the wheel. The tests work on both sides: they
 * change the server's state or its line, then wait for the phone to catch up. Taps take effect
 * over time, so results are awaited or the clock is advanced before the next step.
 */
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/shops/VIPLT.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/shops/shops.pb.h"
#include "support/ShopWalk.h"
#include <string>

namespace
{
struct MerchantWalk : ShopWalk {
    // Scrolls row after row into view and lets 0.1 seconds pass before looking into its cell. The
    // first row that has the entry is tapped. If none has it, FAIL ends only this function, and
    // the calling test runs on with a failure recorded.
    void visit(const std::string &entry)
    {
        openPage(GoblinShopPage);
        auto &list = node<TableViewController>("list");
        for (int row = 0; row < std::ssize(list.rows()); ++row) {
            list.tableView().showRow(row);
            advance(0.1);
            if (list.getCellAtIndex(row)->find(entry))
                return tapInRow(row, entry);
        }
        FAIL() << "the merchant has no " << entry;
    }

    void confirmAmount()
    {
        ASSERT_TRUE(sees("btn_use"));
        advance(0.5);
        tap("btn_use");
    }

    // Not everything is worth a popup.
    void closeAnyRewards()
    {
        // A popup gets one second to appear, and its absence is no failure.
        if (waitUntil([this] { return shows("PopWindown"); }, 1))
            closeRewards();
    }

    void openWheel()
    {
        enter();
        visit("panl_bet");
        ASSERT_TRUE(sees("btn_base"));
    }

    bool canSpin() { return enabled("btn_base") && enabled("btn_ex"); }
    // Returns the manager's own data by reference, so a value needed after the next answer has to
    // be copied.
    static const RouletteData &wheel() { return rouletteMgr().getRouletteData(); }
};
}

TEST_F(MerchantWalk, SpinsTheWheelForChipsAndForGold)
{
    openWheel();
    // The chip spin runs first, then the gold one, which has a card to turn before the prize.
    for (const auto &[button, stake] : {std::pair{"btn_base", CHIP_COIN}, {"btn_ex", GOLD}}) {
        SCOPED_TRACE(button);
        const std::int64_t before = owned(stake);
        tap(button);
        // Both buttons lock at once, whichever was tapped, so a second stake can't be placed
        // during a spin.
        EXPECT_FALSE(enabled("btn_base") || enabled("btn_ex"));
        ASSERT_TRUE(sees("roulette_reward"));
        EXPECT_EQ(owned(stake), before - 100);

        const ObjectCount prize = wheel().reward;
        // Counted once the stake of 100 has gone, so the sum below also holds if the prize is of
        // the same kind as the stake.
        const std::int64_t had = onServer().count(prize.id);
        advance(0.5);
        tap(stake == GOLD ? "card_back" : "roulette_reward");
        if (stake == GOLD) {
            advance(0.5);
            EXPECT_EQ(text("card_face"),
                      DescriptionLT::GetName(prize.id) + " X" + convertkDecimalStyle(prize.count));
            tap("roulette_reward");
        }
        ASSERT_TRUE(waitUntil([&] { return canSpin(); }));
        closeAnyRewards();
        EXPECT_FALSE(shows("roulette_reward"));
        EXPECT_EQ(onServer().count(prize.id), had + prize.count);
    }
}

TEST_F(MerchantWalk, GetsTheWheelBackAfterARefusalOrSilence)
{
    openWheel();
    // The phone still believes in its old chips and lets him tap, so it is the server that
    // refuses.
    onServer().goods()[CHIP_COIN] = 0; // behind the phone's back
    tap("btn_base");
    ASSERT_TRUE(waitUntil([] { return wheel().err != 0; }));
    EXPECT_TRUE(canSpin());
    back();
    advance(0.5);

    server.trouble.silent = true;
    tap("btn_ex");
    advance(1);
    // The server speaks again before the buttons are back. They must come free without another
    // tap.
    server.trouble.silent = false;
    EXPECT_FALSE(canSpin());
    EXPECT_TRUE(waitUntil([&] { return canSpin(); }));
}

TEST_F(MerchantWalk, IsOfferedAPrizeAgainWhoseOrderTheLineHasSwallowed)
{
    openWheel();
    tap("btn_ex");
    ASSERT_TRUE(sees("card_back"));
    advance(0.5);
    // The line breaks before the tap, so the order for the prize is lost on its way.
    server.dropLines();
    tap("card_back");
    advance(0.5);
    tap("roulette_reward"); // the card that he has turned
    // The card must come back to be turned a second time, within 60 seconds. The flag checked at
    // the end falls once that second try has gone through.
    ASSERT_TRUE(waitUntil([this] { return shows("card_back"); }, 60));
    advance(0.5);
    tap("card_back");
    EXPECT_TRUE(waitUntil([] { return !wheel().rewardFlag; }));
}

TEST_F(MerchantWalk, BuysFromTheGoblinAfterAQuestion)
{
    enter();
    // A copy from before the purchase, since the price and the limit below are compared with the
    // old values. A limit of 5 must read 4 afterwards.
    const ShopGoods goods = shopMgr().GetShopInfo(GOBLIN_SHOP_ITEM).front();
    const std::int64_t gold = owned(GOLD), had = owned(goods.Result.front().key);
    preferences().set("instant_setting", "on");
    visit("panl_shop");
    tapInRow(0, "btn_exchange");
    ASSERT_TRUE(reads(i18n("cost_or_not", {{"gold", convertkDecimalStyle(goods.price())},
                                           {"what", DescriptionLT::GetName(goods.Result.front().key)}})));
    advance(0.5);
    tap("btn_left");
    confirmAmount();
    EXPECT_TRUE(reads(i18n("shop_goods_left", {{"num", goods.LimitCount - 1}})));
    EXPECT_TRUE(waitUntil([&] { return owned(goods.Result.front().key) == had + 1; }));
    EXPECT_EQ(owned(GOLD), gold - std::int64_t(goods.price()));
}

TEST_F(MerchantWalk, FindsARevengeShopAfterADefeatUntilItsTimeIsOver)
{
    scheduler().setUnixTime(scheduler().unixTime()); // the phone's calendar follows the walk's clock
    enter();
    EXPECT_FALSE(shopMgr().GetShopOpen(PVPLOST_SHOP_ITEM));
    // The defeat happens on the server alone. The phone has to learn from it that the shop has
    // opened.
    server.world.transaction([&] { onServer().did({Deed::Defeated}); });
    ASSERT_TRUE(waitUntil([] { return shopMgr().GetShopOpen(PVPLOST_SHOP_ITEM); }));
    const std::int64_t gold = owned(GOLD);
    visit("panl_shop_pvplost");
    tapInRow(0, "btn_exchange");
    ASSERT_TRUE(sees("btn_up"));
    advance(0.5);
    // Raises the amount from one to two, so at 105 each the gold falls by 210.
    tap("btn_up");
    confirmAmount();
    ASSERT_TRUE(waitUntil([] { return shopMgr().GetShopInfo(PVPLOST_SHOP_ITEM).front().bought == 2; }));
    EXPECT_EQ(owned(GOLD), gold - 2 * 105);
    closeRewards();

    // Its page closes itself, and not the one that lies over it.
    server.world.skip(double(shopMgr().GetShopOpenLastTime(PVPLOST_SHOP_ITEM)) - 10);
    // The server's clock has jumped to ten seconds before closing time. Asking again gives the
    // phone the new remainder, which then runs out while the VIP page lies on top.
    shopMgr().ReqShopInfo(PVPLOST_SHOP_ITEM);
    pushPage(VIPPage);
    ASSERT_TRUE(waitUntil([] { return shopMgr().GetShopOpenLastTime(PVPLOST_SHOP_ITEM) == 0; }));
    advance(2);
    EXPECT_TRUE(gNavigationController()->getLayerIsOpend("VIPController"));
    // With the VIP page gone, the merchant's list must show, without the shop that has closed.
    gNavigationController()->popViewController();
    EXPECT_TRUE(sees("panl_magic"));
    EXPECT_FALSE(shows("panl_shop_pvplost"));
}

TEST_F(MerchantWalk, ClaimsTheNextDaysBonus)
{
    enter();
    server.world.transaction([this] {
        auto &bonus = *onServer().state<saved::LoginSeries>().mutable_bonus();
        // Moves the last claim back by one day, as if a night had passed. The phone hasn't heard
        // of it yet, which the next check makes sure of.
        bonus.set_lastday(bonus.lastday() - 1);
    });
    ASSERT_FALSE(playerMgr().CheckCanCheckIn(DailyLogin_Bonus)) << "it was still yesterday";
    const std::int64_t chips = owned(CHIP_COIN);
    visit("panl_daily");
    ASSERT_TRUE(waitUntil([] { return playerMgr().CheckCanCheckIn(DailyLogin_Bonus); }));
    ASSERT_TRUE(sees("btn_Check"));
    // Row 1 is tried first and must do nothing, for the claim in row 0 leads away from the button.
    tapInRow(1, "btn_Check");
    EXPECT_TRUE(shows("btn_Check")) << "tomorrow's";
    tapInRow(0, "btn_Check");
    ASSERT_TRUE(sees("btn_vip"));
    EXPECT_EQ(owned(CHIP_COIN), chips + 100);
    EXPECT_EQ(playerMgr().GetDailyLoginData(DailyLogin_Bonus).days, 3);
}

TEST_F(MerchantWalk, ClaimsTheGiftOfACastleLevel)
{
    enter();
    const ObjectResult gift = shopMgr().GetShopInfo(CITY_LV_REWARD_SHOP_ITEM).front().Result.front();
    const std::int64_t had = owned(gift.key);
    openBuildingLayerByObjID(Build_Cate::Build_Castle);
    tapText(i18n("main_gift"));
    const std::size_t gifts = node<TableViewController>("list").rows().size();
    tapInRow(int(gifts) - 1, "btn_claim"); // of a level that the castle hasn't reached
    tapInRow(0, "btn_claim");
    // Exactly one row may go. With 10 gifts 9 must remain; if the tap on the last row had counted
    // too, there would be 8.
    ASSERT_TRUE(waitUntil([&] { return node<TableViewController>("list").rows().size() == gifts - 1; }));
    EXPECT_EQ(owned(gift.key), had + std::int64_t(gift.value));
}

TEST_F(MerchantWalk, ActivatesVipAndBrowsesItsLevels)
{
    enter();
    tap("btn_vip");
    ASSERT_TRUE(sees("Button_openvip"));
    ASSERT_EQ(text("lab_cur_time"), i18n("vip_touch_activate"));
    tap("Button_openvip");
    tapInRow(0, "btn_buy_new");
    confirmAmount();
    ASSERT_TRUE(waitUntil(VipLogic::IsVipActive));
    closeAnyRewards();
    gNavigationController()->popViewController();
    EXPECT_TRUE(reads(i18n("vip_cur_privilege")));
    EXPECT_FALSE(labelWith(i18n("vip_cur_login", {{"num", 0}}))) << "today's points have come with it";

    const std::int64_t level = owned(VIP_LV);
    // Adds the experience that the table gives for the present level, which must lift him to the
    // next one.
    server.world.transaction([&] { onServer().change(VIP_EXP, VIPLT::GetEXP(int(level))); });
    EXPECT_TRUE(reads(i18n("vip_title") + " " + std::to_string(level + 1)));
    closeAnyRewards();

    tap("btn_more");
    // Taps level + 1 times, so two taps if he stood at level 1 before the rise. By then the pages
    // must have come round to the highest level.
    for (int step = 0; step <= level; ++step)
        tap("btn_left");
    EXPECT_EQ(text("lab_level"), "VIP 15");
}
