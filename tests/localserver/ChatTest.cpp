/*
 * Plays the chat from the phone's side: raw commands go into the world, and what the other phones
 * heard is read back and compared. The helpers forge the sender's details on purpose, since the
 * server has to put its own in their place. Reading empties what a phone has heard, so a bare read
 * before a step serves to throw older lines away. Time moves only when a test moves it, and on
 * that depend the limits on talking, the daily shares and the residents who chat by themselves.
 * Notices, translations, mail and the comments on a wall are tried along the way.
 */
#include "game/core/constants/LanguageType.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/skins.h"
#include "game/core/constants/troops.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/chat/ChatCmd.h"
#include "game/rules/chat/ChatLogic.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/samples/newMail.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/chat/residentTalk.h"
#include "localserver/events/events.pb.h"
#include "localserver/goods/goods.h"
#include "localserver/heroes/heroes.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/rallies.h"
#include "localserver/player/language.h"
#include "localserver/player/player.pb.h"
#include "localserver/tutorial/tutorial.h"
#include "proto/GMNoticePB.pb.h"
#include "proto/PushDataPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <tuple>
#include <vector>

namespace
{
struct ServerChat : ServerTest {
    // As a phone that claims to be somebody else.
    static void send(Phone &phone, int module, int action, const ChatMessage &line)
    {
        // The fields carry no names, so their order is the format: a write added, dropped or moved
        // here shifts whatever the server reads after it. Name, icon, VIP level, alliance and
        // bubble are all false claims.
        CommandMessage body(module, action, phone.player.id);
        body.WriteByte(std::uint8_t(line.chatType));
        body.WriteByte(std::uint8_t(line.chatFormal));
        body.WriteInt(1);
        body.WriteString("The king");
        body.WriteString(line.content);
        body.WriteByte(99);
        body.WriteInt(line.messageId);
        body.WriteByte(1);
        body.WriteString("The court");
        for (int claim = 0; claim < 3; ++claim)
            body.WriteInt(999);
        body.WriteString("her own time");
        body.WriteInt(CrownBubble);
        // The result is left alone, as many tests send lines that must be refused; they look at
        // what was heard instead.
        phone.player.world.handle(phone.player, body);
    }
    static void setLanguage(Phone &phone, LanguageType language)
    {
        tutorial::TokenPB token;
        token.set_language(int(language));
        CommandMessage told(CMD_NOTITY_MODULE, CTS_SAVE_TOKEN, phone.player.id);
        told.WriteBinary(token.SerializeAsString());
        // Unlike in send, a refusal fails the test here, because what follows would otherwise run
        // in the wrong language.
        EXPECT_TRUE(phone.player.world.handle(phone.player, told));
    }
    static void say(Phone &phone, ChatType channel, const std::string &words)
    {
        send(phone, CMD_GAME_CHAT, CTS_USER_CHAT, {.chatType = channel, .content = words});
    }
    // Since this was asked last.
    static std::vector<ChatMessage> read(Phone &phone)
    {
        std::vector<ChatMessage> lines;
        // Takes all messages out of the phone and keeps the chat lines, so anything else that it
        // heard until now is gone as well.
        for (CommandMessage &message : std::exchange(phone.heard, {}))
            if (message.Cmd() == CMD_GAME_CHAT && message.Action() == STC_USER_CHAT_BACK)
                lines.push_back(ChatCmd::readChatInfo(message).value());
        return lines;
    }
    static std::string page(Phone &phone, ChatType channel, std::int64_t begin, std::int64_t count)
    {
        CommandMessage request(CMD_CHAT_MODULE, CTS_CHAT_CACHE, phone.player.id);
        request.WriteByte(std::uint8_t(channel));
        request.WriteInt(begin);
        request.WriteInt(count);
        request.WriteInt(0);
        phone.player.world.handle(phone.player, request);
        std::string contents;
        // The answer is taken to be the newest message, which holds because the request is handled
        // before handle returns. Lines are joined with a semicolon after each, as in "c;d;".
        for (const ChatMessage &line : ChatCmd::readGetChatCache(phone.heard.back()).cacheList)
            contents += line.content + ";";
        return contents;
    }
    std::string translated(const std::string &words, const std::string &language)
    {
        return handlers()
            .webPageAt("/api/trans/vip/translate")(world, {.query = {{"q", words}, {"to", language}}})
            .body;
    }
    // As she may in half an hour.
    void talkOn(Phone &phone, int lines)
    {
        // Published from within the server and not sent by a phone, so the limit that stops a
        // hasty talker in say doesn't thin these lines out.
        world.transaction([&] {
            for (int line = 0; line < lines; ++line)
                publish(world, lineOf(phone.player, COUNTRY_CHAT, std::to_string(line)));
        });
    }
    std::int64_t found(Phone &founder)
    {
        std::int64_t aid = 0;
        world.transaction([&] { aid = foundAlliance(founder.player, {}); });
        return aid;
    }
};
}

