#include "game/core/net/Svrconn.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "proto/globalcmd.h"

Svrconn &svrconn()
{
    static Svrconn instance;
    return instance;
}

Svrconn::Svrconn()
{
    machine.rows({
        {dial, {idle, closed, failed}, tryfirstcnn},
        {established, {tryfirstcnn, trysecondcnn, trythirdcnn}, connected},
        {blocked, {tryfirstcnn}, trysecondcnn},
        {blocked, {trysecondcnn}, trythirdcnn},
        {blocked, {trythirdcnn, closed}, failed},
        {blocked, {connected}, tryfirstcnn},
        {shutdown, {connected, tryfirstcnn, trysecondcnn, trythirdcnn, failed, idle}, closed},
    });
    for (State attempt : {tryfirstcnn, trysecondcnn, trythirdcnn})
        machine.entering(attempt, [this] { tryToConnect(); });
    machine.entering(connected, [this] { listeners.tell(SERVER_CONNECTED); });
    machine.entering(failed, [this] {
        port = 0;
        listeners.tell(SERVER_BLOCKED);
    });
    machine.after(shutdown, [this] { socket.close(); });

    everyFrame = scheduler().everyFrame([this](double) {
        cmdupdate();
        checkNetCenterState();
        for (const Question &question : std::exchange(lostQuestions, {}))
            if (question.lost)
                guarded(question.lost);
    });
}

void Svrconn::connect(std::string newHost, int newPort)
{
    if (port != 0)
        logError("connect: the former connection was not closed");
    host = std::move(newHost);
    port = newPort;
    machine.fire(dial);
    screens().startLoading("connecting");
}

void Svrconn::close()
{
    port = 0;
    endWaits();
    if (machine.state() != closed)
        machine.fire(shutdown);
}

bool Svrconn::CheckLNState()
{
    socket.poll(); // it may have gone since the last frame
    // A new line is nobody's until the listeners have heard of it, and logged in.
    return machine.state() == connected && socket.getState() == SOCKETCONNECTED;
}

void Svrconn::tryToConnect()
{
    // Back from the background the game first shows its resume screen, which connects anew.
    if (global().gameStatus == gameStatusEnum::EnterForeground) {
        machine.fire(blocked);
        return;
    }
    socket.connectHost(host, port);
    lastSeen = SOCKETUNDEFINED;
}

void Svrconn::sendcmd(const CommandMessage &message)
{
    logLine("send " + commandName(message.Cmd(), message.Action()));
    if (overhear)
        overhear(message);
    if (!overhear || port != 0)
        socket.send(message.encode());
}

Subscription Svrconn::addcmdcallback(int module, int action, Handler handler)
{
    auto wanted = std::make_shared<bool>(true);
    handlers[{module, action}] = std::make_shared<Registration>(Registration{wanted, std::move(handler)});
    return Subscription(std::move(wanted));
}

void Svrconn::await(int module, int reply, Question question)
{
    questions.emplace(std::pair(module, reply), std::move(question));
}

void Svrconn::lose(Question question)
{
    lostQuestions.push_back(std::move(question));
}

bool Svrconn::dispatchcmd(CommandMessage &message)
{
    if (const auto oldest = questions.lower_bound({message.Cmd(), message.Action()});
        oldest != questions.end() && oldest->first == std::pair(message.Cmd(), message.Action()))
        if (const Handler answered = questions.extract(oldest).mapped().answered)
            return answered(message), true;
    const auto found = handlers.find({message.Cmd(), message.Action()});
    if (found == handlers.end() || !*found->second->wanted) {
        logLine(commandName(message.Cmd(), message.Action()) + " is ignored");
        return false;
    }
    const auto registration = found->second; // the handler may register another one in its place
    registration->handler(message);
    return true;
}

void Svrconn::cmdupdate()
{
    socket.poll();
    while (const auto frame = socket.next()) {
        if (auto message = CommandMessage::decode(*frame))
            dispatchcmd(*message);
        else
            logError("a frame of the game server is too short for a message");
    }
}

void Svrconn::checkNetCenterState()
{
    const SocketState now = socket.getState();
    if (now == lastSeen)
        return;
    lastSeen = now;
    if (now == SOCKETCONNECTED) {
        machine.fire(established);
    } else if (now != SOCKETUNDEFINED) {
        endWaits();
        machine.fire(blocked);
    }
}

// The line is gone, and with it every answer that was under way.
void Svrconn::endWaits()
{
    for (auto &[answer, question] : std::exchange(questions, {}))
        lose(std::move(question));
    screens().giveUpWaiting();
}
