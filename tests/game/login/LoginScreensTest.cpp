/*
 * Walks through the login screens as a player would, tapping nodes by name and checking what
 * shows, while the web side and the phone answer as each test has set them. open() brings up the
 * login screen, choose() passes over the list of servers and sends its event directly, and
 * makeTrouble() changes what the web side reports from then on. What depends on an answer has to
 * be waited for, whereas the outcome of a tap is often checked at once. Settings that steer the
 * start, such as the address of the user center, must be in place before startAs().
 */
#include "engine/draw/Pictures.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/StandIn.h"
#include "engine/tree/Stage.h"
#include "game/core/Launcher.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/login/GameTop.h"
#include "game/model/settings/TouchIDMgr.h"
#include "game/screens/login/SelectAccountWindow.h"
#include "game/screens/login/ServerCellView.h"
#include "game/screens/login/TouchIDBindCell.h"
#include "support/GameWalk.h"

namespace
{
class LoginScreen : public GameWalk
{
protected:
    // A failed ASSERT returns from open() alone; the calling test runs on.
    void open()
    {
        startAs("anna");
        ASSERT_TRUE(sees("btn_enter_game"));
        advance(1.5);
    }
    void choose(int server)
    {
        // The entry comes from the list that serverMgr() holds, so that list must have arrived:
        // call open() first.
        gViewEvent().dispatch(event_select_server, ServerChoice{*serverMgr().GetServerInfoByID(server)});
    }
    void makeTrouble(const char *what, const char *value)
    {
        // Calls the web side directly instead of sending a request, so the change is made when
        // this returns.
        webSide.answer({.path = "/trouble", .query = {{what, value}}});
    }
    static constexpr int Oasis = 1, Mirage = 5; // the last one is under maintenance
};
}

TEST_F(LoginScreen, ShowsWhyAServerIsClosedAndOpensWithIt)
{
    open();
    choose(Mirage);
    ASSERT_TRUE(waitUntil([&] { return shows("lab_time") && text("lab_time") == "08:00~10:00"; }));
    EXPECT_FALSE(shows("btn_enter_game"));

    tap("btn_return");
    EXPECT_TRUE(shows("btn_enter_game"));
    EXPECT_FALSE(enabled("btn_enter_game")) << "until another server is chosen";
    choose(Oasis);
    EXPECT_TRUE(enabled("btn_enter_game"));

    makeTrouble("maintenance", "1");
    serverMgr().ReqServerList();
    ASSERT_TRUE(sees("btn_refresh")) << "the list says that the chosen server has closed";
    // The trouble must end before the tap, or the new list would report the server closed once
    // more.
    makeTrouble("maintenance", "0");
    tap("btn_refresh");
    ASSERT_TRUE(waitUntil([&] { return !shows("btn_refresh"); }));
    EXPECT_TRUE(enabled("btn_enter_game"));
}

TEST_F(LoginScreen, OffersToLookForTheServersAgain)
{
    // Nothing is expected to listen on port 1, so the first request for the list fails.
    Launcher.UserCenterIP = "127.0.0.1:1";
    startAs("anna");
    ASSERT_TRUE(reads(i18n("reqserverlist_error")));
    Launcher.UserCenterIP = web.address().substr(7);
    tapText(i18n("reqserverlist_reset"));
    EXPECT_TRUE(sees("btn_enter_game"));
    EXPECT_FALSE(shows("btn_close"));
}

TEST_F(LoginScreen, PutsTheRoleThatPlayedLastOnTop)
{
    const LoginReply reply{.roles = {{11, 0, 1, "North"}, {12, 0, 2, "South"}, {13, 0, 3, "West"}}};
    std::int64_t chosen = 0;
    // The 2 matches the third value of South, which moves to the top; North and West keep their
    // order behind it.
    SelectAccountWindow::open(reply, 2, [&](const LoginRole &role) { chosen = role.roleid; });
    EXPECT_EQ(text("Panel_ShowList"), "South (12) " + i18n("recently_login") + " North (11) " +
                                          i18n("recently_login") + " West (13) " + i18n("recently_login"));
    tapText("North (11)");
    EXPECT_EQ(chosen, 11);
    EXPECT_FALSE(shows("Panel_ShowList"));
}