TEST_F(ServerChat, TheKingdomSpeaksEachReadersLanguage)
{
    const auto contains = [](const std::string &text, const char *words) {
        return text.find(words) != std::string::npos;
    };
    setLanguage(ben, LanguageType::ARABIC);
    EXPECT_TRUE(contains(page(anna, COUNTRY_CHAT, 0, 9), "Welcome to the kingdom"));
    EXPECT_TRUE(contains(page(ben, COUNTRY_CHAT, 0, 9), "أهلًا بكم في المملكة"));
    // French readers are expected to find an English word on the notice board, while the two kinds
    // of Chinese are told apart by "hk" and "cn".
    constexpr const char *board = "/qelphp/GetNotice.php", *forum = "/index.php";
    for (const auto &[address, language, words] : {std::tuple{board, "en", "To the throne"},
                                                   {board, "hk", "前往王座"},
                                                   {board, "fr", "Close"},
                                                   {forum, "cn", "言语集市"}})
        EXPECT_TRUE(
            contains(handlers().webPageAt(address)(world, {.query = {{"lang", language}}}).body, words));
}

TEST_F(ServerChat, WhoeverPlaysInEnglishForWantOfHisLanguageHearsWhatTheEnglishHear)
{
    setLanguage(anna, LanguageType::GERMAN);
    EXPECT_EQ(languageOf(anna.player), "en");
    beginDay(3);
    const auto notices = [&](LanguageType language) {
        tutorial::GMNoticeDataPB request;
        request.set_language(int(language));
        return anna.ask<tutorial::GMNoticeDataListPB>(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA, request)
            .gmnoticedata();
    };
    // Both lists come from the same phone on the same day, so only the language asked for can make
    // them differ: the words must be equal, the label must not.
    const auto german = notices(LanguageType::GERMAN), english = notices(LanguageType::ENGLISH);
    ASSERT_FALSE(german.empty());
    EXPECT_EQ(german[0].content(), english[0].content());
    EXPECT_EQ(german[0].language(), int(LanguageType::GERMAN)) << "or his phone shows it to nobody";
}

TEST_F(ServerChat, TwoPlayersReadEachOtherUnderTheirTrueNames)
{
    // Dressed up as a voice message and as a horn; the checks below want it to arrive as an
    // ordinary line with number 0.
    send(anna, CMD_GAME_CHAT, CTS_USER_CHAT,
         {.chatFormal = ChatFormal::Voice, .messageId = int(Chat_Radio), .content = "hello"});
    const ChatMessage line = read(ben).at(0);
    // These come from the player's own records, not from the king's name and the 99 that send puts
    // into the message.
    EXPECT_EQ(std::tuple(line.playerID, line.name, line.content, line.icon, line.vipLevel),
              std::tuple(anna.player.id, anna.player.name(), "hello", anna.player.count(ICON),
                         anna.player.count(VIP_LV)));
    // The alliance, its number and the crown bubble were claimed as well and have to be dropped,
    // since she belongs to none.
    EXPECT_EQ(std::tuple(line.chatFormal, line.messageId, line.allianceName, line.allianceID, line.bubbleID),
              std::tuple(ChatFormal::Normal_CHAT, 0, "", 0, 0));
    EXPECT_EQ(line.sendTime, serverTimeText(world.now()));
    // The sender gets her line back with the time that she wrote into it, whereas the others read
    // the server's time.
    EXPECT_EQ(read(anna).at(0).sendTime, "her own time") << "by which her phone knows it";

    say(ben, COUNTRY_CHAT, "hello to you");
    EXPECT_EQ(read(anna).at(0).content, "hello to you");
}

