#include "game/core/net/Svrconn.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/answers.h"
#include "game/core/net/tellLineIsDown.h"
#include "game/core/screens.h"
#include "game/core/story.h"
#include "proto/globalcmd.h"

namespace
{
constexpr double Patience = 15; // seconds in which an answer is simply awaited

void tellOf(const char *what, const CommandMessage &message)
{
    const std::string name = commandName(message.Cmd(), message.Action());
    tellOnce(what, name.substr(name.find(' ') + 1)); // which tells its module, too
}
}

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
    machine.entering(connected, [this] {
        tell("the line stands");
        connectedSince = scheduler().now();
        listeners.tell(SERVER_CONNECTED);
    });
    machine.entering(failed, [this] {
        port = 0;
        listeners.tell(SERVER_BLOCKED);
    });
    machine.after(shutdown, [this] { socket.close(); });

    everyFrame = scheduler().everyFrame([this](double) {
        endMoment();
        Wish::beginNext();
        cmdupdate();
        checkNetCenterState();
        for (const Open &open : std::exchange(lost, {})) {
            if (open.question.lost)
                guarded(open.question.lost);
            for (const auto &wish : open.wishes)
                wish->end(false);
        }
        askAgain();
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
    loseAll();
    forgetMissed();
    if (machine.state() != closed)
        machine.fire(shutdown);
}

bool Svrconn::CheckLNState()
{
    // A new line is nobody's until the listeners have heard of it, and logged in.
    if (machine.state() != connected)
        return false;
    socket.poll(); // it may have gone since the last frame
    return socket.getState() == SOCKETCONNECTED;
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
    tellOf("send", message);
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

bool Svrconn::ask(const CommandMessage &message, int reply, Question question, Kind kind)
{
    const bool leaves = mayLeave(message);
    if (!leaves)
        kind == Kind::Order ? tellLineIsDown(true) : tellIfLineStaysDown();
    if (!reply) { // nobody will answer
        if (leaves)
            sendcmd(message);
        return leaves;
    }
    const auto wish = Wish::now();
    wish->add(kind == Kind::Order);
    Open open{message, reply, std::move(question), kind, scheduler().now(), {wish}};
    if (!leaves) {
        lose(std::move(open));
        return false;
    }
    const std::pair answer(message.Cmd(), reply);
    // A list is asked for at 0 s and never answered, though what was asked at 5 s is. At 20 s it is asked for
    // again, and the answer would go to the first question. So that one is given up.
    const auto isOver = [&](const auto &each) {
        return each.first == answer && each.second.kind == Kind::Fetch &&
               each.second.since <= open.since - Patience && each.second.since < answeredUpTo;
    };
    for (auto oldest = questions.lower_bound(answer); oldest != questions.end() && isOver(*oldest);)
        lose(std::move(questions.extract(oldest++).mapped()));
    if (Open *same = kind == Kind::Order ? givenBefore(message, *wish) : nullptr) {
        tellOf("under way already:", message);
        same->wishes.push_back(wish);
        return true;
    }
    questions.emplace(answer, std::move(open));
    sendcmd(message);
    return true;
}

// The request that this one only repeats, as a second tap does on a slow line. While no answer has come:
//   "Send", "Send"          one request: the second tap waits for the same answer.
//   "On", "Off", "On"       three: only what the latest tap has sent can be repeated.
//   "Buy", "Help", "Buy"    two: but nobody pays twice for the same, whatever he does between.
//   one tap sends two alike, and means both.
Svrconn::Open *Svrconn::givenBefore(const CommandMessage &order, const Wish &now)
{
    std::vector<Open *> given;
    for (auto &[answer, open] : questions)
        if (open.kind == Kind::Order && answer.first == order.Cmd() && open.wishes.front().get() != &now)
            given.push_back(&open);
    if (given.empty())
        return nullptr;
    const auto latest = std::ranges::max(given, {}, &Open::since)->wishes.front();
    const auto same = std::ranges::find_if(given, [&](const Open *open) {
        return (now.isPayment || open->wishes.front() == latest) && open->message.encode() == order.encode();
    });
    return same == given.end() ? nullptr : *same;
}

std::vector<CommandMessage> Svrconn::orders() const
{
    std::vector<CommandMessage> found;
    for (const auto &[answer, open] : questions)
        if (open.kind == Kind::Order && !isLogin(open.message.Cmd()))
            found.push_back(open.message);
    return found;
}

std::int64_t Svrconn::firstOrdered() const
{
    std::int64_t first = scheduler().unixTime();
    for (const auto &[answer, open] : questions)
        if (open.kind == Kind::Order && !isLogin(open.message.Cmd()))
            first = std::min(first, open.given);
    return first;
}

Svrconn::Handler Svrconn::askerOf(int module, int action) const
{
    const std::pair answer(module, action);
    const auto oldest = questions.lower_bound(answer);
    return oldest == questions.end() || oldest->first != answer ? nullptr : oldest->second.question.answered;
}

void Svrconn::lose(Open open)
{
    if (open.kind == Kind::Fetch && !open.question.isAskedAnew && port != 0) {
        const auto isSame = [now = open.message.encode()](const Open &other) {
            return other.message.encode() == now;
        };
        if (open.question.answered || std::ranges::none_of(missed, isSame))
            missed.push_back(open);
        open.question = {};
    }
    lost.push_back(std::move(open));
}

// The line is gone, and with it every answer that was under way.
void Svrconn::loseAll()
{
    if (!orders().empty()) {
        tellLineIsDown();
        listeners.tell(ORDER_LOST);
    }
    for (auto &[answer, open] : std::exchange(questions, {})) {
        tellOf("no answer to", open.message);
        lose(std::move(open));
    }
}

void Svrconn::forgetMissed()
{
    for (Open &fetch : std::exchange(missed, {}))
        lost.push_back(std::move(fetch));
}

void Svrconn::askAgain()
{
    if (!missed.empty() && CheckLNState() && isGateOpen())
        for (Open &open : std::exchange(missed, {}))
            ask(open.message, open.reply, std::move(open.question), Kind::Fetch);
}

bool Svrconn::dispatchcmd(CommandMessage &message)
{
    Wish::beginNext();
    const std::pair answer(message.Cmd(), message.Action());
    const auto oldest = questions.lower_bound(answer);
    if (oldest == questions.end() || oldest->first != answer) {
        tellOf("news", message);
        return hear(message, nullptr);
    }
    tellOf("answer", message);
    const Open open = questions.extract(oldest).mapped();
    lastAnswered = scheduler().now();
    answeredUpTo = std::max(answeredUpTo, open.since);
    isRefused = false;
    const bool isHeard = hear(message, open.question.answered);
    const bool isGranted = !isRefused;
    for (const auto &wish : open.wishes)
        wish->end(isGranted);
    return isHeard;
}

bool Svrconn::hear(CommandMessage &message, const Handler &answered)
{
    if (answered)
        return answered(message), true;
    const auto found = handlers.find({message.Cmd(), message.Action()});
    if (found == handlers.end() || !*found->second->wanted) {
        tellOf("nobody hears", message);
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
        lastHeard = scheduler().now();
        if (auto message = CommandMessage::decode(*frame))
            dispatchcmd(*message);
        else
            logError("a frame of the game server is too short for a message");
    }
}

void Svrconn::checkNetCenterState()
{
    // The timeouts of a line that has gone without a word to the phone, as in a tunnel:
    //   "Buy" at 0 s, and no answer           15 s, though news come.
    //   the same, but others until 10 s       25 s: the line is slow, and earlier questions come first.
    //   a list at 0 s, and nothing is heard   60 s: he only reads, and may sit it out.
    //   a list at 0 s, and news at 1 s        none: the server just doesn't know what he asks.
    const double time = scheduler().now();
    const auto waitsInVain = [&](const auto &each) {
        const Open &open = each.second;
        return open.kind == Kind::Order ? std::max(open.since, lastAnswered) + Patience <= time
                                        : open.since + 4 * Patience <= time && lastHeard <= open.since;
    };
    if (isGateOpen() && std::ranges::any_of(questions, waitsInVain))
        socket.abandon();
    const SocketState now = socket.getState();
    if (now == lastSeen)
        return;
    // A server that takes each line and hangs up is dialled once a second, not in every frame.
    const bool isTooSoon = machine.state() == connected && scheduler().now() < connectedSince + 1;
    if (isTooSoon)
        return;
    lastSeen = now;
    if (now == SOCKETCONNECTED) {
        machine.fire(established);
    } else if (now != SOCKETUNDEFINED) {
        if (machine.state() == connected)
            tell("the line has fallen");
        loseAll();
        machine.fire(blocked);
    }
}
