/*
 * Runs the client's connection against a LineServer in the same process and checks what happens to
 * messages, questions and wishes when the line works, stalls, drops or stays away. Requests leave
 * through send, fetch and ask; answers come back over the line, or straight through dispatchcmd
 * where a test needs an exact order. The connection is shared by the whole program, so the fixture
 * closes it after each test. Most checks go through waitUntil, since the two ends don't act at
 * once; a condition that is never true just lets its time pass.
 */
#include "game/core/net/Svrconn.h"
#include "engine/net/listenHere.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/questions.h"
#include "game/core/screens.h"
#include "phone/waitUntil.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"
#include "support/LineServer.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace
{
struct TimesManager : CmdHandler {
    TimesManager()
    {
        // The parameter of the handler decides what it is given: a parsed protobuf message,
        // nothing at all, or the raw CommandMessage to read from by itself.
        on(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, &TimesManager::cancelled);
        on(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK, &TimesManager::helped);
        on(CMD_GAME_LOGIN, STC_ACTION_LOGIN_BACK, &TimesManager::raw);
    }
    void cancelled(const tutorial::TimeInfoPB &time)
    {
        heard.push_back("time " + std::to_string(time.timeid()));
    }
    void helped() { heard.push_back("help"); }
    void raw(CommandMessage &message) { heard.push_back("byte " + std::to_string(message.ReadByte())); }

    std::vector<std::string> heard;
};

// The destructor's body runs before the members go, so whatever close() reports still finds a
// living list. For the same reason happened stands before events: members are destroyed in reverse
// order, and the listener writes to that list.
class Connection : public testing::Test
{
protected:
    Connection()
    {
        events = svrconn().addEventListener([this](Svrconn::Event event) { happened.push_back(event); });
    }
    void connect(const char *host)
    {
        svrconn().connect(host, server.port());
        // Both ends have to agree: the client may think itself connected before the server has
        // taken the line, and a test that hangs up or sends from the server needs it there.
        ASSERT_TRUE(waitUntil([&] { return svrconn().CheckLNState() && server.connected(); }));
    }
    ~Connection() override { svrconn().close(); }

    std::vector<Svrconn::Event> happened;
    Subscription events;
    LineServer server;
};
}

TEST_F(Connection, HandsEachMessageToItsHandler)
{
    TimesManager manager;
    connect("127.0.0.1");

    tutorial::TimeInfoPB time;
    time.set_timeid(7);
    // Set before send, because the target travels with the message: the server reads 1001 from it
    // below.
    setTargetID(1001);
    send(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, time);
    ASSERT_TRUE(waitUntil([&] { return !server.received.empty(); }));
    EXPECT_EQ(server.received[0].TargetID(), 1001);
    EXPECT_EQ(server.received[0].Action(), CTS_TIME_CANCEL);
    EXPECT_EQ(server.received[0].ReadBinary(), time.SerializeAsString());

    // broken and empty are copied while good has no body yet, so they share its command and action
    // and nothing else.
    CommandMessage good(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK),
        byte(CMD_GAME_LOGIN, STC_ACTION_LOGIN_BACK), broken = good, empty = good;
    good.WriteBinary(time.SerializeAsString());
    byte.WriteByte(3);
    broken.WriteBinary("\x0a\xff no such message");
    // Messages that can't be parsed, have no body or have no handler stand between the good ones.
    // Three entries in the order of sending show that they are passed over without holding up what
    // follows.
    for (const CommandMessage &message : {good, byte, broken, empty, CommandMessage(1, 1),
                                          CommandMessage(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK)})
        server.send(message);
    ASSERT_TRUE(waitUntil([&] { return manager.heard.size() == 3; }));
    EXPECT_EQ(manager.heard, (std::vector<std::string>{"time 7", "byte 3", "help"}));
}

