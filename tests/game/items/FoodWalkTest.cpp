/*
 * Opens the food page from the main screen and uses two goods there, first one from the bag and
 * then one that has to be bought. The counts of food and gold kept by playerMgr tell whether the
 * server has carried it out.
 */
#include "game/core/constants/objectCateID.h"
#include "game/player/PlayerMgr.h"
#include "game/shop/ShopMgr.h"
#include "game/widgets/TableViewController.h"
#include "support/GameWalk.h"

// From the resource bar to the page where there is more, on the real local server.
TEST_F(GameWalk, OpensAndBuysFood)
{
    startAs("bella");
    enterGame();
    ASSERT_TRUE(waitUntil([] { return !shopMgr().GetShopInfo(SHOP_ITEM).empty(); }));
    const auto food = [] { return playerMgr().GetGoodsCount(FOOD); };
    const auto gold = [] { return playerMgr().GetGoodsCount(GOLD); };
    tap("Button_food");
    ASSERT_TRUE(sees("btn_return"));
    // Taps the button of the first row of the wanted kind: a visible price marks goods to be
    // bought, a hidden one goods already owned. Rows out of sight have no cell and are skipped.
    const auto useFirst = [&](bool owned) {
        const auto &list = node<TableViewController>("list");
        for (int i = 0; i < int(list.rows().size()); ++i)
            if (Node *row = list.getCellAtIndex(i))
                if (row->find("panel_price")->isVisible() != owned)
                    return tapAt(row->find("btn_buy_new")->worldBox().center());
        ADD_FAILURE() << "no such row is in sight";
    };

    for (const bool owned : {true, false}) {
        SCOPED_TRACE(owned ? "from the bag" : "from the shop");
        const std::int64_t before = food(), purse = gold();
        useFirst(owned);
        advance(0.8);
        tap("btn_use");
        EXPECT_TRUE(waitUntil([&] { return food() > before; }));
        // Gold must fall for the bought food and stay untouched for the owned one.
        EXPECT_EQ(gold() < purse, !owned);
    }
}