TEST_F(ServerChat, TakesOnlyPlainLinesForTheTwoChannels)
{
    // The alliance's channel is among the refused ones because no alliance has been founded in
    // this test.
    for (const ChatType channel : {WORLD_CHAT, UNION_CHAT, SYSTEM_MESSAGE_CHAT, MARQUEE_CHAT})
        say(anna, channel, "hello");
    // In turn: nothing, 51 letters, a line break, 9001 bytes that are no valid UTF-8, an insult, a
    // control character that also breaks lines, and a soft hyphen, which can hide inside a word.
    for (const std::string &words :
         {std::string(), std::string(51, 'a'), "a\n" + std::string(9, 'a'), "a" + std::string(9000, '\x80'),
          std::string("you bastard"), std::string("hi\u0085[anna]:bye"), std::string("s\u00ADell")})
        say(anna, COUNTRY_CHAT, words);
    // Not even the sender gets a refused line back.
    EXPECT_TRUE(read(anna).empty());
    EXPECT_TRUE(read(ben).empty());
}

TEST_F(ServerChat, WhatIsSaidInAnAllianceStaysThere)
{
    const std::int64_t aid = found(anna);
    // Ben has an alliance of his own, so it is the membership and not the mere lack of one that
    // keeps the secret from him.
    found(ben);
    read(ben);
    say(anna, UNION_CHAT, "secret");
    EXPECT_TRUE(read(ben).empty());
    EXPECT_EQ(page(ben, UNION_CHAT, 0, 10).find("secret"), std::string::npos);

    read(anna);
    world.transaction([&] {
        // He has to be out of his own alliance before he enters hers; both steps share one
        // transaction.
        leaveAlliance(ben.player, opType_Dismiss_Alliance, ben.player.id);
        enterAlliance(ben.player, aid);
    });
    EXPECT_TRUE(read(anna).at(0).is(Chat_Join));
    talkOn(anna, 210);
    // One line is skipped, the news of his joining, which is newer than the secret. Whoever joins
    // may read what was said before he came.
    EXPECT_EQ(page(ben, UNION_CHAT, 1, 1), "secret;") << "the kingdom's lines don't push it out";
}

TEST_F(ServerChat, WhoNeverPausesIsNotHeardAndWhoNeverStopsWipesNobodysWords)
{
    say(ben, COUNTRY_CHAT, "mine");
    for (int line = 0; line < 250; ++line)
        say(anna, COUNTRY_CHAT, std::to_string(line));
    // All 250 lines come in the same instant, and fewer than 30 lines get through, his own "mine"
    // included.
    EXPECT_LT(read(ben).size(), 30u);
    pass(5);
    say(anna, COUNTRY_CHAT, "again");
    EXPECT_EQ(read(ben).size(), 1u);

    talkOn(anna, 250);
    // More than 250 of her lines have come after his, yet his stands between 150 and 199 places
    // from the newest. So some of hers must have been dropped before it.
    EXPECT_NE(page(ben, COUNTRY_CHAT, 150, 50).find("mine;"), std::string::npos);
}

// As quickly as the page lets him, which counts emoticons by themselves; then his line is dead for a minute.
TEST_F(ServerChat, WhoeverTalksAsHisPhoneAllowsIsHeardToTheLastWord)
{
    std::size_t said = 0;
    const auto talk = [&](int times) {
        // Each turn brings two lines, one of words and one emoticon, which have to be counted
        // apart for both to pass.
        for (int time = 0; time < times; ++time)
            for (const char *words : {"words", "#1"}) {
                say(anna, COUNTRY_CHAT, words);
                ++said;
            }
    };
    for (int time = 0; time < 30; ++time) {
        pass(5);
        talk(1);
    }
    pass(ONE_MINUTE_SEC);
    // What he typed during the dead minute arrives at once: a turn every five seconds makes 12
    // turns, or 24 lines without a pause.
    talk(ONE_MINUTE_SEC / 5);
    // Nothing was read in between, so this holds all lines since the start: 60 from the 30 turns
    // at a steady pace and 24 from the burst.
    EXPECT_EQ(read(ben).size(), said);
}

TEST_F(ServerChat, PagesCountBackFromTheNewestLine)
{
    for (const char *words : {"a", "b", "c", "d"})
        say(anna, COUNTRY_CHAT, words);
    // The beginning is counted from the newest line, but within a page the older lines come first:
    // from 0 the last two are c and d, from 2 they are a and b.
    EXPECT_EQ(page(ben, COUNTRY_CHAT, 0, 2), "c;d;");
    EXPECT_EQ(page(ben, COUNTRY_CHAT, 2, 2), "a;b;");
    // With such numbers the sum of beginning and count no longer fits into 64 bits, so the request
    // must give an empty page before anything is computed from it.
    EXPECT_EQ(page(ben, COUNTRY_CHAT, INT64_MAX, 2), "");
    EXPECT_EQ(page(ben, COUNTRY_CHAT, INT64_MIN, -2), "");
}

