/*
 * Checks how the list of game servers is fetched over HTTP, ordered and searched for a default,
 * first against a scripted web server and then against the local server's own web side. The
 * fixture points the launcher at such a server and counts the success and failure events; a test
 * learns from these counts that a request has ended.
 */
#include "game/model/login/ServerMgr.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "game/core/Launcher.h"
#include "game/core/gViewEvent.h"
#include "localserver/Entrance.pb.h"
#include "localserver/LocalServer.h"
#include "localserver/web/WebSide.h"
#include "phone/waitUntil.h"
#include "support/TestWebServer.h"
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace
{
class ServerList : public testing::Test
{
protected:
    ServerList()
    {
        files().setSearchFolders({ASSETS});
        useWeb(web.url(""));
        good = gViewEvent().on(event_request_serverlist_success, [this] { ++arrived; });
        bad = gViewEvent().on(event_request_serverlist_Failed, [this] { ++failed; });
    }
    void useWeb(const std::string &url)
    {
        // The setting takes the address without its scheme, so everything through "//" is cut. It
        // has to be written before Launcher.init() runs.
        settings().set("user_center_host", url.substr(url.find("//") + 2));
        Launcher.init();
    }
    std::vector<int> ids(const std::string &json, const std::string &account = "anna")
    {
        web.answer("/ServerList", {.body = json});
        // One test fetches several times, so the count is taken anew; otherwise an earlier arrival
        // would end the wait.
        const int before = arrived;
        serverMgr().ReqServerList(account);
        EXPECT_TRUE(waitUntil([&] { return arrived > before; }));
        std::vector<int> ids;
        for (const ServerInfo &server : serverMgr().GetServerList())
            ids.push_back(server.ID);
        return ids;
    }

    TestWebServer web;
    int arrived = 0, failed = 0;
    Subscription good, bad;
};
}

TEST_F(ServerList, OffersNewServersFirstAndTheLastOneByDefault)
{
    // The order follows the status, not the ID: 6 comes first, then 1, 5 and 3.
    EXPECT_EQ(ids(R"([{"ID":1,"Status":5},{"ID":2,"Status":6},{"ID":3,"Status":1},{"ID":4,"Status":3}])"),
              (std::vector{2, 3, 1, 4}));
    EXPECT_EQ(serverMgr().GetDefaultServer()->ID, 2);
    EXPECT_EQ(ids(R"([{"ID":7,"DN":"seven","Status":7,"LoginHistory":2},{"ID":1,"Status":5}, "?"])"),
              std::vector{1})
        << "an unknown status isn't listed";
    EXPECT_EQ(serverMgr().GetDefaultServer()->ID, 7) << "but the account played there";
    serverMgr().SetCurrentServerID(7);
    serverMgr().WriteDefaultServer();
    EXPECT_EQ(global().DN, "seven") << "purchases are confirmed there";
    // Server 7 is missing from this answer, so a default of 7 can come only from what was kept for
    // the account.
    const char *unmarked = R"([{"ID":1,"Status":5}])";
    EXPECT_EQ(ids(unmarked), std::vector{1});
    EXPECT_EQ(serverMgr().GetDefaultServer()->ID, 7) << "it is remembered";
    EXPECT_EQ(ids(unmarked, "bob"), std::vector{1});
    EXPECT_EQ(serverMgr().GetDefaultServer()->ID, 1) << "another account hasn't played there";
}

TEST_F(ServerList, GivesUpAfterSixTries)
{
    web.answer("/ServerList", {.body = "<html>no list</html>"});
    serverMgr().ReqServerList();
    ASSERT_TRUE(waitUntil([&] { return failed == 1; }));
    EXPECT_EQ(web.requests().size(), 6u);
    EXPECT_EQ(arrived, 0) << "an answer that is no list is no empty list";
}

TEST_F(ServerList, ComesFromTheLocalServersWebSide)
{
    LocalServer server;
    WebSide side(server);
    // Declared after the two it uses, so it is destroyed before them and can't call into a side
    // that is gone.
    HttpServer http([&](const auto &request) { return side.answer(request).value(); });
    useWeb(http.address());
    const auto ask = [&] {
        const int before = arrived;
        // The space and the ampersand must survive the request, as the role is looked up below
        // under exactly this name.
        serverMgr().ReqServerList("anna & co");
        EXPECT_TRUE(waitUntil([&] { return arrived > before; }));
        return serverMgr().GetDefaultServer()->ID;
    };
    EXPECT_EQ(ask(), 2) << "the recommended one";
    EXPECT_EQ(serverMgr().GetServerInfoByID(1)->Port, server.port());
    server.world.transaction(
        [&] { server.world.rolesOf("anna & co")[0]->state<saved::Entrance>().set_server(3); });
    EXPECT_EQ(ask(), 3) << "where the account played last";
}