TEST_F(Connection, EveryQuestionEndsOnce)
{
    std::vector<std::string> ends;
    const auto askFor = [&](const std::string &name) {
        tutorial::SitePB site; // another each time: the same order would be sent but once
        site.set_remark(name);
        // The callbacks run after askFor has returned, so each takes its own copy of the name,
        // while ends belongs to the test and may be referred to.
        ask<tutorial::CollectSitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, site,
                                     {.granted = [&, name](auto &) { ends.push_back(name + " granted"); },
                                      .refused = [&, name](auto &) { ends.push_back(name + " refused"); },
                                      .lost = [&, name] { ends.push_back(name + " lost"); }});
    };
    const auto answer = [&](int err) {
        tutorial::CollectSitePB reply;
        reply.set_err(err);
        CommandMessage message(CMD_GAME_INIT, STC_SET_COLLECT_SITE_BACK);
        message.WriteBinary(reply.SerializeAsString());
        server.send(message);
    };
    const auto endWith = [&](std::vector<std::string> expected) {
        EXPECT_TRUE(waitUntil([&] { return ends.size() >= expected.size(); }));
        // Comparing the whole list also catches an ending too many that has already come. The
        // exchange empties it, so that the next call counts from nothing.
        EXPECT_EQ(std::exchange(ends, {}), expected);
    };
    connect("127.0.0.1");

    // Both questions use the same command and the replies carry no name, so the order decides: the
    // first reply, an error, belongs to "first" and the next to "second".
    askFor("first");
    askFor("second");
    answer(Err_SiteNum);
    answer(Err_None);
    endWith({"first refused", "second granted"});

    askFor("third");
    // With no answer possible any more, the open question ends as lost. The line then comes back
    // without a new connect, which has to be awaited before the next question.
    server.hangUp();
    endWith({"third lost"});
    ASSERT_TRUE(waitUntil([&] { return svrconn().CheckLNState() && server.connected(); }));

    // A closed gate loses the question although the line is up. The callback still comes later and
    // not from within ask, so a caller can finish its own work first.
    bool isOpen = false;
    setGate([&] { return isOpen; });
    askFor("fourth");
    EXPECT_TRUE(ends.empty()) << "who asks is done with asking first";
    endWith({"fourth lost"});
    isOpen = true;
    askFor("fifth");
    answer(Err_None);
    endWith({"fifth granted"});
    // The gate refers to the local isOpen and must be taken away before that goes out of scope.
    setGate({});
}

TEST_F(Connection, AnswersFindWhoAskedAlsoAfterTheLineHasStalled)
{
    connect("127.0.0.1");
    std::string heard;
    const auto read = [&](const char *asker) {
        fetch<tutorial::CollectSitePB>(
            CMD_GAME_INIT, CTS_SET_COLLECT_SITE, tutorial::SitePB(),
            {.granted = [&, asker](auto &reply) { heard += asker + reply.sitelist(0).remark(); }});
    };
    // Feeds the reply straight to the dispatcher, so that it arrives at this very point between
    // the questions and not whenever the line delivers it.
    const auto answer = [&](const char *text) {
        tutorial::CollectSitePB reply;
        reply.add_sitelist()->set_remark(text);
        CommandMessage message(CMD_GAME_INIT, STC_SET_COLLECT_SITE_BACK);
        message.WriteBinary(reply.SerializeAsString());
        svrconn().dispatchcmd(message);
    };
    // The long pause before Ben's question mustn't make Anna's count as given up: the first reply
    // is still hers and the second is his.
    read("anna: ");
    waitUntil([] { return false; }, 20);
    read("ben: ");
    answer("to anna, ");
    answer("to ben, ");

    read("carl: "); // the server passes him over
    waitUntil([] { return false; }, 1);
    // A later question that gets its answer shows that the server has gone past Carl's. After the
    // pause the next reply to his command therefore goes to Dora, and he hears nothing.
    fetch(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP);
    CommandMessage later(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK);
    svrconn().dispatchcmd(later);
    waitUntil([] { return false; }, 20);
    read("dora: ");
    answer("to dora");
    EXPECT_EQ(heard, "anna: to anna, ben: to ben, dora: to dora");
}