TEST_F(ServerChat, AHornCostsOneOrElseGoldButNothingWithoutWords)
{
    world.transaction([&] {
        // A change is a difference, so subtracting what she has leaves her with exactly one horn
        // and 100 gold, whatever the test began with.
        anna.player.change(
            {{CHAT_RADIO, 1 - anna.player.count(CHAT_RADIO)}, {GOLD, 100 - anna.player.count(GOLD)}});
    });
    // Followed through: empty words cost nothing, "one" uses up the horn, "two" costs 70 gold and
    // leaves 30, and "three" is not heard because 30 are too few.
    for (const auto &[words, heard, gold] :
         {std::tuple{"", 0u, 100}, {"one", 1u, 100}, {"two", 1u, 30}, {"three", 0u, 30}}) {
        send(anna, CMD_STORE_HOUSE, CTS_USE_MARQUEE, {.content = words});
        EXPECT_EQ(read(ben).size(), heard) << words;
        EXPECT_EQ(anna.player.count(GOLD), gold) << words;
    }
}

TEST_F(ServerChat, FiveOwnReportsADayMayBeShared)
{
    std::int64_t report = 0;
    world.transaction([&] { report = sendMail(anna.player, newMail(MAIL_BATTLE_RESULT)); });
    const auto share = [&](Phone &phone) {
        // The message number names the report to share. Ben tries it first with a report from
        // Anna's mailbox, and no line may come of it.
        send(phone, CMD_STORE_HOUSE, CTS_SHARE_BATTLE, {.messageId = report, .content = "See, asshole!"});
    };
    share(ben);
    for (int time = 0; time < 6; ++time)
        share(anna);
    const auto lines = read(ben);
    ASSERT_EQ(lines.size(), 5u);
    EXPECT_TRUE(lines[0].isShare() && lines[0].messageId == report && lines[0].playerID == anna.player.id);
    // In a shared report an insult is masked, while in plain talk it gets the whole line refused.
    EXPECT_EQ(lines[0].content, "See, ***!");
    pass(86400);
    share(anna);
    EXPECT_EQ(read(ben).size(), 1u);
}

TEST_F(ServerChat, TheKingdomReadsOfRareLuckOnly)
{
    Player &lucky = anna.player;
    const auto openBoxes = [&](int box) {
        lucky.change(box, 9);
        useItems(lucky, box, 9);
    };
    const auto collect = [&](int cell) {
        // Puts the wheel on a chosen cell, so that the prize doesn't depend on luck.
        lucky.state<saved::Wheels>().set_cell(cell);
        CommandMessage request(CMD_ROULETTE_MODULE, CTS_GET_ROULETTE_REWARD, lucky.id);
        world.handle(lucky, request);
    };
    const auto chests = ChestsLT::GetBoxID(2);
    const std::pair<ChatCate, std::function<void(bool)>> cases[] = {
        {OpenGem, [&](bool rare) { openBoxes(rare ? RoyalGemBox : SmallGemBox); }},
        {RecruitHero, [&](bool rare) { addHero(lucky, rare ? Tariq : 11001); }},
        {Get_Chest,
         [&](bool rare) {
             lucky.did({Deed::ChestOpened, rare ? chests.back() : chests.front()});
         }},
        {Roulette_NoColor, [&](bool rare) { collect(rare ? 1 : 2); }},
    };
    // The common case runs first and both are read together, so exactly one line proves that the
    // first was silent and the second was told.
    for (const auto &[kind, happen] : cases) {
        happen(false);
        happen(true);
        const auto lines = read(ben);
        ASSERT_EQ(lines.size(), 1u) << int(kind);
        EXPECT_TRUE(lines[0].isSystem() && lines[0].is(kind) && lines[0].name == lucky.name()) << int(kind);
    }
    world.rolesOf("veteran");
    EXPECT_TRUE(std::ranges::none_of(read(ben), &ChatMessage::isSystem))
        << "of the heroes that he begins with";
}

