#pragma once
#include "engine/base/Listeners.h"
#include "engine/base/StateMachine.h"
#include "engine/net/Socket.h"
#include "engine/time/Scheduler.h"
#include "game/core/Wish.h"
#include "proto/CommandMessage.h"
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

// The client's one connection to the game server. It tries three times to connect, and again when the line
// drops; every frame it hands each message that has arrived to the handler of its module and action.
class Svrconn
{
public:
    Svrconn();

    void connect(std::string host, int port);
    void close();
    // Whether the line stands right now.
    bool CheckLNState();

    void sendcmd(const CommandMessage &);
    // Hears all that is sent, also without a line: for tests.
    std::function<void(const CommandMessage &)> overhear;

    // One handler for each pair: the latest takes the place of earlier ones.
    using Handler = std::function<void(CommandMessage &)>;
    [[nodiscard]] Subscription addcmdcallback(int module, int action, Handler);
    // False when nobody hears it.
    bool dispatchcmd(CommandMessage &);

    // A question that is under way. One of the two is called, and only once: `lost` in a frame's turn, never
    // while somebody asks or closes the line.
    struct Question {
        Handler answered; // none: the handler above hears it
        std::function<void()> lost;
        bool isAskedAnew = false; // by who asked, when the line is back: a fetch is lost with it, too
    };
    // An order that is given again with the next tap isn't sent while its answer is under way: that tap waits
    // for the same answer. A fetch changes nothing on the server, so what the line has swallowed is fetched
    // once it is back.
    enum class Kind { Order, Fetch };
    // False while the line is down, and nothing has left.
    bool ask(const CommandMessage &, int reply, Question, Kind);
    // The orders whose answers are under way.
    std::vector<CommandMessage> orders() const;
    // When the first of them was given: a phone that sleeps learns only later that it is lost.
    std::int64_t firstOrdered() const;
    // Who has asked for the next answer of this kind, and hears it himself.
    Handler askerOf(int module, int action) const;
    // The fetches that the line has swallowed were another player's, or of before one was known.
    void forgetMissed();
    // The answer that is being heard grants nothing.
    void noteRefusal() { isRefused = true; }

    enum Event {
        SERVER_CONNECTED,
        SERVER_BLOCKED, // all tries failed, or a closed line is down
        ORDER_LOST,     // the line has swallowed its answer, but the server may have carried it out
    };
    [[nodiscard]] Subscription addEventListener(std::function<void(const Event &)> listener)
    {
        return listeners.add(std::move(listener));
    }

private:
    enum State { idle, tryfirstcnn, trysecondcnn, trythirdcnn, connected, closed, failed };
    enum Change { dial, established, blocked, shutdown };

    void tryToConnect();
    void cmdupdate();
    void checkNetCenterState();
    bool hear(CommandMessage &, const Handler &answered);
    void loseAll();
    void askAgain();

    struct Registration {
        std::shared_ptr<bool> wanted;
        Handler handler;
    };
    struct Open {
        CommandMessage message;
        int reply;
        Question question;
        Kind kind;
        double since;
        std::vector<std::shared_ptr<Wish>> wishes;
        std::int64_t given = scheduler().unixTime();
    };
    Open *givenBefore(const CommandMessage &, const Wish &now);
    void lose(Open);

    Socket socket;
    std::string host;
    int port = 0; // 0: no connection is wanted
    SocketState lastSeen = SOCKETUNDEFINED;
    double connectedSince = 0, lastHeard = 0, lastAnswered = 0;
    double answeredUpTo = 0; // when the latest question that has been answered was asked
    StateMachine<State, Change> machine{"svrconn", idle};
    std::map<std::pair<int, int>, std::shared_ptr<Registration>> handlers;
    std::multimap<std::pair<int, int>, Open> questions; // those of one answer in their order
    std::vector<Open> lost;
    Listeners<Event> listeners;
    Subscription everyFrame;
    std::vector<Open> missed; // fetches that wait for the line
    bool isRefused = false;
};

Svrconn &svrconn();
