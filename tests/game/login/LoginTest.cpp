/*
 * Runs the client's whole login against a LocalServer in the same process and records in one list,
 * seen, what would come up on the screen. The fixture replaces the hooks that open scenes, role
 * choice and messages with ones that append to that list and keep the callbacks, so a test can
 * answer with choose() or sure(). logIn() starts a login, server.trouble decides how the server
 * misbehaves, and dropLines() cuts the connection. Since sees() looks at the newest entry only, a
 * test has to make sure that an equal, older entry is not still at the end.
 */
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/DataLoadMgr.h"
#include "game/model/login/Entrance.h"
#include "game/model/login/GameTop.h"
#include "game/model/login/PlayerRecord.h"
#include "localserver/LocalServer.h"
#include "phone/waitUntil.h"
#include <functional>
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace
{
// The client's login against the real server, over a real socket. What the player would see is written down.
class LoginWalk : public testing::Test
{
protected:
    LoginWalk()
    {
        files().setSearchFolders({ASSETS});
        i18n.load();
        starts = dataLoadMgr().addEventListener([this](DataLoadMgr::Event event) {
            if (event != DataLoadMgr::GAMEDATAREADY)
                return;
            playing = global().playerid;
            // No real scene follows here, so the status is set by hand. It makes a later loss of
            // the line count as one during play.
            global().gameStatus = gameStatusEnum::Home;
            seen.push_back("game");
        });
        entrance().showLoginScene = [this] { seen.push_back("login"); };
        entrance().showResumeScene = [this] { seen.push_back("welcome back"); };
        entrance().chooseRole = [this](const LoginReply &reply, int, auto chosen) {
            seen.push_back("roles");
            roles = reply.roles;
            choose = chosen;
        };
        screens().showMessage = [this](const MessageBox &box) {
            seen.push_back(box.content);
            // Each message replaces the callback of the one before, so sure() answers the latest
            // and may be called only after a message was seen.
            sure = box.callback;
        };
    }

    void logIn(const std::string &account = "anna")
    {
        gametop().SetServerPort("127.0.0.1", server.port(), World::Kingdom);
        gametop().SetUserAccount(account, "");
        gametop().StartGame();
    }
    // True once that is the newest thing that the player sees.
    bool sees(const std::string &what)
    {
        return waitUntil([&] { return !seen.empty() && seen.back() == what; });
    }

    LocalServer server;
    std::vector<std::string> seen;
    std::vector<LoginRole> roles;
    std::function<void(const LoginRole &)> choose;
    std::function<void()> sure;
    std::int64_t playing = 0;
    // Declared last and therefore destroyed first, before the members that its handler writes to.
    Subscription starts;
};
}

TEST_F(LoginWalk, EntersTheGameAndComesBackUnseen)
{
    logIn();
    ASSERT_TRUE(sees("game"));
    EXPECT_EQ(playing, server.world.rolesOf("anna")[0]->id);
    int looks = 0;
    entrance().lookForNewData = [&] { ++looks; };

    server.dropLines();
    // The loss is awaited before the return; otherwise the old connection would pass for the new
    // one.
    ASSERT_TRUE(waitUntil([&] { return !server.world.find(playing)->toPhone; }));
    ASSERT_TRUE(waitUntil([&] { return bool(server.world.find(playing)->toPhone); })) << "logged in again";
    EXPECT_EQ(seen, std::vector<std::string>{"game"}) << "the player noticed nothing";
    EXPECT_EQ(looks, 1) << "the server may have begun anew, with other prices";
}

TEST_F(LoginWalk, ComesBackUnseenThoughTheLineFallsAgainMeanwhile)
{
    logIn();
    ASSERT_TRUE(sees("game"));
    int logins = 0;
    svrconn().overhear = [&](const CommandMessage &message) { logins += message.Cmd() == CMD_GAME_LOGIN; };
    // Silence keeps the first new login unanswered, so that the second drop falls in the middle of
    // it.
    server.trouble.silent = true;
    server.dropLines();
    ASSERT_TRUE(waitUntil([&] { return logins == 1; }));
    server.dropLines();
    server.trouble.silent = false;
    EXPECT_TRUE(waitUntil([&] { return bool(server.world.find(playing)->toPhone); }));
    EXPECT_EQ(seen, std::vector<std::string>{"game"}) << "the player noticed nothing";
}

TEST_F(LoginWalk, SaysOnlyWhyItMayNotComeBack)
{
    logIn();
    ASSERT_TRUE(sees("game"));
    server.trouble.loginError = 3;
    server.dropLines();
    const std::string full = i18n("tip_server_limit");
    ASSERT_TRUE(sees(full));
    const double read = scheduler().now();
    // Forty seconds on the scheduler's clock give the client time to try again or report a lost
    // line. Either message would push the reason from the end of the list.
    waitUntil([&] { return scheduler().now() > read + 40; }, 100);
    EXPECT_EQ(seen.back(), full);
}

TEST_F(LoginWalk, GivesUpAServerThatHangsUpOnEachLogin)
{
    logIn();
    ASSERT_TRUE(sees("game"));
    int logins = 0;
    svrconn().overhear = [&](const CommandMessage &message) { logins += message.Cmd() == CMD_GAME_LOGIN; };
    server.trouble.hangsUp = true;
    server.dropLines();
    EXPECT_TRUE(sees(i18n("tip_disconnect")));
    // The client has to try more than three times before it gives up, yet few enough times to show
    // that it pauses in between.
    EXPECT_GT(logins, 3);
    EXPECT_LT(logins, 20) << "a moment's pause before each";
}

