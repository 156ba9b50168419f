/*
 * These tests play the server to the client's shops: they hand replies to ShopMgr, move the clock
 * by hand and count the requests that go out. The first ones follow a shop's life, from the queue
 * of requests through opening and closing to asking again. The others look at what ShopLogic and
 * the ShopLT table make of the goods: which condition lets a thing be used, which pack is offered
 * and at what price.
 */
#include "game/model/shops/ShopMgr.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/SpecialIDSegmentLT.h"
#include "game/model/shops/ShopLogic.h"
#include "proto/ShopPB.pb.h"
#include "support/GameTest.h"
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

namespace
{
struct Shops : GameTest {
    Shops() { scheduler().setUnixTime(1'800'000'000); }
    // The general shop with one thing, open for a minute.
    void open(int err = Err_None)
    {
        tutorial::ShopPB reply;
        reply.set_err(err);
        reply.set_managerid(SHOP_ITEM);
        // The two times are a minute apart and lie before the clock set in the constructor, so the
        // 60 seconds that a test expects come from their difference, not from that clock.
        reply.set_systime("2026-05-01 12:00:00");
        reply.set_endtime("2026-05-01 12:01:00");
        auto &goods = *reply.add_shopitem();
        goods.set_shopid(120016);
        goods.set_detailtab(8);
        write(*goods.add_cond(), {GOLD, 140});
        write(*goods.add_result(), {SpeedUp15M, 1});
        say(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, reply);
    }
    int requests() const { return asked(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_DATA); }
};
}

TEST_F(Shops, AreAskedForOneAFrame)
{
    shopMgr().InitShop();
    scheduler().advance(0.02);
    EXPECT_EQ(requests(), 1);
    for (int frame = 0; frame < 40; ++frame)
        scheduler().advance(0.02);
    // The 41 frames had room for 41 requests; 22 shows that the queue runs dry and doesn't start
    // again.
    EXPECT_EQ(requests(), 22);
}

TEST_F(Shops, AskAgainWhenTheyClose)
{
    open();
    EXPECT_TRUE(shopMgr().GetShopInfo(SHOP_ITEM).empty()) << "nobody has asked for it";
    shopMgr().ReqShopInfo(SHOP_ITEM);
    open();
    EXPECT_TRUE(shopMgr().GetShopOpen(SHOP_ITEM));
    EXPECT_EQ(shopMgr().GetShopOpenLastTime(SHOP_ITEM), 60);
    ASSERT_EQ(ShopLogic::GetItemsByCate(SEEP_UP_ITEM).size(), 1u);
    EXPECT_EQ(ShopLogic::GetInfoByShopID(120016)->price(), 140);

    const int before = requests();
    // The shop closes after 60 of these 63 seconds and is asked for once. No answer comes
    // meanwhile, so an impatient second request would show in the count.
    for (int second = 0; second < 63; ++second)
        scheduler().advance(1);
    EXPECT_EQ(requests(), before + 1);
    // The reply still carries goods and a minute of opening, yet the error alone shuts the shop.
    open(Err_Shop_Close);
    EXPECT_FALSE(shopMgr().GetShopOpen(SHOP_ITEM));

    shopMgr().Refresh();
    shopMgr().BuyInShop(SHOP_ITEM, 120016, 1);
    EXPECT_EQ(asked(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY), 0);
}

TEST_F(Shops, BearAServerThatTalksNonsense)
{
    shopMgr().ReqShopInfo(SHOP_ITEM);
    tutorial::ShopPB ended;
    ended.set_managerid(SHOP_ITEM);
    ended.set_systime("2026-05-01 12:00:00");
    ended.set_endtime("2026-05-01 11:00:00");
    ended.add_shopitem()->set_shopid(120016);
    // The server answers in a second in which the number of requests has risen. As the shop ended
    // before it began, asking again at once would bring about 50 requests; two show that there is
    // a long pause between them.
    for (int second = 0, answered = 0; second < 50; ++second) {
        if (std::exchange(answered, requests()) != requests())
            say(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, ended);
        scheduler().advance(1);
    }
    EXPECT_EQ(requests(), 2);
    EXPECT_TRUE(shopMgr().GetShopInfo(SHOP_ITEM).empty()) << "goods that give nothing";
}

TEST_F(Shops, KnowWhatCanBeUsed)
{
    struct Case {
        const char *name;
        PairList conditions;
        bool canUse;
        std::optional<std::int64_t> page;
    };
    gain(REGRET_PORTIAL, 2);
    // One condition that is met is enough, but an empty list isn't: with 2 in the bag, a need of 2
    // or 1 passes and 3 fails. PAGE_JUMP passes and hands on its number, here 12. A key that
    // nobody knows fails even though it asks for 0.
    for (const Case &c : {Case{"nothing", {}, false, {}},
                          {"enough of an item", {{REGRET_PORTIAL, 2}}, true, {}},
                          {"too few", {{REGRET_PORTIAL, 3}}, false, {}},
                          {"one of two", {{Build_Cate::Build_Castle, 30}, {REGRET_PORTIAL, 1}}, true, {}},
                          {"a page", {{Build_Cate::Build_Castle, 30}, {PAGE_JUMP, 12}}, true, 12},
                          {"what nobody knows", {{7, 0}}, false, {}}}) {
        SCOPED_TRACE(c.name);
        const ShopLogic::Use use = ShopLogic::CheckUseCond(c.conditions);
        EXPECT_EQ(use.canUse, c.canUse);
        EXPECT_EQ(use.page, c.page);
    }
}

TEST_F(Shops, OfferWhoeverLacksFoodAllPackagesOfIt)
{
    shopMgr().ReqShopInfo(SHOP_ITEM);
    tutorial::ShopPB reply;
    reply.set_managerid(SHOP_ITEM);
    for (const auto &[number, package, count] : {std::tuple{110, Food5K, 1}, // and no pack of three
                                                 {120033, Food5K, 3},
                                                 {120034, Food20K, 1},
                                                 {120040, Wood5K, 1}}) {
        auto &goods = *reply.add_shopitem();
        goods.set_shopid(number);
        goods.set_detailtab(int(ResChest_S));
        write(*goods.add_cond(), {GOLD, 10});
        write(*goods.add_result(), {package, count});
    }
    say(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, reply);
    std::vector<int> offered;
    for (const ShopGoods &goods : ShopLogic::GetShopItemsByCateID(FOOD).goods)
        offered.push_back(goods.Index);
    // The pack of three and the wood drop out, though they came under the same tab.
    EXPECT_EQ(offered, (std::vector{110, 120034}));
}

TEST_F(Shops, SellForGoldWhatAPageOffersToBuy)
{
    for (const int item : {TOWN_PORTIAL, RELIVE, AllianceNameCard})
        EXPECT_GT(ShopLogic::GetGoldPrice(ShopLogic::GetShopIDByGoodID(item)), 0) << item;
}

// Pages show what isn't for sale from the bag, beside what they sell.
TEST_F(Shops, SellNothingThatCountsAsNotForSale)
{
    for (const int number : ShopLT::GetShopIDList(SHOP_ITEM)) {
        const ObjectResult &sold = ShopLT::GetGoods(number)->Result.front();
        EXPECT_FALSE(sold.value == 1 && SpecialIDSegmentLT::CheckObjectIDInObjectNotForSale(sold.key))
            << sold.key;
    }
}

// A host may sell packs of it, too, and above all others.
TEST_F(Shops, SellOnePieceToAPageThatBuysOne)
{
    const int piece = ShopLogic::GetShopIDByGoodID(DAILY_PORTIAL);
    // The writable folder is searched first, so the copy written below hides the table in ASSETS.
    files().setSearchFolders({files().writableFolder(), ASSETS});
    std::string table = files().read("L_Shop.csv").value();
    // The row goes in right below the first line, ahead of the others, where a search that takes
    // the first match would find the pack.
    table.insert(table.find('\n') + 1, "120200,342:1500,102001:5,0,342:1500,6,1\n");
    files().write(files().writable("L_Shop.csv"), table);
    // Rows read earlier could stay in use without this. The assertion below makes sure that the
    // pack is known, or the test would pass for nothing.
    forgetTables();
    ASSERT_TRUE(ShopLT::GetGoods(120200));
    EXPECT_EQ(ShopLogic::GetShopIDByGoodID(DAILY_PORTIAL), piece);
}

TEST_F(Shops, SellNoTwoBoxesOfTheSameForDifferentPrices)
{
    for (const ShopGoods &shop : {*ShopLT::GetGoods(120000), *ShopLT::GetGoods(126000),
                                  *ShopLT::GetGoods(126900), *ShopLT::GetGoods(127000)}) {
        std::map<std::string, std::pair<double, int>> prices; // of one, by what it holds
        for (const int number : ShopLT::GetShopIDList(shop.shop)) {
            const ShopGoods &goods = *ShopLT::GetGoods(number);
            if (ItemLibClassify::GetCateIDOID(goods.Result.front().key) == BUFF_ITEM)
                continue; // they last differently long
            std::string contents;
            for (const ObjectResult &part : ObjectLT::GetResult(goods.Result.front().key))
                contents += std::to_string(part.key) + ":" + std::to_string(part.value / part.rate) + " ";
            // The price is by the piece: three for 30 and one for 10 both give 10. The first goods
            // with some contents set the price, and later ones in the same shop are compared with
            // it.
            const double price = goods.price() / goods.Result.front().value;
            const auto [known, isNew] = prices.try_emplace(contents, price, number);
            EXPECT_TRUE(contents.empty() || isNew || known->second.first == price)
                << number << " gives what " << known->second.second << " does";
        }
    }
}
