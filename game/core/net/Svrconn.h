#pragma once
#include "engine/base/Listeners.h"
#include "engine/base/StateMachine.h"
#include "engine/net/Socket.h"
#include "proto/CommandMessage.h"
#include <map>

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
    };
    void await(int module, int reply, Question);
    void lose(Question);

    enum Event {
        SERVER_CONNECTED,
        SERVER_BLOCKED, // all tries failed, or a closed line is down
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
    void endWaits();

    struct Registration {
        std::shared_ptr<bool> wanted;
        Handler handler;
    };

    Socket socket;
    std::string host;
    int port = 0; // 0: no connection is wanted
    SocketState lastSeen = SOCKETUNDEFINED;
    StateMachine<State, Change> machine{"svrconn", idle};
    std::map<std::pair<int, int>, std::shared_ptr<Registration>> handlers;
    std::multimap<std::pair<int, int>, Question> questions; // those of one answer in their order
    std::vector<Question> lostQuestions;
    Listeners<Event> listeners;
    Subscription everyFrame;
};

Svrconn &svrconn();