TEST_F(Connection, AWishIsOverWithItsOwnAnswersAlone)
{
    TimesManager manager;
    connect("127.0.0.1");
    const auto say = [&](int action, int err = Err_None) {
        tutorial::TimeInfoPB time;
        time.set_err(err);
        CommandMessage message(CMD_TIMEUPDATE_MODULE, action);
        message.WriteBinary(time.SerializeAsString());
        svrconn().dispatchcmd(message);
    };
    const auto order = [](int id) {
        tutorial::TimeInfoPB time;
        time.set_timeid(id);
        send(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, time);
    };
    std::string done;
    // The order of steps matters: beginNext opens a new wish, the order sent next is counted to
    // it, and now() returns that wish. A name is noted for a granted wish and not for a refused or
    // lost one.
    const auto tap = [&](int id, const char *name) {
        Wish::beginNext();
        order(id);
        const auto wish = Wish::now();
        wish->whenOver([&, name](bool isGranted) { done += isGranted ? name : ""; });
        return wish;
    };
    // The first two taps send identical orders for id 1, so one message serves two wishes; id 2
    // makes the second message. Two messages arrive for three taps.
    const auto first = tap(1, "first "), again = tap(1, "again "), second = tap(2, "second ");
    ASSERT_TRUE(waitUntil([&] { return server.received.size() >= 2; }));
    EXPECT_FALSE(waitUntil([&] { return server.received.size() > 2; }, 0.2)) << "the same order counts once";

    say(STC_ALLIANCE_HELP_FEEDBACK);
    EXPECT_TRUE(first->isUnderWay()) << "that was somebody else's news";
    // One answer settles the oldest open order, here id 1, and with it both wishes that share it.
    // The refusal that follows is left for id 2.
    say(STC_TIME_CANCEL_BACK);
    EXPECT_TRUE(!first->isUnderWay() && !again->isUnderWay() && second->isUnderWay());
    say(STC_TIME_CANCEL_BACK, Err_Person);
    EXPECT_FALSE(second->isUnderWay());
    EXPECT_EQ(done, "first again ") << "nothing follows a refusal";
    say(STC_TIME_CANCEL_BACK); // as news it ends nothing

    const auto third = tap(3, "third ");
    fetch(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP);
    const auto asked = [&](int action) {
        return std::ranges::count(server.received, action, &CommandMessage::Action);
    };
    // The question must have reached the server before the line is cut, or its second arrival
    // couldn't be told from a late first one.
    ASSERT_TRUE(waitUntil([&] { return asked(CTS_TIME_SPEED_UP) == 1; }));
    server.hangUp();
    EXPECT_TRUE(waitUntil([&] { return !third->isUnderWay(); }));
    EXPECT_TRUE(waitUntil([&] { return asked(CTS_TIME_SPEED_UP) == 2; })) << "what only asks is asked again";
    // The three cancels are those for ids 1, 2 and 3; the repeated tap on id 1 sent nothing, and
    // neither did the new line.
    EXPECT_EQ(asked(CTS_TIME_CANCEL), 3) << "an order isn't: it may have been obeyed";
    EXPECT_EQ(done, "first again ");
}

TEST_F(Connection, ComesBackByItselfAfterTheLineDropped)
{
    connect("localhost");
    server.hangUp();
    // Counts two connections, the one made by connect and the one the client made by itself.
    ASSERT_TRUE(waitUntil(
        [&] { return std::count(happened.begin(), happened.end(), Svrconn::SERVER_CONNECTED) == 2; }));

    // The port is noted before the stop, because the client keeps knocking at the old one and the
    // server has to return there.
    const int port = server.port();
    server.stop();
    waitUntil([] { return false; }, 1);
    server.start(port);
    ASSERT_TRUE(waitUntil([&] { return svrconn().CheckLNState(); }, 1))
        << "a moment without a way there: each try knocks until it is over";

    server.stop();
    ASSERT_TRUE(waitUntil([&] { return happened.back() == Svrconn::SERVER_BLOCKED; }))
        << "three tries, then it gives up";
    EXPECT_FALSE(svrconn().CheckLNState());
}

