/*
 * Checks how the chat keeps its lines in step with the server: what it holds, what it reports and
 * which page of history it asks for. Lines come singly through hearLine or as a page through
 * hearHistory, and the fixture's listener writes a mark and the content for what is reported into
 * a string. Offsets count back from the newest line, and while a page is on its way no second
 * request for it goes out.
 */
#include "game/model/chat/ChatMgr.h"
#include "chatLines.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/core/net/Svrconn.h"
#include "game/model/goods/ItemCenter.h"
#include "support/AllianceTest.h"
#include <string>

namespace
{
struct ChatLines : GameTest {
    ChatLines() { playerMgr().SetPayerid(Me); }

    // Where the page begins that was asked for last, and its length.
    std::pair<int, int> pageAsked() const
    {
        CommandMessage request = last(CMD_CHAT_MODULE, CTS_CHAT_CACHE);
        // The byte before the two numbers is read only to get past it.
        request.ReadByte();
        const int begin = int(request.ReadInt());
        return {begin, int(request.ReadInt())};
    }
    int pagesAsked() const { return asked(CMD_CHAT_MODULE, CTS_CHAT_CACHE); }
    std::string told() { return std::exchange(events, ""); }

    ChatMgr &chat = chatMgr();
    std::string
        events; // "+" a new line, "?" one that isn't confirmed, "!" its confirmation, "<" an older one
    // Declared after events, so it is destroyed before the string it writes to. The type is tested
    // before cacheValue, which therefore tells only new lines apart.
    const Subscription listener = chat.addModuleEventListener([this](const ChatChange &change) {
        const char *mark = change.type == OperateType::INSERT   ? "<"
                           : change.type == OperateType::UPDATE ? "!"
                           : change.cacheValue                  ? "?"
                                                                : "+";
        if (change.msg && change.type != OperateType::REMOVE)
            events += mark + change.msg->content;
    });
};
}

TEST_F(ChatLines, ThePlayersOwnIsThereAtOnceAndOnlyOnce)
{
    chat.SendChatMsg(COUNTRY_CHAT, "hello");
    const ChatMessage echo = chat.GetWorldChat().at(0);
    hearLine(echo);
    EXPECT_EQ(told(), "?hello!hello");
    EXPECT_EQ(chat.GetWorldChat().size(), 1u);

    chat.SendChatMsg(COUNTRY_CHAT, "refused");
    // Two lines are held, but the second isn't confirmed, so offset 2 becomes 1 for the server.
    chat.GetChatCache(COUNTRY_CHAT, 2, 10);
    EXPECT_EQ(pageAsked(), std::pair(1, 10)) << "the server has only the first";
}

TEST_F(ChatLines, ThoseThatAreKeptComeBeforeTheServerIsAsked)
{
    for (const ChatMessage &line : linesNumbered(1, 25))
        hearLine(line);
    told();
    // Without the newest ten, 25 to 16, the next are 15 to 6, and all of them are held. From
    // offset 20 only five are held, so the other five are asked for from 25 on.
    chat.GetChatCache(COUNTRY_CHAT, 10, 10);
    EXPECT_EQ(told(), "<15<14<13<12<11<10<9<8<7<6");
    EXPECT_EQ(pagesAsked(), 0);
    chat.GetChatCache(COUNTRY_CHAT, 20, 10);
    EXPECT_EQ(told(), "<5<4<3<2<1");
    EXPECT_EQ(pageAsked(), std::pair(25, 5));
}

TEST_F(ChatLines, ThoseThatAreSwitchedOffStillCountForTheServer)
{
    preferences().set("SysChat_setting", std::string("off"));
    chat.GetChatCache(COUNTRY_CHAT, 0, 2);
    hearHistory(COUNTRY_CHAT, {lineOfKind(SYSTEM_MESSAGE_CHAT, Get_Chest, "", 1), lineNumber(2)});
    hearLine(lineOfKind(SYSTEM_MESSAGE_CHAT, Get_Chest, "", 3));
    EXPECT_EQ(told(), "<2");
    // One line is visible but three have come, so offset 1 becomes 3 in the request.
    chat.GetChatCache(COUNTRY_CHAT, 1, 10);
    EXPECT_EQ(told(), "");
    EXPECT_EQ(pageAsked(), std::pair(3, 10));
}

TEST_F(ChatLines, ThoseThatAreSwitchedOffGoAndHideNothingSaidLater)
{
    hearLine(lineOfKind(SYSTEM_MESSAGE_CHAT, Get_Chest, "", 1));
    EXPECT_EQ(chat.linesOf(COUNTRY_CHAT).size(), 1u);
    preferences().set("SysChat_setting", std::string("off"));
    // The setting works when the lines are read, so it also hides what came before it was changed.
    EXPECT_TRUE(chat.linesOf(COUNTRY_CHAT).empty());
    chat.askForNews(COUNTRY_CHAT); // after a nap
    EXPECT_EQ(pageAsked(), std::pair(0, 10));
}

TEST_F(ChatLines, OneThatCrossesAPageIsNeitherLostNorDoubled)
{
    chat.GetChatCache(COUNTRY_CHAT, 0, 3);
    hearLine(lineNumber(9));
    hearHistory(COUNTRY_CHAT, linesNumbered(7, 9));
    EXPECT_EQ(told(), "+9<8<7");
    chat.GetChatCache(COUNTRY_CHAT, 3, 3);
    EXPECT_EQ(pageAsked(), std::pair(3, 3));
}

