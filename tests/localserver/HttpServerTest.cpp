/*
 * Starts real servers on this machine and speaks to them through sockets or an HTTP client. The
 * handlers answer with a default Response, which arrives as status 200, so a refusal comes from
 * the server itself. Checked are which callers are let through, what happens when a port is taken,
 * and how the server bears slow or broken requests.
 */
#include "localserver/web/HttpServer.h"
#include "engine/net/FrameServer.h"
#include <algorithm>
#include <chrono>
#include <gtest/gtest.h>
#include <httplib.h>
#include <poll.h>
#include <string>
#include <thread>
#include <vector>

TEST(HttpServer, ObeysNoPageOfAnotherSite)
{
    const HttpServer server([](const HttpServer::Request &) { return HttpServer::Response(); });
    const std::string port = std::to_string(server.port());
    // Browsers set Sec-Fetch-Site themselves and let no page change it. A foreign host name can
    // still lead to this machine, and the browser then says same-origin, so Host has to fit as
    // well.
    const struct {
        httplib::Headers headers;
        int status;
    } cases[] = {
        {{}, 200}, // the game itself
        {{{"Sec-Fetch-Site", "none"}}, 200},
        {{{"Sec-Fetch-Site", "same-origin"}, {"Host", "localhost:" + port}}, 200},
        {{{"Sec-Fetch-Site", "same-site"}}, 403},
        {{{"Sec-Fetch-Site", "cross-site"}}, 403},
        {{{"Sec-Fetch-Site", "same-origin"}, {"Host", "kingdom.evil.test:" + port}}, 403},
    };
    httplib::Client client(server.address());
    for (const auto &[headers, status] : cases)
        EXPECT_EQ(client.Get("/trouble?skip=2592000", headers)->status, status);
}

// Two games may begin in the same moment.
TEST(HttpServer, TakesAnotherPortWhereItsOwnIsTakenAsTheGamesServerDoes)
{
    const auto answer = [](const HttpServer::Request &) { return HttpServer::Response(); };
    // They are built in this order, so the second one asks for a port that is already in use.
    const HttpServer first(answer), second(answer, first.port());
    EXPECT_NE(second.port(), first.port());
    EXPECT_TRUE(httplib::Client(second.address()).Get("/"));

    const FrameServer game, another(game.port());
    EXPECT_NE(another.port(), game.port());
}

TEST(HttpServer, AnswersHoweverManyLinesTakeTheirTime)
{
    const HttpServer server([](const HttpServer::Request &) { return HttpServer::Response(); });
    const sockaddr_in here{.sin_family = AF_INET,
                           .sin_port = htons(std::uint16_t(server.port())),
                           .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const std::string beginning = "GET / HTTP/1.1\r\nHost: ";
    // Zero marks a line not yet opened; the loop below skips those.
    std::vector<int> slow(210);
    for (int &line : slow) {
        line = socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(connect(line, reinterpret_cast<const sockaddr *>(&here), sizeof here), 0);
        EXPECT_EQ(send(line, beginning.data(), beginning.size(), 0), ssize_t(beginning.size()));
        std::this_thread::sleep_for(std::chrono::milliseconds(5)); // more at once wouldn't be let in
        // Each round adds one letter to the unfinished Host header of the lines opened so far, so
        // their requests go on but never end.
        for (const int open : slow)
            if (open)
                send(open, "x", 1, MSG_NOSIGNAL); // one that falls silent is given up
    }
    httplib::Client client(server.address());
    EXPECT_TRUE(client.Get("/ServerList"));
    // From here on nothing more is sent. An answer or a closed line both count as readable, so one
    // of them must come within two seconds.
    pollfd latest{slow.back(), POLLIN, 0};
    EXPECT_EQ(poll(&latest, 1, 2000), 1) << "it keeps its thread though there are so many";
    std::ranges::for_each(slow, close);
}

TEST(HttpServer, ObeysNoRequestThatBreaksOff)
{
    // Stands outside the block, so that it outlives the server whose handler writes to it, and is
    // read only once the server is gone.
    std::vector<std::string> obeyed;
    {
        const HttpServer server([&](const HttpServer::Request &request) {
            obeyed.push_back(request.path);
            return HttpServer::Response();
        });
        httplib::Client client(server.address());
        // Promises 1000 bytes and sends 6. The second call finds sent at 6 and returns false,
        // which breaks the request off.
        const auto breakOff = [](std::size_t sent, std::size_t, httplib::DataSink &sink) {
            return sent == 0 && sink.write("gold=1", 6);
        };
        EXPECT_FALSE(client.Post("/half", 1000, breakOff, "application/x-www-form-urlencoded"));
        EXPECT_TRUE(client.Post("/whole", "gold=1", "application/x-www-form-urlencoded"));
    }
    EXPECT_EQ(obeyed, std::vector<std::string>{"/whole"});
}
