#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/LocalPhone.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/Receipts.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/ui/pages.h"
#include "support/GameWalk.h"

namespace
{
struct PurchaseWalk : GameWalk {
    enum StoreButton { Pay = 1, Fail = 2, Cancel = 3 };
    static constexpr int SmallPack = 123005, ItsGold = 1400;

    void enter()
    {
        settings().set("cipher_key", "local");
        startAs("settled");
        enterGame();
        ASSERT_TRUE(waitUntil([] { return rechargeMgr().GetRechargeInfo(SmallPack) && gold() > 0; }));
    }
    static std::int64_t gold() { return playerMgr().GetGoodsCount(GOLD); }
    static std::string pending() { return preferences().text("PendingReceipts"); }
};
}

TEST_F(PurchaseWalk, PaysForAnOfferAndCollectsTheFund)
{
    enter();
    const std::int64_t before = gold();
    const RechargeData offer = *rechargeMgr().GetRechargeInfo(rechargeMgr().getTopRechargeData().front());
    screens().openRecharge();
    ASSERT_TRUE(sees("btn_offer"));
    advance(0.05);
    rechargeMgr().Recharge(offer.id);
    localPhone().alert.press(Pay);
    ASSERT_TRUE(waitUntil([] { return pending().empty() && rechargeMgr().GetRechargeExp() > 0; }));
    EXPECT_EQ(gold(), before + offer.toAmount);
    EXPECT_TRUE(waitUntil([&] {
        const PointEvent *month = activityMgr().runningEvent(EventClass::RechargeGiveBack);
        return month && double(month->activation) == offer.originalAmount;
    }));
    closeRewards();

    openPage("GoblinShopController");
    ASSERT_TRUE(sees("panl_growth"));
    tap("panl_growth");
    ASSERT_TRUE(sees("btn_plan"));
    shopMgr().BuyGrowUpPlan(123995);
    ASSERT_TRUE(waitUntil([] { return shopMgr().getGrowUpData()->isActive; }));
    back();
    tap("btn_plan");
    EXPECT_TRUE(waitUntil([&] { return gold() == before + offer.toAmount - 7000 + 2000; }));
}

TEST_F(PurchaseWalk, CreditsAPaymentExactlyOnce)
{
    enter();
    settings().set("platform", "ios"); // whose store leaves the receipt to the game
    const std::int64_t before = gold();
    for (const int button : {Fail, Cancel}) {
        ASSERT_TRUE(rechargeMgr().Recharge(SmallPack));
        localPhone().alert.press(button);
        advance(0.1);
        EXPECT_EQ(pending(), "");
    }

    // The server is down when the player pays, and the game is killed.
    const std::string host = std::exchange(global().DN, "127.0.0.1:1");
    rechargeMgr().Recharge(SmallPack);
    localPhone().alert.press(Pay);
    advance(1);
    preferences().reload();
    std::string receipt = pending();
    ASSERT_NE(receipt, "");
    EXPECT_EQ(gold(), before);

    // It is back; the second time round, its answer had been lost.
    receipt.replace(receipt.find("127.0.0.1:1"), 11, host);
    for (int round = 0; round < 2; ++round) {
        preferences().set("PendingReceipts", receipt);
        receipts().sendAll();
        ASSERT_TRUE(waitUntil([&] { return pending().empty() && gold() > before; }));
        EXPECT_EQ(server.world.find(playerMgr().GetPlayerid())->count(GOLD), before + ItsGold);
    }
}