TEST_F(ChatLines, AnyAnswerEndsTheRequestForAPage)
{
    chat.GetChatCache(COUNTRY_CHAT, 0, 10);
    chat.GetChatCache(COUNTRY_CHAT, 0, 10);
    EXPECT_EQ(pagesAsked(), 1);
    hearHistory(COUNTRY_CHAT, {});
    chat.GetChatCache(COUNTRY_CHAT, 0, 10);
    EXPECT_EQ(pagesAsked(), 2);

    // This answer breaks off right after a huge number. Nothing of it reaches the chat, yet it
    // ends the request, so a third one can go out.
    CommandMessage cut(CMD_CHAT_MODULE, STC_CHAT_CACHE_BACK);
    cut.WriteByte(1);
    cut.WriteByte(1);
    cut.WriteInt(1'000'000'000'000);
    svrconn().dispatchcmd(cut);
    EXPECT_TRUE(chat.GetWorldChat().empty());
    chat.GetChatCache(COUNTRY_CHAT, 0, 10);
    EXPECT_EQ(pagesAsked(), 3);
}

TEST_F(ChatLines, APageThatNeverComesCanBeAskedForAgain)
{
    chat.GetChatCache(COUNTRY_CHAT, 0, 10);
    svrconn().close();
    scheduler().advance(0.1);
    chat.GetChatCache(COUNTRY_CHAT, 0, 10);
    EXPECT_EQ(pagesAsked(), 2);
}

// What was said while the line was down stands behind what is known, and what the player said reaches the
// server.
TEST_F(ChatLines, ThoseOfASilentTimeAreMadeUpFor)
{
    for (const ChatMessage &line : linesNumbered(1, 3))
        hearLine(line);
    chat.SendChatMsg(COUNTRY_CHAT, "anybody there?");
    told();
    chat.askForNews(COUNTRY_CHAT);
    hearHistory(COUNTRY_CHAT, linesNumbered(1, 5));
    EXPECT_EQ(told(), "+4+5");
    EXPECT_EQ(asked(CMD_GAME_CHAT, CTS_USER_CHAT), 2);
    chat.askForNews(COUNTRY_CHAT);
    hearHistory(COUNTRY_CHAT, linesNumbered(1, 5));
    EXPECT_EQ(told(), "");
}

TEST_F(ChatLines, OldOnesMakeRoomAndCanBeHadAgain)
{
    const int kept = int(ChatMgr::Kept);
    for (const ChatMessage &line : linesNumbered(1, kept + 50))
        hearLine(line);
    // Of Kept + 50 lines the first 50 are dropped, and a page from offset Kept on has to come from
    // the server.
    EXPECT_EQ(chat.GetWorldChat().front().content, "51");
    chat.GetChatCache(COUNTRY_CHAT, kept, 10);
    EXPECT_EQ(pageAsked(), std::pair(kept, 10));
}

TEST_F(ChatLines, EachRedPacketStandsOnceWhereItWasAnnouncedLast)
{
    joinAlliance(Lions);
    const auto packet = [](int id, int second) {
        return lineOfKind(UNION_CHAT, Chat_RedPacket, "0," + std::to_string(id), second);
    };
    hearLine(packet(5, 20));
    hearLine(packet(5, 30));
    chat.GetChatCache(UNION_CHAT, 1, 10);
    // Packet 5 is held with second 30, so its announcement of second 11 adds nothing; packet 4
    // differs in its number and goes in front.
    hearHistory(UNION_CHAT, {packet(4, 10), packet(5, 11)});
    const auto &lines = chat.GetAllianceChat();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].content, "0,4") << "another packet of the same sender";
    EXPECT_EQ(lines[1].sendTime, packet(5, 30).sendTime);
}

TEST_F(ChatLines, StayBehindWithTheAlliance)
{
    joinAlliance(Lions);
    hearLine(lineNumber(1, UNION_CHAT));
    EXPECT_EQ(chat.GetAllianceChat().size(), 1u);
    joinAlliance(Lions + 1);
    hearLine(lineNumber(2, UNION_CHAT));
    EXPECT_TRUE(chat.GetAllianceChat().empty());
    chat.GetChatCache(UNION_CHAT, 0, 10);
    EXPECT_EQ(pageAsked(), std::pair(0, 10));
}

TEST_F(ChatLines, AHornNamesTheAllianceAsItsManagerKnowsIt)
{
    joinAlliance(Lions, AORG_APOS_ELITE);
    itemCenter().sendCahrRadio(COUNTRY_CHAT, "hello");
    const std::string body = last(CMD_STORE_HOUSE, CTS_USE_MARQUEE).encode();
    CommandMessage alliance;
    alliance.WriteString("Lions");
    alliance.WriteInt(AORG_APOS_ELITE);
    alliance.WriteInt(Lions);
    // An empty message encodes to what precedes the fields. Cutting off that length leaves the
    // bytes of the three fields, which must stand in the request in this order.
    EXPECT_NE(body.find(alliance.encode().substr(CommandMessage().encode().size())), std::string::npos);
}
