#include "game/screens/home/AdviserRhythm.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/screens/home/MainScene.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WindowBase.h"
#include "proto/ShopPB.pb.h"
#include "support/Overheard.h"
#include "support/ScreenTest.h"

// Ten seconds after the last turn, then twenty, then thirty; never over an open page.
TEST_F(ScreenTest, LetsTheAdviserSpeakEverMoreRarely)
{
    i18n.load();
    installScreens();
    stage().show(make<MainScene>());
    advance(10.5);
    EXPECT_EQ(toDoMgr().tipTime, 1);
    advance(1);
    EXPECT_EQ(toDoMgr().tipTime, 2);
    advance(19);
    EXPECT_EQ(toDoMgr().tipTime, 2);
    advance(1);
    EXPECT_EQ(toDoMgr().tipTime, 3);
    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 3) << "the player reads a page";
    gNavigationController()->popToRootViewController();
    if (Node *adviser = stage().scene()->find("AdviserNode"))
        adviser->removeFromParent();
    const Ref<WindowBase> window = make<WindowBase>();
    window->open();
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 3) << "she would speak behind a window";
    window->removeFromParent();
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 4);
}

// After a dropped line the phone asks for all shops again.
TEST_F(ScreenTest, TheMerchantOffersAShopOnceEachTimeThatItOpens)
{
    i18n.load();
    stage().show(make<MainScene>());
    int offers = 0;
    const Subscription merchant = toDoMgr().addModuleEventListener([&](const Advice &) { ++offers; });
    const Overheard server;
    const auto hear = [](bool open) {
        tutorial::ShopPB shop;
        shop.set_managerid(HERO_DEATH_SHOP_ITEM);
        shop.set_err(open ? Err_None : Err_Shop_Close);
        shop.set_systime("2026-01-01 12:00:00");
        shop.set_endtime("2026-01-01 18:00:00");
        auto &goods = *shop.add_shopitem();
        goods.set_shopid(131000);
        goods.mutable_limitdata()->set_maxcount(1);
        write(*goods.add_result(), {GOLD, 1});
        serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shop);
    };
    shopMgr().ReqShopInfo(HERO_DEATH_SHOP_ITEM);
    hear(true);
    hear(true);
    EXPECT_EQ(offers, 1);
    hear(false);
    hear(true);
    EXPECT_EQ(offers, 2);
}
