/*
 * Buys and uses goods through the real pages and compares what the player sees with what the local
 * server has booked. The first test goes from the food button to a row that is owned and then to
 * one that is for sale; the second buys in the shop, uses from the bag and then starts two boosts.
 * Both wait at first until the shop's list has come, and after an order until its effect is seen,
 * since the answer takes time.
 */
#include "engine/text/Label.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopLT.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/screens/boosts/boosts.h"
#include "game/screens/boosts/boostsPages.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/boosts/boosts.h"
#include "support/Sitting.h"
#include <algorithm>
#include <map>
#include <string>

namespace
{
using ShoppingWalk = Sitting;
}

// From the resource bar to the page where there is more, on the real local server.
TEST_F(GameWalk, OpensAndBuysFood)
{
    startAs("bella");
    enterGame();
    ASSERT_TRUE(waitUntil([] { return !shopMgr().GetShopInfo(SHOP_ITEM).empty(); }));
    // Gold is read from the server's own role and food from the client, so the loop below checks
    // both ends.
    const Player &bella = *server.world.rolesOf("bella").front();
    const auto food = [] { return playerMgr().GetGoodsCount(FOOD); };
    const auto gold = [&] { return bella.count(GOLD); };
    tap("Button_food");
    ASSERT_TRUE(sees("btn_return"));
    const auto useFirst = [&](bool owned) {
        const auto &list = node<TableViewController>("list");
        // A row that is for sale shows its price panel and an owned one hides it, so the first row
        // whose panel differs from owned is the one. Rows without a cell are passed over.
        for (int i = 0; i < int(list.rows().size()); ++i)
            if (Node *row = list.getCellAtIndex(i))
                if (row->find("panel_price")->isVisible() != owned)
                    return tapAt(row->find("btn_buy_new")->worldBox().center());
        ADD_FAILURE() << "no such row is in sight";
    };

    for (const bool owned : {true, false}) {
        SCOPED_TRACE(owned ? "from the bag" : "from the shop");
        const std::int64_t before = food(), purse = gold();
        const std::map things(bella.goods().begin(), bella.goods().end());
        useFirst(owned);
        advance(0.8);
        // One tap raises the amount from one piece to two, so the price is read only afterwards.
        tap("btn_up");
        const std::string price = text("lab_gold");
        tap("btn_use");
        EXPECT_TRUE(waitUntil([&] { return food() > before; }));
        if (owned)
            EXPECT_TRUE(std::ranges::any_of(things, [&](const auto &thing) {
                return bella.count(thing.first) == thing.second - 2;
            })) << "two pieces";
        EXPECT_EQ(purse - gold(), owned ? 0 : std::atoll(price.c_str())) << "of two pieces";
    }
}

TEST_F(ShoppingWalk, BuysAndUsesAsManyPiecesAsHeChooses)
{
    sitDown("clara");
    ASSERT_TRUE(waitUntil([] { return !shopMgr().GetShopInfo(SHOP_ITEM).empty(); }));
    const auto take = [&](int pieces) {
        press("btn_buy_new", rowOf(DescriptionLT::GetName(Vip1D), "btn_buy_new"));
        // take(3) taps twice, as the count falls to 2, 1 and then 0. It needs at least 1: from 0
        // it would go on to -1 and beyond.
        while (--pieces)
            press("btn_up");
        press("btn_use");
    };
    press("btn_items");
    ASSERT_TRUE(reads(DescriptionLT::GetName(Vip1D)));
    take(3);
    ASSERT_TRUE(waitUntil([&] { return me().count(Vip1D) == 3; }));
    closeRewards();

    press("@items_bag");
    take(2);
    EXPECT_TRUE(waitUntil([&] { return me().count(Vip1D) == 1 && VipLogic::IsVipActive(); }));

    for (const int bonus : {PropertyAdditionID::TroopDefenseBuff, PropertyAdditionID::TroopAttackBuff}) {
        const bool isOwned = bonus == PropertyAdditionID::TroopAttackBuff;
        const auto offers = ShopLT::GetBuffShopItemList(bonus);
        // The last offer is taken, and offers.size() - 1 below picks the same row.
        const std::int64_t item = offers.back()->Result.front().key;
        if (isOwned) {
            server.world.transaction([&] { me().change(item, 1); });
            closeRewards();
        }
        const std::int64_t gold = me().count(GOLD);
        open(BuffShopPage);
        advance(1);
        // Other boosts may be running already, so one more bar is expected instead of one in all.
        const std::size_t running = all("bar_time").size();
        press("panel_cell", rowOf(boostName(bonus), "panel_cell"));
        press("btn_buy_new", offers.size() - 1);
        EXPECT_TRUE(waitUntil([&] { return enjoys(me(), bonus); }));
        EXPECT_TRUE(waitUntil([&] { return all("bar_time").size() == running + 1; }))
            << "the list of boosts doesn't show how long it runs";
        EXPECT_EQ(me().count(item), 0);
        EXPECT_EQ(me().count(GOLD) == gold, isOwned);
    }
}
