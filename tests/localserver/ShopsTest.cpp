/*
 * Checks what the shops sell, refuse and hand over, and what boosts, VIP points, receipts and
 * login bonuses then do. Most tests send a request from Anna's phone and compare the error and her
 * goods before and after; others call the server's functions directly or skip days to see what
 * starts anew. Refusals matter as much as sales: what is refused must cost nothing and give
 * nothing.
 */
#include "localserver/shops/shops.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/StoreReceipt.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/shops/ShopLT.h"
#include "game/rules/shops/VIPLT.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/boosts/boosts.pb.h"
#include "localserver/goods/goods.h"
#include "localserver/shops/shops.pb.h"
#include "proto/DailyPB.pb.h"
#include "proto/ShopPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "support/ServerTest.h"
#include "support/flaws.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
struct ShopsServer : ServerTest {
    int buy(int goods, bool use = false)
    {
        tutorial::ShopPB order;
        order.set_shopid(goods);
        order.set_count(1);
        order.set_use(use);
        return anna.ask(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, order).err();
    }
};
}

TEST_F(ShopsServer, OpensTheRevengeShopAnewAfterEachDefeat)
{
    constexpr int OnlyOnce = 130008, FirstCastleGift = 125000;
    EXPECT_EQ(buy(FirstCastleGift), Err_None);
    for (int defeat = 0; defeat < 2; ++defeat) {
        EXPECT_EQ(buy(OnlyOnce), Err_Shop_Close);
        anna.player.did({Deed::Defeated, ben.player.id});
        EXPECT_EQ(buy(OnlyOnce), Err_None);
        EXPECT_EQ(buy(OnlyOnce), Err_OVER_BUY_COUNT);
        // A day later the revenge shop is closed again, so the second round starts with the same
        // refusal as the first.
        world.skip(86400);
    }
    // The new openings reset the count of the revenge offer alone; a gift that is sold once stays
    // sold.
    EXPECT_EQ(buy(FirstCastleGift), Err_OVER_BUY_COUNT);
}

TEST_F(ShopsServer, TakesNoGoldForWhatCannotBeUsed)
{
    constexpr int SpeedUpGoods = 120016;
    const std::int64_t gold = anna.player.count(GOLD);
    EXPECT_EQ(buy(SpeedUpGoods, true), Err_NOT_USE);
    EXPECT_EQ(anna.player.count(GOLD), gold);
}

TEST_F(ShopsServer, TakesNoMedalForTroopsThatNobodyCanHave)
{
    constexpr int ForChampions = 136012, ForSpearmen = 136000;
    // Enough medals for either purchase, so the first refusal can't come from a lack of them.
    anna.player.change(HONOR_MEDAL, 100);
    EXPECT_EQ(buy(ForChampions), Err_NOT_SELL);
    EXPECT_EQ(anna.player.count(HONOR_MEDAL), 100);
    EXPECT_EQ(buy(ForSpearmen), Err_None);
}

TEST_F(ShopsServer, BoostsThatGiveTheSameLastForTheTimeOfBoth)
{
    std::vector<std::int64_t> boosts;
    {
        const LoggedErrors hushed; // most ids are free
        for (const IdRange &range : ItemLibClassify::GetObjectIDInfo(BUFF_ITEM))
            for (std::int64_t item = range.BEGINID; item <= range.ENDID; ++item)
                if (ObjectLT::GetNeedTime(item).value_or(0) > 0 && !ObjectLT::GetBuffResult(item).empty())
                    boosts.push_back(item);
    }
    ASSERT_GT(boosts.size(), 30);
    for (const std::int64_t first : boosts)
        for (const std::int64_t second : boosts) {
            // Both must be sorted for set_intersection. It compares bonus and value together, so
            // boosts of 0.1 and 0.2 to the same bonus share nothing and are passed over.
            const auto given = ObjectLT::GetBuffResult(first), alike = ObjectLT::GetBuffResult(second);
            std::vector<std::pair<std::int64_t, double>> shared;
            std::ranges::set_intersection(given, alike, std::back_inserter(shared));
            if (shared.empty())
                continue;
            anna.player.state<saved::Boosts>().Clear();
            startBuff(anna.player, first);
            startBuff(anna.player, second);
            for (const auto &[bonus, value] : shared) {
                // More than one running boost may carry the bonus, so the one that lasts longest
                // counts.
                std::int64_t longest = 0;
                for (const auto &boost : std::as_const(anna.player).state<saved::Boosts>().running())
                    if (std::ranges::count(boost.addproperty(), bonus,
                                           &tutorial::BuffAdditionPB::addpropertyid))
                        longest =
                            std::max(longest, anna.player.timeInfo(boost.timeinfo().timeid()).remaining());
                // No time passes between the two starts, so the sum is exact: 2 hours and 8 hours
                // must leave 36000 seconds. An item is also paired with itself and must then last
                // twice its time.
                EXPECT_EQ(longest, *ObjectLT::GetNeedTime(first) + *ObjectLT::GetNeedTime(second))
                    << first << " and " << second << " give " << bonus;
            }
        }
}

