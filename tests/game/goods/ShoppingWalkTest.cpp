#include "engine/text/Label.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/ui/widgets/TableViewController.h"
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
        EXPECT_EQ(gold() < purse, !owned);
    }
}

// From the bag's button on the main screen.
TEST_F(GameWalk, BuysInTheShopAndUsesItFromTheBag)
{
    startAs("clara");
    enterGame();
    ASSERT_TRUE(waitUntil([] { return !shopMgr().GetShopInfo(SHOP_ITEM).empty(); }));
    tap("btn_items");
    ASSERT_TRUE(sees("list"));
    constexpr int VipForADay = 41004;
    const auto owned = [] { return playerMgr().GetGoodsCount(VipForADay); };
    const auto tapVip = [&] {
        advance(0.5);
        const auto &list = node<TableViewController>("list");
        for (int i = 0; i < int(list.rows().size()); ++i)
            if (Node *row = list.getCellAtIndex(i))
                if (row->find<Label>("lab_desc")->text() == DescriptionLT::GetName(VipForADay))
                    tapAt(row->find("btn_buy_new")->worldBox().center());
        advance(0.8);
    };
    tapVip();
    tap("btn_use");
    ASSERT_TRUE(waitUntil([&] { return owned() == 1; }));
    closeRewards();

    tapText(i18n("items_bag"));
    tapVip();
    EXPECT_TRUE(waitUntil([&] { return owned() == 0 && VipLogic::IsVipActive(); }));
}
