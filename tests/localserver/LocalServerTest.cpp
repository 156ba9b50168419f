/*
 * Checks the server as a whole, mostly through Strangers, bare clients that send and read single
 * messages. A line first logs in to learn its role and key, then plays with them, and only then
 * may it ask for data. Around this path the tests look at who is thrown out and when, how many
 * lines and cities find room, and which names are given. The last test is about time after the
 * machine has slept.
 */
#include "localserver/LocalServer.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/technologies.h"
#include "localserver/Handlers.h"
#include "localserver/WallClock.h"
#include "localserver/alliance/membership.h"
#include "localserver/web/WebSide.h"
#include "proto/PlayInfoPB.pb.h"
#include "support/Stranger.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <list>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>

namespace
{
class Server : public testing::Test
{
protected:
    Server() { files().setSearchFolders({ASSETS}); }
    LocalServer server;
};
}

TEST(WiringOfTheServer, TwoFeaturesCannotAnswerOneRequest)
{
    Handlers on;
    // The plus turns the lambda into a plain function pointer.
    const auto answer = +[](Player &) {};
    on.on(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, answer);
    EXPECT_THROW(on.on(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, answer), std::logic_error);
}

TEST_F(Server, RefusesWhatNoPlayerMaySay)
{
    Stranger anna(server.port());
    const auto hers = anna.logIn("anna");
    // A wrong key and an unknown role are refused, yet the line stays open for the right pair.
    EXPECT_FALSE(anna.play(hers.roleid(), hers.validatekey() + 1));
    EXPECT_FALSE(anna.play(5, 5));
    ASSERT_TRUE(anna.play(hers.roleid(), hers.validatekey()));

    const CommandMessage property(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, hers.roleid());
    anna.say(property);
    tutorial::PlayInfoPB info;
    ASSERT_TRUE(info.ParseFromString(std::string(anna.hear()->ReadBinary())));
    EXPECT_EQ(info.name(), "anna");

    Stranger nobody(server.port());
    // The message has no body, hence no account.
    nobody.say(CommandMessage(CMD_GAME_LOGIN, CTS_ACTION_LOGIN));
    EXPECT_FALSE(nobody.hear()) << "a login without an account";

    Stranger early(server.port());
    early.say(property);
    EXPECT_FALSE(early.hear()) << "nobody asks for a player's data before the login";

    Stranger ben(server.port());
    const auto his = ben.logIn("ben");
    // Ben is properly logged in, so it is the foreign role id in the message that makes the server
    // silent.
    ASSERT_TRUE(ben.play(his.roleid(), his.validatekey()));
    ben.say(property);
    EXPECT_FALSE(ben.hear()) << "nor in another's name";

    CommandMessage damaged(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, hers.roleid());
    // A lone -1 where the request's content belongs. Anna is playing and uses her own id, so the
    // damage is the one reason to end her line.
    damaged.WriteInt(-1);
    anna.say(damaged);
    // Answers sent earlier may still be waiting; the end of the line shows only after them.
    while (anna.hear()) {
    }
    EXPECT_TRUE(anna.thrownOut());
}

TEST_F(Server, LetsARolePlayOnOneDeviceOnly)
{
    Stranger first(server.port()), second(server.port());
    const auto role = first.logIn("anna");
    ASSERT_TRUE(first.play(role.roleid(), role.validatekey()));
    ASSERT_TRUE(second.play(role.roleid(), role.validatekey()));
    // The first device is told why before its line is closed.
    const auto notice = first.hear();
    ASSERT_TRUE(notice);
    EXPECT_EQ(notice->Cmd(), CMD_MANAGER_NOTIFY_CLIENT_KICKEDOFF);
    EXPECT_FALSE(first.hear());
    EXPECT_TRUE(first.thrownOut());
    EXPECT_FALSE(second.thrownOut());
}

