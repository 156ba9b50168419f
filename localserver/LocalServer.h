#pragma once
#include "engine/base/Subscription.h"
#include "engine/net/FrameServer.h"
#include "localserver/World.h"
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A small game server on this machine, for playing and for tests. It speaks with any number of players over
// real sockets, and refuses what a real server would. It does its work in the frames of the program that
// makes it, whether that is a test, the game itself or the program "localserver".
class LocalServer
{
public:
    // Port 0 takes any free one. Throws WorldFileError.
    explicit LocalServer(int port = 0, const std::string &worldFile = WorldFile::InMemory);

    int port() const { return lines.port(); }
    World world;

    // Trouble to play with.
    struct Trouble {
        int loginError = 0; // 3: no room for players, 4: the account is refused
        bool refusesRole = false;
        bool silent = false;  // carries out nothing, and says nothing
        bool hangsUp = false; // takes each line, and drops it at its first word
        double slow = 0;      // seconds until the phone hears what it says
        bool maintenance = false;
    };
    Trouble trouble;
    void dropLines();
    // Somebody else logged in as this player.
    void kick(std::int64_t player);

    // A switch of /trouble, such as "kick" and a player.
    void makeTrouble(const std::string &what, std::int64_t value);
    static bool knowsTrouble(const std::string &what); // also for other threads

    // For other threads, such as the web side: done at the next frame.
    void later(std::function<void()> order);
    // Does what there is to do, as in each frame.
    void serve();
    // Waits until there is something to do, at most so many milliseconds.
    void wait(int milliseconds) { lines.wait(milliseconds); }

private:
    void received(FrameServer::Client, std::string_view frame);
    void logIn(FrameServer::Client, CommandMessage &);
    void checkRole(FrameServer::Client, CommandMessage &);
    void refuse(FrameServer::Client, const std::string &why);
    void say(FrameServer::Client, const CommandMessage &);
    // Once he has heard what was said to him; he himself isn't heard any more.
    void hangUp(FrameServer::Client);
    void dropSilent();
    void deliver();

    FrameServer lines;
    struct Phone {
        double patience;          // until when it must have logged in
        bool hasNamed = false;    // its account
        Player *player = nullptr; // nobody until the role was checked
    };
    std::map<FrameServer::Client, Phone> phones;
    Subscription frame;
    std::mutex guard;
    std::vector<std::function<void()>> orders;

    struct Said {
        double arrives;
        FrameServer::Client client;
        std::optional<std::string> frame; // without one the line ends
    };
    std::deque<Said> underWay;
};