TEST_F(ShopsServer, ANewcomerGivesUpHisProtectionAlsoBehindShieldsThatHeHasRaised)
{
    Phone young(world, "newcomer");
    for (const auto &[bonus, value] : ObjectLT::GetBuffResult(Peace2H))
        EXPECT_TRUE(enjoys(young.player, int(bonus))) << "his first shield is as good as any: " << bonus;
    // Now two raised shields lie over the newcomer's own protection. A single request to give up
    // must end all three, or he would still be shielded afterwards.
    for (int shields = 0; shields < 2; ++shields)
        startBuff(young.player, Peace2H);
    EXPECT_TRUE(enjoys(young.player, PropertyAdditionID::NewPlayer)) << "so he is asked when he marches";
    young.ask(CMD_BUFF_MODULE, CTS_DEL_FREEWAR, tutorial::BuffPropertyListPB(),
              STC_REQUEST_BUFF_PROPERTY_LIST_BACK);
    EXPECT_FALSE(enjoys(young.player, PropertyAdditionID::WarFreeBuff));
}

TEST_F(ShopsServer, WhatIsUsedAtOnceNeverLiesInTheBag)
{
    const auto item = [](int goods) { return ShopLT::GetGoods(goods)->Result.front().key; };
    const auto all = ShopLT::GetShopIDList(SHOP_ITEM);
    // Takes the first goods on sale whose item is a food package; the shop must have one.
    const int pack = *std::ranges::find(
        all, FOOD_PACKAGE, [&](int goods) { return ItemLibClassify::GetCateIDOID(item(goods)); });
    const std::int64_t food = anna.player.count(FOOD);
    // Forgets earlier messages, so that those searched below come from this purchase. The item
    // mustn't show up in them even for a moment, though its food arrives.
    anna.heard.clear();
    ASSERT_EQ(buy(pack, true), Err_None);
    EXPECT_GT(anna.player.count(FOOD), food);
    for (CommandMessage message : anna.heard)
        if (tutorial::StoreHouseMsg gain;
            message.Cmd() == CMD_STORE_HOUSE && gain.ParseFromString(std::string(message.ReadBinary())))
            for (const auto &entry : gain.item())
                EXPECT_NE(entry.objectid().objectid(), item(pack));
}

TEST_F(ShopsServer, TakesNoVipPointsThatDoNothing)
{
    anna.player.goods()[VIP_LV] = VIPLT::GetMaxLv();
    anna.player.change(VipExp100, 1);
    tutorial::UsePB order;
    order.set_useid(VipExp100);
    order.set_count(1);
    EXPECT_EQ(anna.ask(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, order).err(), Err_MaxLv);
    EXPECT_EQ(anna.player.count(VipExp100), 1);
}

TEST_F(ShopsServer, AVipLevelBringsItsReward)
{
    const int next = int(anna.player.count(VIP_LV)) + 1;
    const IdValue reward = VIPLT::GetReward(next).front();
    const std::int64_t owned = anna.player.count(reward.id);
    // Exactly the points that lead from the present level to the next. Nothing else is called, so
    // the change itself must raise the level and pay the reward.
    anna.player.change(VIP_EXP, VIPLT::GetEXP(next - 1));
    EXPECT_EQ(anna.player.count(VIP_LV), next);
    EXPECT_EQ(anna.player.count(reward.id), owned + std::int64_t(reward.value));
}