TEST_F(Server, KeepsNoLineThatOnlyTakesARoom)
{
    // Four stages: no login, a login with one role that never plays, a login with a choice of
    // roles, and a player.
    Stranger silent(server.port()), named(server.port()), thoughtful(server.port()), anna(server.port());
    named.logIn("ben");
    thoughtful.logIn("second"); // has two roles to choose from
    const auto role = anna.logIn("anna");
    ASSERT_TRUE(anna.play(role.roleid(), role.validatekey()));
    // The condition never comes true, so this simply lets a tenth of a second of traffic run.
    const auto settled = [&] { waitUntil([] { return false; }, 0.1); };
    // 59 seconds are still allowed, 61 are too many.
    scheduler().advance(59);
    settled();
    silent.next();
    EXPECT_FALSE(silent.thrownOut());
    scheduler().advance(2);
    for (Stranger *goes : {&silent, &named}) {
        goes->hear();
        EXPECT_TRUE(goes->thrownOut());
    }
    for (Stranger *stays : {&thoughtful, &anna}) {
        stays->next();
        EXPECT_FALSE(stays->thrownOut());
    }
}

TEST_F(Server, HasRoomForAFriendHoweverManyLinesSayNothing)
{
    std::list<Stranger> silent;
    while (silent.size() < 250) {
        silent.emplace_back(server.port());
        server.serve(); // more at once wouldn't be let in
    }
    Stranger anna(server.port());
    const auto role = anna.logIn("anna");
    // Anna comes after 250 silent lines and still gets in.
    EXPECT_TRUE(anna.play(role.roleid(), role.validatekey()));
    const auto stays = [](Stranger &line) {
        line.next();
        return !line.thrownOut();
    };
    // At most 200 silent lines remain, and the newest is among them, so it is not the latest comer
    // who has to go.
    EXPECT_TRUE(waitUntil([&] { return std::ranges::count_if(silent, stays) <= 200; }));
    EXPECT_TRUE(stays(silent.back()));
}

TEST(LinesOfAServer, ThatNeverStopShareATurn)
{
    constexpr int Phones = 20, Words = 1000, AfterALogin = 60;
    FrameServer server;
    std::map<FrameServer::Client, int> heard;
    int all = 0;
    server.onFrame = [&](FrameServer::Client client, std::string_view) { ++heard[client], ++all; };
    // Frames handled by a single poll().
    const auto heardInATurn = [&] {
        const int before = all;
        server.poll();
        return all - before;
    };
    std::list<Stranger> phones;
    const auto join = [&](int words) {
        phones.emplace_back(server.port());
        for (int word = 0; word < words; ++word)
            phones.back().say(CommandMessage(CMD_GAME_INIT, CTS_PLAYER_PROPERTY));
    };
    // The phones have said their words before the server polls for the first time, so it faces
    // 20,000 waiting at once.
    for (int phone = 0; phone < Phones; ++phone)
        join(Words);
    ASSERT_TRUE(waitUntil([&] { return heardInATurn() > 0 && heard.size() == Phones; }));
    // With 20 phones, fewer than 100 frames in a turn means fewer than five for each on average.
    EXPECT_LT(heardInATurn(), 100);
    join(AfterALogin);
    server.poll(); // takes the line
    server.poll();
    // The last key in the map is the newest client. Its 60 words come through in one turn although
    // the others still have hundreds waiting.
    EXPECT_EQ(heard.rbegin()->second, AfterALogin) << "who has just come waits for none of them";
    while (heardInATurn() > 0) {
    }
    // Sharing only delays: 20 times 1000 and 60 more, with none lost or heard twice.
    EXPECT_EQ(all, Phones * Words + AfterALogin);
}

TEST_F(Server, TellsWhoFindsNoPlaceThatTheKingdomIsFull)
{
    // Comes on a new line each time and returns the error code of the login, 0 if it found a
    // place.
    const auto loginError = [&](const std::string &account) {
        Stranger newcomer(server.port());
        NCLogin::LoginPB body;
        body.set_accountid(account);
        CommandMessage request(CMD_GAME_LOGIN, CTS_ACTION_LOGIN);
        request.WriteBinary(body.SerializeAsString());
        newcomer.say(request);
        body.ParseFromString(std::string(newcomer.hear()->ReadBinary()));
        newcomer.say(request); // one line founds one city
        EXPECT_FALSE(newcomer.hear());
        return body.errorcode();
    };
    EXPECT_EQ(loginError("anna"), 0);
    int friends = 1;
    // Ends with the number of the first friend refused. If friend51 is the first, friends is 51
    // and 50 have found a place.
    while (loginError("friend" + std::to_string(friends)) == 0)
        ASSERT_LT(++friends, 100);
    EXPECT_GT(friends, 50);
    // Who already has a city is let in even when there is no room for new ones.
    EXPECT_EQ(loginError("anna"), 0);
    server.world.skip(ONE_HOUR_SEC);
    EXPECT_EQ(loginError("ben"), 0) << "names that somebody makes up fill it for a while only";
    // Here it is the count of players that fills the kingdom, and this refusal has its own code.
    server.world.state<saved::Counters>().set_players(1000);
    EXPECT_EQ(loginError("carla"), 3);
}