TEST_F(LoginScreen, AsksBeforeTheBackKeyEndsTheGame)
{
    bool left = false;
    // Leaving is only noted down, so that the test can go on and look at the flag.
    standIn().leave = [&] { left = true; };
    open();
    tap("img_server_bg_1");
    ASSERT_FALSE(shows("btn_enter_game"));
    back(); // from the list of servers
    EXPECT_TRUE(shows("btn_enter_game"));
    EXPECT_FALSE(reads(i18n("isExit")));
    back();
    EXPECT_TRUE(reads(i18n("isExit")));
    // alert_2 is the answer that stays and alert_1 the one that leaves. After a refusal the back
    // key has to ask afresh.
    tap("alert_2");
    EXPECT_FALSE(left);
    back();
    advance(0.1);
    tap("alert_1");
    EXPECT_TRUE(left);
}

TEST_F(LoginScreen, LetsDevelopersTypeAnAccount)
{
    settings().set("developer_login", "on");
    open();
    tap("btn_enter_game");
    tap("TextField_Openid");
    stage().keyboard().type("two words");
    tap("Bt_enter");
    ASSERT_TRUE(standIn().alert) << "no account has blanks";
    EXPECT_EQ(preferences().text("MAcOpenid"), "");
    tap("alert_1");
    tap("TextField_Openid");
    // The refused text is still in the field: six erasures cut "two words" down to "two", and the
    // next letter makes it "twos".
    for (int i = 0; i < 6; ++i)
        stage().keyboard().erase();
    stage().keyboard().type("s");
    tap("Bt_enter");
    EXPECT_TRUE(waitUntil([] { return global().gameStatus == gameStatusEnum::Home; }));
    EXPECT_EQ(global().openid, "twos");
}

// On the way back into the game the fingerprint comes first, where the player wants it.
TEST_F(LoginScreen, LogsInAgainOnlyWithTheRightFinger)
{
    settings().set("fingerprint", "success");
    settings().set("platform", "ios");
    startAs("anna");
    enterGame();
    touchIDMgr().SetTouchIDType(TouchIDState::Yes);
    const auto loseLineAway = [this] {
        // The status must be set before the lines drop, since it decides how the loss is met. With
        // Home, as in LoginTest.cpp, the new login goes unseen.
        global().gameStatus = gameStatusEnum::EnterForeground;
        server.dropLines();
    };
    loseLineAway();
    // The scene in between is awaited first, because MainScene alone could be satisfied by the
    // scene that stood there before the line fell.
    ASSERT_TRUE(waitUntil([this] { return sceneName() == "EnterForegroundScene"; }));
    ASSERT_TRUE(waitUntil([this] { return sceneName() == "MainScene"; }));

    settings().set("fingerprint", "cancel");
    loseLineAway();
    EXPECT_TRUE(waitUntil([this] { return sceneName() == "LoginScene"; }));
}

TEST_F(LoginScreen, TurnsTheFingerprintOnAndOffForTheRightFingerOnly)
{
    startAs("anna");
    enterGame(); // on the login screen, the right finger would log in
    auto row = make<TouchIDBindCell>();
    stage().scene()->addChild(row, 1000);
    // The cases build on each other and their order matters: only success flips the switch, so
    // cancel leaves it off, and failure leaves it on.
    for (const auto &[answer, picture] :
         {std::pair{"cancel", "turn_off.png"}, std::pair{"success", "turn_on.png"},
          std::pair{"failure", "turn_on.png"}, std::pair{"success", "turn_off.png"}}) {
        settings().set("fingerprint", answer);
        tap("btn_bind");
        EXPECT_EQ(node<Button>("btn_bind").picture()->name, picture) << answer;
    }
}

TEST_F(LoginScreen, OpensOneListOfServersForTwoFingers)
{
    startAs("anna");
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(1.5);
    // Both places are read before the first touch, as an opening list may take the buttons away.
    const Vec2 places[] = {node("img_server_bg_1").worldBox().center(),
                           node("img_server_bg_2").worldBox().center()};
    // Both fingers are down before either lifts: Began 0, Began 1, Ended 0, Ended 1.
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
        for (const int finger : {0, 1})
            stage().touch(phase, finger, places[finger]);
    ASSERT_TRUE(sees("panel_list"));
    // One tap closes one list; a second one beneath it would still show panel_list.
    tap("btn_return");
    EXPECT_FALSE(shows("panel_list"));
}

TEST_F(LoginScreen, TakesTheRolesAwayWhenTheLineIsLost)
{
    // This account has two roles, so entering leads to the choice of a role. open() would log in
    // as anna and does not fit here.
    startAs("second");
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(1.5);
    tap("btn_enter_game");
    ASSERT_TRUE(sees("Panel_ShowList"));
    gametop().ShutDown();
    ASSERT_TRUE(reads(i18n("tip_error_login_server_fail")));
    EXPECT_FALSE(shows("Panel_ShowList"));
}