TEST_F(ServerChat, ARallyCallsTheAllianceUntilItSetsOut)
{
    const Phone carl{world, "carl"};
    enterAlliance(ben.player, found(anna));
    read(ben);
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    const ChatMessage call = read(ben).at(0);
    EXPECT_TRUE(call.chatType == UNION_CHAT && call.is(Chat_Declare_War));
    // The line carries no end of its own; it follows from the time of sending. With a wait of 300
    // seconds, a call sent at 12:00:00 ends at 12:05:00.
    EXPECT_EQ(ChatLogic::rallyEndOf(call), convertToSecondByTimeStr(call.sendTime).value() + RallyTimes[0]);
}

TEST_F(ServerChat, ResidentsTalkWhileSomebodyPlays)
{
    pass(600);
    // Ten minutes without a line, because nobody has logged in yet; after the deed below one
    // minute is enough.
    EXPECT_TRUE(read(anna).empty());
    world.transaction([&] { anna.player.did({Deed::LoggedIn}); });
    pass(61);
    EXPECT_TRUE(isResident(*world.find(read(anna).at(0).playerID)));
}

TEST_F(ServerChat, ResidentsSayManyThingsAndBlowTheirHornForStrangersOnly)
{
    constexpr std::ptrdiff_t PageLength = 30;
    world.transaction([&] {
        finishAllGuides(anna.player);
        anna.player.did({Deed::LoggedIn});
    });
    // In UTF-8 every letter outside ASCII consists of bytes with the top bit set, so one such byte
    // marks a line as foreign.
    const auto isForeign = [](const std::string &text) {
        return std::ranges::any_of(text, [](char letter) { return letter & 0x80; });
    };
    // Kept outside hear, so that the second round is also compared with the last lines of the
    // first.
    std::vector<std::string> page;
    const auto hear = [&](int minutes) {
        std::map<std::string, int> heard;
        int horns = 0, foreign = 0;
        for (int minute = 0; minute < minutes; ++minute) {
            pass(60);
            for (const ChatMessage &line : read(anna)) {
                horns += line.is(Chat_Radio);
                ++heard[line.content];
                EXPECT_EQ(std::ranges::count(page, line.content), 0) << line.content << " stands there twice";
                page.push_back(line.content);
                // Leaves the newest 30 lines: of 31 the oldest goes, while with 12 the range is
                // empty and nothing is erased.
                page.erase(page.begin(), page.end() - std::min<std::ptrdiff_t>(std::ssize(page), PageLength));
                if (!isForeign(line.content))
                    continue;
                ++foreign;
                const std::string english = translated(line.content, "en");
                EXPECT_FALSE(isForeign(english) || english.find("can't be translated") != english.npos)
                    << line.content;
            }
        }
        EXPECT_GT(heard.size(), 50u);
        // One foreign line in six minutes: 130 / 6 gives 21, so 20 to 22 are accepted.
        EXPECT_NEAR(foreign, minutes / 6, 1);
        for (const auto &[words, times] : heard)
            EXPECT_LE(times, 4) << words;
        return horns;
    };
    EXPECT_EQ(hear(130), 2);
    world.transaction([&] { enterAlliance(anna.player, settleResidents(world)); });
    // The same span as above, but she now belongs to the residents' alliance and is no stranger
    // any more.
    EXPECT_EQ(hear(130), 0);
}

// Also from one kind of Chinese into the other.
TEST_F(ServerChat, WhatResidentsSayCanBeTranslatedIntoEachLanguage)
{
    // The order has to match that of Remark::Languages, because one index is used for both.
    const std::array services{"en", "zh", "hk", "ara"}; // as the phones call Remark::Languages
    // Remarks of the kinds "local" and "voice" are left out by the condition of the inner loop.
    for (const Remark &remark : residentTalk())
        for (std::size_t to = 0; to < services.size() && remark.kind != "local" && remark.kind != "voice";
             ++to)
            for (const auto &[language, words] : remark.texts) {
                const std::string &wanted = remark.texts.at(Remark::Languages[to]);
                EXPECT_FALSE(wanted.empty()) << remark.in("en");
                // Searched for and not compared, since the page may put more around the words.
                EXPECT_NE(translated(words, services[to]).find(wanted), std::string::npos) << words;
            }
}