// Else who mistypes looks for the fault in the game.
TEST_F(Server, SaysWhichTroubleItDoesNotKnow)
{
    WebSide web(server);
    // Each unknown or unreadable wish is named in the answer. In the third case drop is
    // understood, so skip is the one complained about.
    const struct {
        std::map<std::string, std::string> asked;
        const char *answer;
    } cases[] = {{{{"skip", "60"}}, "done"},
                 {{{"war", "1"}, {"switch", "2"}}, "done"},
                 {{{"skip", "an hour"}, {"drop", "1"}}, "not understood: skip=an hour;"},
                 {{{"foo", "1"}}, "not understood: foo=1;"},
                 {{}, "not understood: what to do;"}};
    for (const auto &c : cases)
        EXPECT_TRUE(web.answer({.path = "/trouble", .query = c.asked})->body.starts_with(c.answer))
            << c.answer;
}

// Who hears nothing of the other device would log in again and throw it out in turn.
TEST_F(Server, ASlowLineEndsOnlyAfterItsLastWord)
{
    Stranger first(server.port());
    const auto role = first.logIn("anna");
    ASSERT_TRUE(first.play(role.roleid(), role.validatekey()));
    // From here on the server's words reach the line late, so the notice is still on its way when
    // the client speaks again.
    server.makeTrouble("slow", 1);
    server.kick(role.roleid());
    first.say(CommandMessage(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, role.roleid())); // it doesn't know yet
    const auto notice = first.hear();
    ASSERT_TRUE(notice);
    EXPECT_EQ(notice->Cmd(), CMD_MANAGER_NOTIFY_CLIENT_KICKEDOFF);
    EXPECT_FALSE(first.hear());
    EXPECT_TRUE(first.thrownOut());
}

TEST_F(Server, NobodyComesUnderAnothersName)
{
    // Nobody logs in here: asking the world for an account's roles is enough to have them founded.
    const auto nameOf = [&](const std::string &account, std::size_t role = 0) {
        return server.world.rolesOf(account).at(role)->name();
    };
    const auto nameless = [&](const std::string &account) {
        return "Player." + std::to_string(server.world.rolesOf(account).front()->id);
    };
    // Founded before the residents settle, so it is the resident who has to give way.
    EXPECT_EQ(nameOf("Layla"), "Layla");
    settleResidents(server.world); // one of whom bears that name
    server.world.rolesOf("anna").front()->state<saved::Role>().set_name("Ben");
    // Names that are taken, reserved, empty or too long are not refused; the role gets one made
    // from its id, which is unique.
    for (const char *taken : {"Ben", "Bjorn", "System", "", "far too long a name"})
        EXPECT_EQ(nameOf(taken), nameless(taken));
    // The second role of an account gets a numeral, since both cannot bear the same name.
    EXPECT_EQ(nameOf("second", 1), "second II");

    std::set<std::string> names;
    for (const auto &[id, player] : server.world.everybody())
        EXPECT_TRUE(names.insert(player->name()).second) << player->name();
}

TEST_F(Server, HasGoneOnWhenTheMachineWakesUp)
{
    constexpr double Night = 8 * 3600;
    double calendar = 2e9;
    // Reads the time through this function, so the test can move the calendar as it likes.
    WallClock clock([&] { return calendar; });
    const Player &anna = *server.world.rolesOf("anna").front(); // who learns for an hour
    // The clock is set wrong, and right again by hand.
    for (const double passed : {60.0, -10 * Night, 10 * Night - 30}) {
        calendar += passed;
        clock.pass();
        EXPECT_EQ(anna.level(Ploughs), 1);
    }
    // A real night of eight hours, far more than the hour needed, so the lesson is finished on
    // waking.
    calendar += Night;
    clock.pass();
    EXPECT_EQ(anna.level(Ploughs), 2);
}
