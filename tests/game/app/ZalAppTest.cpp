/*
 * Walks through the running game against a server in the same process: login, choice of a server,
 * restart, background and the use of goods. The tests act on one side, by taps or through
 * server.world, and then wait until the other side shows the effect, since messages take a while
 * between them. Most steps build on the scene that the step before has reached, so a missed one
 * ends the test by ASSERT.
 */
#include "game/app/ZalApp.h"
#include "engine/app/App.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/StandIn.h"
#include "engine/tree/Stage.h"
#include "game/app/launcher/LauncherScene.h"
#include "game/core/Launcher.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "localserver/Entrance.pb.h"
#include "support/GameWalk.h"
#include <string>

TEST_F(GameWalk, LeadsFromTheLoginScreenIntoTheGameAndOut)
{
    startAs("second");
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(1.5);
    EXPECT_EQ(text("lab_server_name"), "Falcon") << "the recommended server";

    tap("img_server_bg_2");
    ASSERT_TRUE(sees("panel_list"));
    drag("panel_list", {0, 100});
    EXPECT_TRUE(shows("panel_list")) << "scrolling chooses nothing";
    advance(1);
    tapText("Oasis");
    EXPECT_FALSE(shows("panel_list"));
    EXPECT_EQ(text("lab_server_name"), "Oasis");

    tap("btn_enter_game");
    ASSERT_TRUE(sees("Panel_ShowList")) << "the account has two roles";
    tap("btn_server"); // the foremost is the last row
    ASSERT_TRUE(sees("lab_power_value"));
    EXPECT_EQ(sceneName(), "MainScene");
    EXPECT_TRUE(preferences().flag(GOT_IN_KEY));
    const std::int64_t player = global().playerid;
    // The last row has to be the second role, index 1, as the server counts them.
    EXPECT_EQ(player, server.world.rolesOf("second")[1]->id);
    EXPECT_EQ(text("lab_name"), server.world.find(player)->name());
    EXPECT_EQ(text("lab_power_value"), convertkDecimalStyle(server.world.find(player)->count(POWER)));
    EXPECT_TRUE(text("lab_food").starts_with("160")); // and what the farms have brought meanwhile

    server.dropLines();
    // toPhone is empty while the player has no line. Waiting for the loss first is needed: the
    // second condition alone could be met by the old line, before anything was dropped.
    ASSERT_TRUE(waitUntil([&] { return !server.world.find(player)->toPhone; }));
    ASSERT_TRUE(waitUntil([&] { return bool(server.world.find(player)->toPhone); }));
    EXPECT_EQ(sceneName(), "MainScene") << "the player noticed nothing";

    // Unlike a dropped line, which is taken up again unnoticed, this leads out to the login
    // screen.
    server.kick(player);
    ASSERT_TRUE(reads(i18n("tip_kickedoff")));
    EXPECT_EQ(sceneName(), "LoginScene");
    EXPECT_TRUE(waitUntil([this] { return text("lab_server_name") == "Oasis"; })) << "where he played last";
}

TEST_F(GameWalk, OffersEachAccountTheServerOnWhichItPlayedLast)
{
    constexpr int Caravan = 3;
    // Saved before the game runs, so that the server knows it when the second account is chosen.
    server.world.transaction(
        [&] { server.world.rolesOf("player2")[0]->state<saved::Entrance>().set_server(Caravan); });
    standIn().accounts = {"player1", "player2"};
    ZalApp().run();
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(1.5);
    EXPECT_EQ(text("lab_server_name"), "Falcon");
    tap("img_server_bg_1");
    tapText("Citadel");
    // Chosen by hand for the first account. It must not stay when the account changes: the other
    // one gets the Caravan it was given above.
    EXPECT_EQ(text("lab_server_name"), "Citadel");
    tap("btn_changeAccount");
    tap("alert_2");
    EXPECT_TRUE(waitUntil([this] { return text("lab_server_name") == "Caravan"; }));
}

