/*
 * Kills the game or the server at a chosen step of a purchase, starts anew, and checks that the
 * gold came once if he paid and not at all if he didn't. Both run as forked children that share
 * nothing but the files in one folder. A child stops itself at the fatal step, and the parent
 * waits for that before it kills the victim. Children copy the fixture's fields at the fork, so
 * the step and the port must be set before it.
 */
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include "game/core/Launcher.h"
#include "game/core/global.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/Receipts.h"
#include "game/model/shops/RechargeMgr.h"
#include "localserver/LocalServer.h"
#include "localserver/web/WebSide.h"
#include "phone/waitUntil.h"
#include <csignal>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
// The order matters: steps up to Paid are reached in the game, the later ones in the server, and
// the test compares with <= to know which process will halt.
enum Step { Never, InTheStore, Paid, Received, Stored };

// It ends with its holder, without a chance to put anything in order.
class Process
{
public:
    // The child leaves through _exit, so it runs no exit handlers inherited from the parent. Its
    // exit code is 0 if the work returned true.
    explicit Process(const std::function<bool()> &work) : id(fork())
    {
        if (id == 0)
            _exit(work() ? 0 : 1);
    }
    ~Process() { kill(); }

    bool halts() { return WIFSTOPPED(nextNews()); }
    // Zero means a normal end with code 0. A stop or a death by signal gives another status.
    bool succeeds() { return nextNews() == 0; }
    void goOn() const { signal(SIGCONT); }
    void kill()
    {
        signal(SIGKILL);
        // A stop that wasn't collected yet may be reported before the death, so it waits until the
        // child is really gone.
        while (id)
            nextNews();
    }

private:
    void signal(int number) const
    {
        // An id of 0 would send the signal to the test's own process group.
        if (id)
            ::kill(id, number);
    }
    int nextNews()
    {
        int status = 0;
        waitpid(id, &status, WUNTRACED);
        if (!WIFSTOPPED(status))
            id = 0;
        return status;
    }

    pid_t id;
};

// The game and the server are processes of their own, and halt at the step at which one of them is to die.
struct KilledPurchase : testing::Test {
    KilledPurchase()
    {
        files().setSearchFolders({ASSETS});
        settings().set("cipher_key", "local");
        std::filesystem::create_directories(folder);
        // A local, so the world is closed again before the first child is forked.
        World world(worldFile);
        world.transaction([&] { buyer = world.rolesOf("anna").front()->id; });
    }
    ~KilledPurchase() override { std::filesystem::remove_all(folder); }

    void reach(Step step)
    {
        if (step == fatal) {
            // Cleared first, so that the process doesn't halt a second time after it is told to go
            // on.
            fatal = Never;
            raise(SIGSTOP);
        }
    }

    // Each time on another port.
    void startServer()
    {
        int ready[2];
        ASSERT_EQ(pipe(ready), 0);
        // Replacing an old server kills it and waits for its end before the new one is forked.
        server.emplace([&] { return serve(ready[1]); });
        // With the parent's writing end closed, a server that dies early makes the read fail
        // instead of blocking it.
        close(ready[1]);
        ASSERT_EQ(read(ready[0], &port, sizeof port), ssize_t(sizeof port));
        close(ready[0]);
    }

    bool serve(int ready)
    {
        LocalServer kingdom(0, worldFile);
        WebSide webSide(kingdom);
        const HttpServer web([&](const HttpServer::Request &request) {
            reach(Received);
            const auto answer = webSide.answer(request);
            reach(Stored);
            return answer.value();
        });
        port = web.port();
        // Keeps serving until the process is killed. The false at the end means that running out
        // of time is no success.
        return write(ready, &port, sizeof port) > 0 && waitUntil([] { return false; }, 1000);
    }

    // Until no receipt is left on the phone.
    bool play(bool buys)
    {
        files().setWritableFolder(folder);
        preferences().reload();
        Launcher.payUrl = "http://%s/qelphp/verifyIAPReceipt.v2.php";
        global().DN = "127.0.0.1:" + std::to_string(port);
        playerMgr().SetPayerid(buyer);
        sdkmodule::listen();
        // Receipts left by a killed game go out here, which is how the second run makes good the
        // first.
        receipts().sendAll();
        if (buys) {
            rechargeMgr().Recharge("velmora.usd4.99", 123005);
            reach(InTheStore);
            standIn().press(1);
            reach(Paid);
        }
        return waitUntil([] { return preferences().text("PendingReceipts").empty(); }, 300);
    }

    std::int64_t gold() const { return World(worldFile).find(buyer)->count(GOLD); }

    const std::string folder = testing::TempDir() + "purchase" + std::to_string(getpid()) + "/";
    const std::string worldFile = folder + "world.sqlite";
    std::int64_t buyer = 0;
    int port = 0;
    Step fatal = Never;
    std::optional<Process> server;
};
}

TEST_F(KilledPurchase, IsCreditedOnceOrNotCharged)
{
    enum Victim { Game, Server };
    struct Case {
        const char *platform; // Android's store posts the receipt as well
        Step step;
        Victim victim;
    };
    std::int64_t owned = gold();
    for (const Case &c : {Case{"ios", InTheStore, Game},
                          {"ios", Paid, Game},
                          {"ios", Received, Game},
                          {"ios", Stored, Game},
                          {"ios", Paid, Server},
                          {"ios", Received, Server},
                          {"ios", Stored, Server},
                          {"android", Received, Game},
                          {"android", Stored, Server}}) {
        SCOPED_TRACE(testing::Message() << c.platform << ", step " << c.step << ", victim " << c.victim);
        settings().set("platform", c.platform);
        fatal = c.step;
        startServer();
        Process game([this] { return play(true); });
        ASSERT_TRUE((c.step <= Paid ? game : *server).halts());
        fatal = Never;
        if (c.victim == Server)
            startServer();
        // The game dies even if the server was the victim, as it knows only the port from its own
        // fork. A server halted at a step then goes on with the receipt it holds.
        game.kill();
        server->goOn();

        EXPECT_TRUE(Process([this] { return play(false); }).succeeds());
        server.reset();
        // Gold adds up over the cases. Only the one stopped in the store, before paying, adds
        // nothing.
        owned += c.step == InTheStore ? 0 : 1400;
        ASSERT_EQ(gold(), owned);
    }
}
