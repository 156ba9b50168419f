#include "game/screens/home/AdviserRhythm.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/screens/home/MainScene.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WindowBase.h"
#include "phone/ScreenTest.h"
#include "proto/ShopPB.pb.h"
#include "support/Overheard.h"
#include <string>

// Ten seconds after the last turn, then twenty, then thirty; never over an open page.
TEST_F(ScreenTest, LetsTheAdviserSpeakEverMoreRarely)
{
    i18n.load();
    installScreens();
    stage().show(make<MainScene>());
    // The count begins at 1 and the wait is ten seconds times the count, with up to a second of
    // delay. So the second turn comes between 10.5 and 11.5 seconds, and the third, twenty seconds
    // later, between 30.5 and 31.5.
    advance(10.5);
    EXPECT_EQ(toDoMgr().tipTime, 1);
    advance(1);
    EXPECT_EQ(toDoMgr().tipTime, 2);
    EXPECT_TRUE(shows("AdviserNode"));
    advance(19);
    EXPECT_EQ(toDoMgr().tipTime, 2);
    advance(1);
    EXPECT_EQ(toDoMgr().tipTime, 3) << "a turn counts while what she said still stands";
    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    // Thirty seconds are due by now, so a turn would have been counted if the page didn't prevent
    // it. The same span is used for the window below.
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 3) << "the player reads a page";
    EXPECT_FALSE(shows("AdviserNode")) << "over the page";
    gNavigationController()->popToRootViewController();
    const Ref<WindowBase> window = make<WindowBase>();
    window->open();
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 3) << "she would speak behind a window";
    window->removeFromParent();
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 4);
    EXPECT_TRUE(shows("AdviserNode")) << "the page had cut her short";
}

TEST_F(ScreenTest, TheAdviserFallsIntoNoHarvestAndNoNews)
{
    i18n.load();
    installScreens();
    stage().show(make<MainScene>());
    const auto harvest = make<Node>();
    stage().scene()->addChild(harvest);
    // A bare node plays the harvest. At 11.5 seconds the first turn is due while it is still on
    // the scene.
    letSee(*harvest);
    advance(11.5);
    EXPECT_FALSE(shows("AdviserNode")) << "it is still in the air";
    harvest->removeFromParent();
    advance(9);
    // The news comes at 20.5 seconds and is one second old at the next check. Ten seconds later
    // nothing stands in her way.
    bottomPopControl().setPopInfo("Quest done", "A reward is waiting.");
    advance(1);
    EXPECT_FALSE(shows("AdviserNode")) << "he reads";
    advance(10);
    EXPECT_TRUE(shows("AdviserNode"));
}

// He waits until the player has read his page. After a dropped line the phone asks for all shops again.
TEST_F(ScreenTest, TheMerchantOffersAShopOnceADayAndEachTimeThatItOpens)
{
    constexpr std::int64_t Morning = 1'800'000'000;
    scheduler().setUnixTime(Morning);
    // With waits that grow by ten seconds a turn, her next one is some ten thousand seconds off.
    // An AdviserNode seen in this test is thus the merchant's.
    toDoMgr().tipTime = 1000; // the adviser herself is silent
    i18n.load();
    installScreens();
    stage().show(make<MainScene>());
    const Overheard server;
    // The lambda below holds this by reference, so a new value in the afternoon changes the
    // answers that follow.
    std::string closes = activityMgr().getServerTimeStr(6 * ONE_HOUR_SEC);
    // Plays the server's answer about the shop. Whether it is open is told by the error code
    // alone; the goods and the closing time are sent in both cases.
    const auto hear = [&](bool open) {
        tutorial::ShopPB shop;
        shop.set_managerid(HERO_DEATH_SHOP_ITEM);
        shop.set_err(open ? Err_None : Err_Shop_Close);
        shop.set_systime(activityMgr().getServerTimeStr());
        shop.set_endtime(closes);
        auto &goods = *shop.add_shopitem();
        goods.set_shopid(131000);
        goods.mutable_limitdata()->set_maxcount(1);
        write(*goods.add_result(), {GOLD, 1});
        serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shop);
    };
    // Tells whether the offer is made once the player is back on the main screen, and that it
    // wasn't made before. A dialogue that did appear is tapped away, so the next call starts with
    // an empty screen.
    const auto speaksAfterAPage = [&] {
        advance(1);
        EXPECT_FALSE(shows("AdviserNode")) << "over a page";
        gNavigationController()->popToRootViewController();
        advance(3); // he has come, and has said it
        if (!shows("AdviserNode"))
            return false;
        EXPECT_EQ(text("lab_dialogue"), i18n("todo_hero_death_title"));
        tapAt({320, 900});
        advance(2);
        return true;
    };
    const auto readPage = [] { gNavigationController()->pushViewController(make<SimpleControllerBase>()); };
    // Imitates a new start: the managers forget what they held and the preferences are read again.
    // The player is set before the shop is asked for, so that the answer concerns him.
    const auto startAs = [](std::int64_t player) {
        preferences().reload();
        toDoMgr().Refresh();
        shopMgr().Refresh();
        playerMgr().SetPayerid(player);
        shopMgr().ReqShopInfo(HERO_DEATH_SHOP_ITEM);
        toDoMgr().DailyRevengepopTodoLayer(); // the day's greeting is over
    };
    startAs(1);
    readPage();
    // Two answers while he still reads must lead to a single offer.
    hear(true);
    hear(true);
    EXPECT_TRUE(speaksAfterAPage());
    hear(true);
    EXPECT_FALSE(speaksAfterAPage()) << "once is enough";
    startAs(1);
    hear(true);
    EXPECT_FALSE(speaksAfterAPage()) << "also when the game is started again";
    startAs(2);
    readPage();
    hear(true);
    EXPECT_TRUE(speaksAfterAPage()) << "another of the phone's players hasn't heard it";

    // In the afternoon another hero falls.
    scheduler().setUnixTime(Morning + 7 * ONE_HOUR_SEC);
    hear(false);
    // It is an hour past the first closing time of Morning plus six hours. The new one lies
    // thirteen hours after Morning, which marks this as another opening on the same day.
    closes = activityMgr().getServerTimeStr(6 * ONE_HOUR_SEC);
    readPage();
    hear(true);
    hear(false);
    EXPECT_FALSE(speaksAfterAPage()) << "it has closed meanwhile";
    // The offer withdrawn a moment ago was never spoken, so this opening still counts as unheard
    // although its closing time is the same.
    hear(true);
    advance(2);
    EXPECT_TRUE(shows("AdviserNode"));
}
