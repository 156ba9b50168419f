/*
 * Plays the sample pages against a server that is slow, silent or cut off, and compares which
 * orders go out. A Way is a row of button indexes; tapAlong follows it and keeps in before, place,
 * neighbour and label what belongs to its last tap, and the later checks build on these. The first
 * test takes what a way has ordered through repeated taps, a lost line, a tunnel that goes dark
 * and a late answer. The second opens pages without a line and looks for their questions once a
 * line stands. Both need sent cleared at the right moment, because they count in it.
 */
#include "engine/widget/TextField.h"
#include "game/app/gallery/Samples.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"
#include "game/core/net/answers.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/screens/mail/MailSendController.h"
#include "phone/Tunnel.h"
#include "phone/waitUntil.h"
#include "support/EveryButton.h"
#include "support/LineServer.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
using Orders = std::vector<CommandMessage>;

// Orders are the same when their encoded bytes are, so another value in the body makes another
// order.
int countOf(const Orders &orders, const CommandMessage &order)
{
    return int(std::ranges::count(orders, order.encode(), &CommandMessage::encode));
}

// The order itself, as the server sends it back when it has obeyed.
CommandMessage obeyed(CommandMessage order)
{
    CommandMessage answer(order.Cmd(), answerTo(order.Cmd(), order.Action()));
    answer.WriteBinary(order.ReadBinary());
    // Encoding and decoding gives a message made from bytes, like one that came over a line,
    // instead of the one just written to.
    return *CommandMessage::decode(answer.encode());
}

// No answer comes before the player has done something else.
struct SlowServer : EveryButton {
    void begin(const std::string &page)
    {
        open(page, 0.6);
        sent.clear();
    }
    // As somebody who isn't hasty. False when there is no such button any more.
    bool tapAlong(const Way &way)
    {
        write();
        for (const std::size_t step : way) {
            // Collected anew for each step, because the tap before may have opened or closed
            // something. A step is an index into this list and means nothing in another.
            const auto there = buttons();
            if (step >= there.size())
                return false;
            // Taken ahead of each tap, so that after the loop it holds what was under way just
            // before the last one. ordered() subtracts it.
            before = svrconn().orders();
            place = there[step]->worldBox().center();
            // The remainder wraps around: of four buttons, the last one (3) has button 0 as its
            // neighbour. A lone button is its own neighbour.
            neighbour = there[(step + 1) % there.size()]->worldBox().center();
            label = there[step]->name();
            tapSlowly(place);
        }
        return true;
    }
    void tapSlowly(Vec2 point)
    {
        tapAt(point);
        advance(0.6);
    }
    // What the last tap has ordered; pages order something as they open, too.
    Orders ordered() const
    {
        Orders fresh = svrconn().orders();
        // Drops all copies of an order that was under way before the tap, so giving the same one
        // again doesn't count as fresh.
        std::erase_if(fresh, [this](const CommandMessage &order) { return countOf(before, order) > 0; });
        return fresh;
    }
    void leave()
    {
        // Closes a window first and leaves a page only when there was no window to go back from.
        // Five rounds at most, so that something that won't close can't hang the test.
        for (int i = 0; i < 5 && (foremostWindow() || pages()); ++i) {
            if (!gViewEvent().backToWindow())
                gViewEvent().backToPage();
            advance(0.6);
        }
    }
    void expectOnce(const Orders &orders, const char *when) const
    {
        // Compares numbers instead of asking for exactly one: if the first tap gave an order
        // twice, sent has to hold it twice and a third is the failure. This counts from the last
        // clearing of sent, which begin() does.
        for (const CommandMessage &order : orders)
            if (countOf(svrconn().orders(), order)) // no sample has answered it
                EXPECT_EQ(countOf(sent, order), countOf(orders, order))
                    << commandName(order.Cmd(), order.Action()) << " is given again " << when;
    }

    // The line goes silent before his orders arrive, or only before their answers do. He taps again when he
    // reads why he waits, and then the line is back.
    void orderInATunnel(const std::string &page, const Way &way, bool arrive)
    {
        LineServer server;
        Tunnel tunnel(server.port());
        begin(page);
        screens().startLoading = [](const std::string &) {};
        svrconn().connect("127.0.0.1", tunnel.port());
        ASSERT_TRUE(waitUntil([&] { return server.connected(); }));
        global().gameStatus = gameStatusEnum::Home;
        // When arrive is false, the line is dark before the tap and the orders get lost on their
        // way. When it is true, they have a tenth of a second to get through before the line goes
        // dark below.
        tunnel.isDark = !arrive;
        tapAlong(way);
        const Orders orders = ordered();
        if (orders.empty())
            return; // the first time a price on his way was new to him, and took no tap
        // A condition that is never met just lets the time pass.
        waitUntil([] { return false; }, 0.1);
        tunnel.isDark = true;
        EXPECT_TRUE(waitUntil([&] { return labelWith(i18n("tip_line_is_down")); }, 17, {.frame = 0.5}))
            << "he doesn't read why he waits";
        EXPECT_TRUE(global().btnStatus) << "he waits in vain";
        setGate([] { return false; }); // until he is logged in again
        tapSlowly(place);
        tunnel.isDark = false;
        setGate(nullptr);
        waitUntil([] { return false; }, 0.5);
        for (const CommandMessage &order : orders)
            EXPECT_EQ(countOf(server.received, order), arrive * countOf(orders, order))
                << commandName(order.Cmd(), order.Action()) << " on a line that goes silent before "
                << (arrive ? "its answer" : "it arrives");
    }