TEST_F(ServerChat, TheHornsOfANightThatNobodySawAreNotBlownInTheMorning)
{
    constexpr int Hour = 3600;
    world.transaction([&] {
        finishAllGuides(anna.player);
        anna.player.did({Deed::LoggedIn});
        // One timer runs out in each of the ten hours, so the long night is not an empty one.
        for (int hours = 1; hours <= 10; ++hours)
            anna.player.start({.kind = "resident's chore", .seconds = hours * Hour});
    });
    pass(61);
    read(anna);
    pass(10 * Hour);
    // At the pace of the test above, two horns in 130 minutes, ten hours would bring about nine;
    // after a night alone two are the limit.
    EXPECT_LE(std::ranges::count_if(read(anna), [](const ChatMessage &line) { return line.is(Chat_Radio); }),
              2);
}

TEST_F(ServerChat, AResidentAnswersAGreetingInItsLanguage)
{
    // "hidden treasure" begins with the letters of "hi" and still is no greeting.
    for (const auto &[words, answered] :
         {std::pair{"Hello all", true}, {"hidden treasure", false}, {"大家好！", true}}) {
        pass(61);
        // Clears away what was said before, so that the next reading holds only her line and
        // perhaps an answer.
        read(ben);
        say(anna, COUNTRY_CHAT, words);
        pass(5);
        const auto lines = read(ben);
        ASSERT_EQ(lines.size(), answered ? 2u : 1u) << words;
        // The first byte of a Chinese line is negative where char is signed, that of an English
        // one is not, so the answer must begin in the same script as the greeting.
        if (answered)
            EXPECT_EQ(lines[1].content[0] < 0, words[0] < 0) << lines[1].content;
    }
}

TEST_F(ServerChat, AnAllianceGreetsWhoJoinsAndWhoGreetsIt)
{
    setLanguage(anna, LanguageType::ARABIC); // which nobody there speaks
    world.transaction([&] { enterAlliance(anna.player, settleResidents(world)); });
    std::set<std::string> hellos;
    // The empty words stand for the joining itself, which has to be greeted without a word from
    // her; the second turn is a greeting of her own.
    for (const char *words : {"", "Hello!"}) {
        if (*words)
            say(anna, UNION_CHAT, words);
        // Throws away the news of her joining or the echo of her line, so the one line heard
        // within the next five seconds is the answer.
        read(anna);
        pass(5);
        const auto lines = read(anna);
        ASSERT_EQ(lines.size(), 1u) << words;
        EXPECT_EQ(lines[0].chatType, UNION_CHAT);
        hellos.insert(lines[0].content);
    }
    // Two different greetings: the answer may not repeat the welcome.
    EXPECT_EQ(hellos.size(), 2u);
    EXPECT_TRUE(read(ben).empty());
}

// Three times a day they talk as fast as their phones let them, write letters, and visit the other's wall.
TEST_F(ServerChat, WhoPlaysForSixtyDaysLosesNoWord)
{
    constexpr int Days = 60, Talk = 8;
    tutorial::Mail letter;
    letter.set_content("Hello");
    letter.add_receiver(ben.player.id);
    tutorial::AllianceMessageBoardPB comment;
    comment.set_playerid(ben.player.id);
    for (int visit = 0; visit < 3 * Days; ++visit) {
        scheduler().advance(ONE_DAY_SEC / 3); // the kingdom's own life would take a minute
        read(ben);
        for (int line = 0; line < Talk; ++line) {
            say(anna, COUNTRY_CHAT, "Hello " + std::to_string(line));
            scheduler().advance(5);
        }
        const auto lines = read(ben);
        // Counts her lines alone, because others may talk in the meantime.
        EXPECT_EQ(std::ranges::count(lines, anna.player.id, &ChatMessage::playerID), Talk) << visit;
        EXPECT_EQ(anna.ask(CMD_GAME_MAIL, CTS_MAIL_SEND_MAIL, letter).err(), Err_None);
        comment.set_content("Hello");
        EXPECT_EQ(anna.ask(CMD_COMMENTS_MODULE, CTS_COMMENT, comment).err(), Err_None);
    }
    // Three visits a day for 60 days make 180 letters and as many comments, and none may be
    // refused or pushed out by a later one.
    EXPECT_EQ(std::ranges::count(std::as_const(ben.player).state<saved::MailBox>().mails(), anna.player.id,
                                 &tutorial::Mail::sender),
              3 * Days);
    EXPECT_EQ(std::as_const(ben.player).state<saved::Wall>().comments_size(), 3 * Days);
}