TEST_F(GameWalk, BeginsAnewFromInsideTheGame)
{
    Launcher.installedPath = std::string(ASSETS) + "/";
    settings().set("update", "off");
    // Set before the game starts, because restartGame() goes back to the launcher, and this is
    // what leads on from there to the login screen.
    afterLauncher([] { ZalApp().run(); });
    startAs("anna");
    enterGame();

    restartGame();
    EXPECT_EQ(sceneName(), "LauncherScene");
    EXPECT_FALSE(app().onForeground) << "no game to resume";
    ASSERT_TRUE(waitUntil([&] { return sceneName() == "LoginScene"; }));
    // Gives a late event of the old line the time to disturb the new login, if it could.
    advance(3); // the old line is gone by now, and nobody cares
    enterGame();
    advance(1);
    EXPECT_EQ(sceneName(), "MainScene");
}

TEST_F(GameWalk, ResumesWhenTheLineDiedInTheBackground)
{
    startAs("anna");
    enterGame();
    const std::int64_t player = global().playerid;

    app().onBackground();
    server.dropLines();
    // Lets the server deal with the dropped lines while the game stands still, so the game can
    // learn of the loss only after it has come back to the foreground.
    server.serve(); // no frame of the game passes meanwhile
    app().onForeground();
    // This scene has to be seen first. MainScene is still there right after the return, and
    // waiting for it alone would prove nothing.
    ASSERT_TRUE(waitUntil([&] { return sceneName() == "EnterForegroundScene"; }));
    ASSERT_TRUE(waitUntil([&] { return sceneName() == "MainScene"; })) << "by itself";
    EXPECT_EQ(global().playerid, player);
    EXPECT_TRUE(global().btnStatus) << "and buttons react again";

    app().onBackground();
    app().onForeground();
    // Nothing is awaited here: the second only gives an unwanted change of scene the time to
    // happen.
    waitUntil([] { return false; }, 1);
    EXPECT_EQ(sceneName(), "MainScene") << "a line that stands needs nothing";
}

// Goods, boosts and neighbours, as the server keeps them.
TEST_F(GameWalk, UsesGoodsAndMeetsNeighbours)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    anna.change({{Food100K, 1}, {Gold100, 2}, {VipExp800, 1}});
    // The goods are given on the server, and the phone can use them only when its own bag has
    // heard of them.
    ASSERT_TRUE(waitUntil([] { return bagMgr().GetCountByOID(Food100K) == 1; }));
    ASSERT_TRUE(text("lab_food").starts_with("160")); // and what the farms have brought meanwhile
    bagMgr().UseGood(Food100K);
    // 100 thousand more than the 160 above. Only the first digits are compared, because the farms
    // go on adding to the rest.
    EXPECT_TRUE(waitUntil([&] { return text("lab_food").starts_with("260"); }));
    EXPECT_EQ(bagMgr().GetCountByOID(Food100K), 0);
    bagMgr().UseGood(Gold100, 2);
    EXPECT_TRUE(waitUntil([&] { return text("lab_gold") == "20,200"; }));
    bagMgr().UseGood(VipExp800);
    EXPECT_TRUE(waitUntil([] { return playerMgr().GetGoodsCount(VIP_EXP) == 920; })) << "120 and 800 more";
    EXPECT_EQ(text("lab_vip"), "VIP 2");

    EXPECT_DOUBLE_EQ(buffMgr().GetAdditionPercentage(PropertyAdditionID::FoodProduction), 0.27)
        << "a boost, and the farms' ploughs";
    bagMgr().UseGood(Peace2H);
    EXPECT_TRUE(waitUntil([] { return buffMgr().GetBuff(PropertyAdditionID::WarFreeBuff); }));

    const std::int64_t ben = server.world.rolesOf("ben")[0]->id;
    // The neighbour's data arrives some time after entering. ASSERT keeps the next line from
    // reading through a null pointer.
    ASSERT_TRUE(waitUntil([&] { return otherMgr().GetPlayerData(ben); }));
    EXPECT_EQ(otherMgr().GetPlayerData(ben)->playerName, "ben");
    EXPECT_TRUE(otherMgr().getCityPoint(ben));
    commentMgr().AddBlackList(ben);
    // The list changes only after a while, so it is awaited and not read at once.
    EXPECT_TRUE(waitUntil([&] { return commentMgr().CheckInBlackList(ben); }));
}
