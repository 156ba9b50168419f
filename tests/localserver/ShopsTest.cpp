#include "localserver/shops/shops.h"
#include "proto/DailyPB.pb.h"
#include "proto/ShopPB.pb.h"
#include "support/ServerTest.h"

namespace
{
struct ShopsServer : ServerTest {
    int buy(int goods, bool use = false)
    {
        tutorial::ShopPB order;
        order.set_shopid(goods);
        order.set_count(1);
        order.set_use(use);
        return anna
            .ask<tutorial::ShopPB>(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, order, STC_REQUEST_SHOP_BUY_BACK)
            .err();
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
        world.skip(86400);
    }
    EXPECT_EQ(buy(FirstCastleGift), Err_OVER_BUY_COUNT);
}

TEST_F(ShopsServer, TakesNoGoldForWhatCannotBeUsed)
{
    constexpr int SpeedUpGoods = 120016;
    const std::int64_t gold = anna.player.count(GOLD);
    EXPECT_EQ(buy(SpeedUpGoods, true), Err_NOT_USE);
    EXPECT_EQ(anna.player.count(GOLD), gold);
}

TEST_F(ShopsServer, GivesOneLoginBonusADayAndBeginsAgain)
{
    tutorial::DailyLoginInfoPB request;
    request.set_id(int(DailyLogin_Bonus));
    const auto checkIn = [&] {
        return anna.ask<tutorial::DailyLoginInfoPB>(CMD_GAME_INIT, CTS_DAILY_LOGIN_CHECK_IN, request,
                                                    STC_DAILY_LOGIN_CHECK_IN_BACK);
    };
    for (const int day : {3, 4, 5, 6, 7, 1}) {
        EXPECT_EQ(checkIn().err(), Err_Aready_Done);
        world.skip(86400);
        EXPECT_EQ(checkIn().days(), day);
    }
}