TEST_F(LoginWalk, GivesUpAServerThatFallsJustAfterEachLogin)
{
    const Player &anna = *server.world.rolesOf("anna")[0];
    // Here the logins themselves succeed, but the line is cut at most 0.2 seconds later. If each
    // success wiped out the earlier failures, the client would go on like this without end.
    const Subscription falls = scheduler().every(0.2, [&] {
        if (anna.toPhone)
            server.dropLines();
    });
    logIn();
    ASSERT_TRUE(sees(i18n("tip_disconnect")));
}

TEST_F(LoginWalk, HoldsOrdersBackWhileItLogsInAgain)
{
    logIn();
    ASSERT_TRUE(sees("game"));
    // With the server silent the new login stays open, and the order below falls into that gap.
    server.trouble.silent = true;
    bool asksAgain = false, ordered = false;
    svrconn().overhear = [&](const CommandMessage &message) {
        asksAgain |= message.Cmd() == CMD_GAME_LOGIN;
        ordered |= message.Cmd() == CMD_SHOP_MODULE;
    };
    server.dropLines();
    ASSERT_TRUE(waitUntil([&] { return asksAgain; }));
    screens().showTip = [this](const std::string &tip) { seen.push_back(tip); };
    send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
    // Taken straight after send(), so that it is the wish belonging to this order; the end of the
    // test checks that it does not stay under way.
    const auto wish = Wish::now();
    EXPECT_TRUE(sees(i18n("tip_order_is_held_back")));
    EXPECT_FALSE(ordered);

    // Without this the tip about the order would still be in the list that has to be empty below.
    seen.clear();
    fetch(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST);
    // The condition never holds, so this just lets the client run for 0.8 seconds.
    waitUntil([] { return false; }, 0.8);
    EXPECT_EQ(seen, std::vector<std::string>()) << "he may never miss what comes by itself";
    EXPECT_TRUE(sees(i18n("tip_line_is_down")));
    EXPECT_TRUE(waitUntil([&] { return !wish->isUnderWay(); }));
}

TEST_F(LoginWalk, SaysWhatIsWrong)
{
    struct Case {
        const char *name;
        LocalServer::Trouble trouble;
        const char *message;
    };
    for (const Case &c : {Case{"full", {.loginError = 3}, "tip_server_limit"},
                          Case{"maintenance", {.maintenance = true}, "tip_LoginError_4"},
                          Case{"silent", {.silent = true}, "tip_error_login_server_fail"},
                          Case{"hangs up", {.hangsUp = true}, "tip_error_login_server_fail"}}) {
        SCOPED_TRACE(c.name);
        // The whole struct is replaced, so no trouble is carried over from the case before.
        server.trouble = c.trouble;
        logIn();
        ASSERT_TRUE(sees(i18n(c.message)));
        // Confirming leads to "login", which then stands at the end of the list. That matters for
        // the last two cases, which share a message: the second has to bring up its own.
        sure();
        ASSERT_TRUE(sees("login"));
        waitUntil([] { return false; }, 1); // the closed line reports itself: nothing more is said
        EXPECT_EQ(seen.back(), "login");
    }
    server.trouble = {.refusesRole = true};
    // The list ends with "login" from the last case, which would satisfy the check before anything
    // had happened.
    seen.clear();
    logIn();
    EXPECT_TRUE(sees("login")) << "a refused role leads back without a word";

    server.trouble = {};
    logIn();
    EXPECT_TRUE(sees("game")) << "and then all is well again";
}

TEST_F(LoginWalk, LeadsBackWhenTheFirstDataDoesNotCome)
{
    logIn();
    // The connection is entered at the server once the login is through, so the silence that
    // follows strikes the first data and not the login.
    ASSERT_TRUE(waitUntil(
        [&] { return server.world.find(server.world.rolesOf("anna")[0]->id)->toPhone != nullptr; }));
    server.trouble.silent = true;
    // Replies already on their way may arrive in this second. Each would start the minute of
    // silence anew, so the jump of 61 seconds comes after them.
    waitUntil([] { return false; }, 1);
    scheduler().advance(61);
    EXPECT_TRUE(sees(i18n("tip_error_login_server_fail")));
}

TEST_F(LoginWalk, GivesWayToAnotherDevice)
{
    logIn();
    ASSERT_TRUE(sees("game"));
    server.kick(playing);
    ASSERT_TRUE(sees(i18n("tip_kickedoff")));
    EXPECT_EQ(seen[1], "login") << "the message stands over the login screen";
}

TEST_F(LoginWalk, AsksOnceWhichRolePlays)
{
    logIn("second");
    ASSERT_TRUE(sees("roles"));
    ASSERT_EQ(roles.size(), 2u);
    choose(roles[1]);
    ASSERT_TRUE(sees("game"));
    EXPECT_EQ(playing, roles[1].roleid);

    server.dropLines();
    // Nobody answers a second question about the role here, so the client has to return with the
    // role it already has.
    ASSERT_TRUE(waitUntil([&] { return !server.world.find(playing)->toPhone; }));
    ASSERT_TRUE(waitUntil([&] { return bool(server.world.find(playing)->toPhone); }))
        << "the same role again";

    gametop().ShutDown();
    ASSERT_TRUE(sees(i18n("tip_disconnect")));
    sure();
    ASSERT_TRUE(sees("login"));
    logIn("second");
    // Had the roles been offered again, the login would stop there, as nothing calls choose() this
    // time.
    ASSERT_TRUE(sees("game"));
    EXPECT_EQ(playing, roles[1].roleid) << "remembered";
}