TEST_F(ShopsServer, AVipHasPointsEachDayOnceHoweverItBegins)
{
    const auto points = [&] {
        return std::int64_t(
            valueOf(VIPLT::GetVIPReward(anna.player.state<saved::LoginSeries>().vip().days(), DailyLogin_VIP),
                    VIP_EXP));
    };
    // Two days of VIP, so that it still runs after one day has passed, and no points, so that the
    // sums below start at 0.
    anna.player.change({{Vip1D, 2}, {VIP_EXP, -anna.player.count(VIP_EXP)}});
    anna.player.did({Deed::LoggedIn});
    EXPECT_EQ(anna.player.count(VIP_EXP), 0) << "no VIP yet";
    std::int64_t expected = points();
    for (int item = 0; item < 2; ++item) {
        // The first item begins the VIP time and brings the day's points. The second prolongs it
        // on the same day and must bring none.
        EXPECT_EQ(useItems(anna.player, Vip1D, 1), Err_None);
        EXPECT_EQ(anna.player.count(VIP_EXP), expected) << "once a day";
    }
    pass(ONE_DAY_SEC);
    expected += points();
    // The new day's points may be due at midnight or at this login, but both together must give
    // them once.
    anna.player.did({Deed::LoggedIn});
    EXPECT_EQ(anna.player.count(VIP_EXP), expected) << "she has played on past midnight";
}

TEST_F(ShopsServer, GivesNothingForTheAsking)
{
    // The refusal comes under the action of a purchase, so that answer is named here.
    EXPECT_EQ(anna.ask<tutorial::ShopPB>(CMD_SHOP_MODULE, CTS_REQUEST_ADD_ITEM, tutorial::ShopPB(),
                                         STC_REQUEST_SHOP_BUY_BACK)
                  .err(),
              Err_NOT_SELL);
}

TEST_F(ShopsServer, CreditsOnlyWhatAReceiptProves)
{
    constexpr int Small = 123005, Large = 123001;
    // The key decides whose receipts count, so it is changed for one receipt and set back before
    // the genuine one is issued and the requests are enciphered.
    settings().set("cipher_key", "another");
    const std::string foreign = issueReceipt("velmora.usd4.99", Small);
    settings().set("cipher_key", "local");
    const std::string genuine = issueReceipt("velmora.usd4.99.android", Small);
    std::string altered = genuine;
    // Puts a 0 before the last colon, so the field there grows by a digit: a:12:b would become
    // a:120:b. The receipt must contain a colon.
    altered.insert(altered.rfind(':'), "0");

    struct Case {
        const char *name;
        std::string receipt;
        int pack, status, gold;
    };
    // The order is part of the test. The genuine receipt is first shown for a wrong pack and for
    // none, and these refusals mustn't use it up, as it still brings 1400 gold later. Shown once
    // more it is accepted with 200 but adds nothing. The price of 99 in the request has no effect
    // on the gold.
    for (const Case &c : {Case{"made up", "receipt", Small, 402, 0},
                          {"of another store", foreign, Small, 402, 0},
                          {"altered", altered, Small, 402, 0},
                          {"for another pack", genuine, Large, 402, 0},
                          {"for a cheaper product", issueReceipt("velmora.usd4.99", Large), Large, 402, 0},
                          {"for no pack", genuine, 7, 400, 0},
                          {"genuine, with a price that is too high", genuine, Small, 200, 1400},
                          {"once more", genuine, Small, 200, 0}}) {
        SCOPED_TRACE(c.name);
        const std::int64_t before = anna.player.count(GOLD);
        const std::string said =
            std::to_string(anna.player.id) + "," + c.receipt + "," + std::to_string(c.pack) + ",99";
        const auto confirm = handlers().webPageAt("/qelphp/verifyIAPReceipt.v2.php");
        EXPECT_EQ(confirm(world, {.form = {{"p", encipher(said)}}}).status, c.status);
        EXPECT_EQ(anna.player.count(GOLD) - before, c.gold);
    }
    EXPECT_EQ(std::ranges::count(anna.heard, int(CMD_GAME_MOREMONEY), &CommandMessage::Cmd), 1)
        << "she hears nothing of receipts that others make up in her name";
}

TEST_F(ShopsServer, GivesOneLoginBonusADayAndBeginsAgain)
{
    tutorial::DailyLoginInfoPB request;
    request.set_id(int(DailyLogin_Bonus));
    const auto checkIn = [&] { return anna.ask(CMD_GAME_INIT, CTS_DAILY_LOGIN_CHECK_IN, request); };
    // Anna starts with the second day already done, so the next is 3, and after 7 comes 1 again.
    // Each round first tries the same day twice, which must fail, and then moves on by a day.
    for (const int day : {3, 4, 5, 6, 7, 1}) {
        EXPECT_EQ(checkIn().err(), Err_Aready_Done);
        world.skip(86400);
        EXPECT_EQ(checkIn().days(), day);
    }
}