TEST_F(Connection, SitsOutAProxyThatHangsUpWhileTheServerIsAway)
{
    connect("127.0.0.1");
    int port = server.port();
    server.stop();
    {
        const int proxy = listenHere(port);
        // Takes each caller and hangs up at once, so a try seems to succeed and then drops.
        // Leaving the block asks the thread to stop and joins it, so the port is free again before
        // the real server starts.
        const std::jthread hangUp([proxy](const std::stop_token &isBack) {
            while (!isBack.stop_requested())
                ::close(accept(proxy, nullptr, nullptr));
            ::close(proxy);
        });
        waitUntil([] { return false; }, 5);
    }
    server.start(port);
    EXPECT_TRUE(waitUntil([&] { return svrconn().CheckLNState() && server.connected(); }, 3));
    // Tries that end this way mustn't use up those after which the connection is given up.
    EXPECT_EQ(std::ranges::count(happened, Svrconn::SERVER_BLOCKED), 0);
}

TEST_F(Connection, IsGivenUpWhenSomebodyWaitsInVain)
{
    connect("127.0.0.1");
    const auto lines = [&] { return std::ranges::count(happened, Svrconn::SERVER_CONNECTED); };
    // The question stays unanswered, while a later one with another command gets its reply. That
    // proves the line alive, so even a wait of 70 doesn't end it.
    fetch(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP);
    waitUntil([] { return false; }, 1);
    send(CMD_GAME_INIT, CTS_SET_COLLECT_SITE);
    server.send(CommandMessage(CMD_GAME_INIT, STC_SET_COLLECT_SITE_BACK));
    waitUntil([] { return false; }, 70);
    EXPECT_EQ(lines(), 1) << "the server has answered a later question, and doesn't know this one";

    // Now nothing is answered. The line is still the same after 50 and has been replaced by 65, so
    // the limit for a mere question lies between.
    fetch(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP);
    waitUntil([] { return false; }, 50);
    EXPECT_EQ(lines(), 1) << "who only reads may sit out a tunnel";
    EXPECT_TRUE(waitUntil([&] { return lines() == 2; }, 15));

    // An order has less patience: the line holds for 14 and is replaced within 2 more. The
    // unrelated message in between doesn't start the count anew.
    send(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL);
    waitUntil([] { return false; }, 14);
    server.send(CommandMessage(1, 1));
    EXPECT_EQ(lines(), 2);
    EXPECT_TRUE(waitUntil([&] { return lines() == 3; }, 2)) << "an order is lost, whatever else is heard";
}

TEST_F(Connection, ClosesWhenAFrameIsTooLong)
{
    connect("127.0.0.1");
    // Sent as plain bytes, since a CommandMessage couldn't announce a length that its content
    // doesn't have.
    server.sendBytes(std::string("\xff\xff\xff\x7f") + "hello");
    EXPECT_TRUE(waitUntil([&] {
        return std::count(happened.begin(), happened.end(), Svrconn::SERVER_CONNECTED) == 2;
    })) << "the line is dropped and taken up again";
}

TEST_F(Connection, TriesNothingBeforeTheResumeScreen)
{
    global().gameStatus = gameStatusEnum::EnterForeground;
    svrconn().connect("127.0.0.1", server.port());
    // Checked without waiting: connect itself reports the refusal, and no other event comes before
    // it.
    EXPECT_EQ(happened, std::vector{Svrconn::SERVER_BLOCKED});
}

TEST_F(Connection, StopsForGoodWhenTheGameClosesIt)
{
    connect("127.0.0.1");
    svrconn().close();
    ASSERT_TRUE(waitUntil([&] { return happened.back() == Svrconn::SERVER_BLOCKED; }));
    // Still the one connection from the start: unlike a dropped line, a closed one isn't taken up
    // again.
    EXPECT_EQ(std::count(happened.begin(), happened.end(), Svrconn::SERVER_CONNECTED), 1);
}