    Orders before;
    Vec2 place, neighbour;
    std::string label;
};
}

// Each way that orders something goes through all the checks in turn. They share the page, so
// their order matters: the line is closed only after the taps that need the orders to be still
// under way, and the page is begun anew after that.
TEST_P(SlowServer, IsToldOnceAndItsAnswerIsOnlyForWhoAsked)
{
    for (const std::string &page : samples()) {
        begin(page);
        write();
        std::vector<Way> ways;
        goOn({}, ways);
        for (std::size_t next = 0; next < ways.size(); ++next) {
            // A copy, because goOn() may add to ways further down, and a growing vector moves its
            // elements.
            const Way way = ways[next];
            begin(page);
            const Node *window = foremostWindow();
            if (!tapAlong(way))
                continue;
            SCOPED_TRACE(page + ", " + label);
            const Orders orders = ordered();
            if (orders.empty()) { // perhaps a window asks first
                // Only a way of one tap is continued, and only if it brought another window to the
                // front. That keeps the search from going on without end.
                if (way.size() < 2 && foremostWindow() != window)
                    goOn(way, ways);
                continue;
            }

            const bool waits = !global().btnStatus;
            tapSlowly(place);
            expectOnce(orders, "by a second tap");
            // Held weakly, because an answer may close the page. lock() then gives null, which
            // differs from whatever is foremost, and the check below fails as it should.
            const Weak<Node> front = foremost();
            hearAgain();
            advance(0.1);
            // Once one of the orders has been answered, the wait may end and pages may change
            // rightly, so the two checks below apply only while all of them are open.
            const bool isUnderWay = std::ranges::all_of(
                orders, [](const CommandMessage &order) { return countOf(svrconn().orders(), order) > 0; });
            if (isUnderWay) {
                EXPECT_FALSE(waits && global().btnStatus) << "somebody else's answer ends the wait";
                EXPECT_EQ(front.lock().get(), foremost()) << "somebody else's answer opens or closes pages";
            }
            tapSlowly(neighbour);
            expectOnce(orders, "by a tap on its neighbour");
            svrconn().close();
            advance(0.1);
            EXPECT_TRUE(global().btnStatus) << "he waits for an answer that is lost";

            for (const bool arrive : {false, true})
                orderInATunnel(page, way, arrive);

            begin(page);
            tapAlong(way);
            leave();
            openerOf(page)();
            advance(0.6);
            // begin() has cleared sent, so the tap before leaving and the one after coming back
            // are counted together: an order given both times makes 2 where 1 is expected.
            if (tapAlong(way))
                expectOnce(orders, "after going back and in again");

            leave();
            writeMail({.receiveList = {1}});
            advance(0.6);
            const auto letter = write();
            // The answers come only now that a mail has taken the place of the page that asked for
            // them.
            for (const CommandMessage &order : orders) {
                CommandMessage answer = obeyed(order);
                svrconn().dispatchcmd(answer);
            }
            advance(1);
            for (const Ref<Node> &field : letter)
                EXPECT_TRUE(field->isRunning()) << "the answer closes what he writes by now";
        }
    }
}

TEST_P(SlowServer, IsAskedAgainWhatAPageHasAskedInVain)
{
    LineServer server;
    open(samples().front()); // the first page wakes the managers
    for (const std::string &page : samples()) {
        SCOPED_TRACE(page);
        // An empty node replaces the page before, and a moment passes for its last question. Only
        // then is sent cleared, or that question would be counted for the next page.
        stage().show(make<Node>()); // the page before may have a last question
        stack = {};
        advance(0.1);
        sent.clear();
        open(page, 0.1);
        EXPECT_TRUE(svrconn().orders().empty()) << "who only opens it has ordered something";
        // Takes the questions out and leaves sent empty, so that what it holds later was asked in
        // the second round.
        const auto questions = std::exchange(sent, {});

        showSamplePage(page);
        listen();
        setGate([] { return svrconn().CheckLNState(); });
        svrconn().connect("127.0.0.1", server.port());
        advance(0.1);
        EXPECT_TRUE(waitUntil([] { return svrconn().CheckLNState(); }));
        advance(0.1);
        for (const CommandMessage &question : questions)
            EXPECT_TRUE(countOf(sent, question) || !answerTo(question.Cmd(), question.Action()))
                << commandName(question.Cmd(), question.Action());
        setGate(nullptr);
    }
}

INSTANTIATE_TEST_SUITE_P(, SlowServer, SlowServer::all(), SlowServer::nameOf);
