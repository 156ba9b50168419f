/*
 * Drives the chat page with touches, typing and simulated server messages, and reads the result
 * from its rows, its field and the banners. hearLine and hearHistory feed the chat manager, the
 * page follows, and rows() joins the contents of the rows from top to bottom. The page opens with
 * the ten newest lines it may show; older ones come on a pull, first those held, then those of the
 * server. advance() moves the clock where a notice, a slide or the pause between two lines has to
 * pass.
 */
#include "chatLines.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/sound/Sounds.h"
#include "engine/tree/Stage.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/chat/DownloaderManager.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/player/CommentMgr.h"
#include "game/screens/chat/ChatController.h"
#include "game/screens/chat/TextBoardCell.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "support/AllianceTest.h"
#include "support/MailScreenTest.h"
#include <algorithm>
#include <functional>
#include <string>
#include <vector>

namespace
{
struct ChatPage : MailScreenTest {
    void openChat(ChatType channel = COUNTRY_CHAT) { open(make<ChatController>(channel)); }
    ListView &list() { return node<ListView>("list"); }
    TextField &field() { return node<TextField>("editbox_name"); }
    std::string rows()
    {
        std::string contents;
        for (const Ref<Node> &row : list().items())
            contents += (contents.empty() ? "" : " ") + dynamic_cast<DialogCell &>(*row).line.content;
        return contents;
    }
    void hearLines(int first, int last)
    {
        for (const ChatMessage &line : linesNumbered(first, last))
            hearLine(line);
    }
    void pull()
    {
        list().jumpToTop();
        drag("list", {0, -200});
        advance(1);
    }
    // The default reply is the list as the phone asks for it, the other one the answer to blocking
    // somebody. The bare call of commentMgr() makes sure the manager is there before the message
    // comes.
    void block(std::int64_t player, int reply = STC_REQUEST_COMMENTS_BLACKLIST_BACK)
    {
        tutorial::AllianceMessageBoardPB blocked;
        blocked.add_blacklist(player);
        commentMgr();
        serverSays(CMD_COMMENTS_MODULE, reply, blocked);
    }
    void write(const std::string &words)
    {
        tap("editbox_name");
        field().type(words);
        field().close();
    }
    // Compares the whole text of a label, not a part of it, and doesn't ask whether the label is
    // visible.
    bool says(const std::string &words)
    {
        bool found = false;
        scene->forEach([&](Node &each) {
            const auto *label = dynamic_cast<Label *>(&each);
            found = found || (label && label->text() == words);
        });
        return found;
    }
};
}

TEST_F(ChatPage, AFullLineTakesNoMoreLetters)
{
    const std::string full(50, 'a'), tip = i18n("chat_line_full", {{"num", 50}});
    openChat();
    tap("editbox_name");
    field().type(full);
    EXPECT_TRUE(says(tip));
    field().type("b");
    EXPECT_EQ(field().text(), full);
    // Gives the tip from typing time to go, so that one found after sending could come only from
    // sending.
    advance(5);
    tap("btn_send");
    EXPECT_FALSE(says(tip)) << "all of it is sent";
}

TEST_F(ChatPage, WhoComesWhileSomebodySpeaksReadsTheLinesBeforeToo)
{
    hearLines(5, 5);
    openChat();
    hearHistory(COUNTRY_CHAT, linesNumbered(1, 4));
    EXPECT_EQ(rows(), "1 2 3 4 5");
}

TEST_F(ChatPage, BringsOlderLinesOnAPullInTheirOrder)
{
    block(666);
    hearLines(11, 22);
    openChat();
    EXPECT_EQ(rows(), "13 14 15 16 17 18 19 20 21 22");
    EXPECT_EQ(list().fromBottom(), 0);

    pull();
    std::vector<ChatMessage> older = linesNumbered(7, 10);
    older[1].playerID = 666;
    const double place = list().items().at(2)->worldBox().y;
    hearHistory(COUNTRY_CHAT, older);
    EXPECT_EQ(rows(), "7 9 10 11 12 13 14 15 16 17 18 19 20 21 22");
    EXPECT_NEAR(list().items().at(5)->worldBox().y, place, 1) << "what is in view stays";

    stage().turnWheel(list().worldBox().center(), {0, 99});
    advance(1);
    hearHistory(COUNTRY_CHAT, linesNumbered(5, 6));
    EXPECT_TRUE(rows().starts_with("5 6 7 9 ")) << "the mouse wheel brings them, too";
}

TEST_F(ChatPage, WhoBlocksAFloodReadsWhatOthersSaidBefore)
{
    hearLines(1, 15);
    for (ChatMessage line : linesNumbered(16, 40)) {
        line.playerID = 666;
        hearLine(line);
    }
    openChat();
    // The ten rows the page opened with, 31 to 40, are all his. They go, and the earlier lines
    // that are held take their place.
    block(666, STC_ADD_COMMENTS_BLACKLIST_BACK);
    EXPECT_EQ(rows(), "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15");
    EXPECT_NEAR(list().fromBottom(), 0, 1e-6);
    stack->popViewController();
    openChat();
    EXPECT_EQ(rows(), "6 7 8 9 10 11 12 13 14 15");
}

TEST_F(ChatPage, WhoBlocksSomebodyKeepsHisPlaceAndTheOthersRows)
{
    hearLines(1, 9);
    ChatMessage line = lineNumber(10);
    line.playerID = 666;
    hearLine(line);
    openChat();
    list().jumpToTop();
    // Holds the row itself, so the check below can tell the same row from a new one with the same
    // words.
    const Ref<Node> first = list().items().at(0);
    const double place = first->worldBox().y;
    block(666, STC_ADD_COMMENTS_BLACKLIST_BACK);
    advance(1);
    EXPECT_EQ(rows(), "1 2 3 4 5 6 7 8 9");
    EXPECT_EQ(list().items().at(0), first) << "a translation stands only there";
    EXPECT_NEAR(first->worldBox().y, place, 1);
}

TEST_F(ChatPage, WhoBlocksSomebodyReadsNoMoreOfHimThoughTheAnswerIsLost)
{
    std::vector<ChatMessage> lines = linesNumbered(1, 5);
    lines[2].playerID = 666;
    for (const ChatMessage &line : lines)
        hearLine(line);
    openChat();
    EXPECT_EQ(rows(), "1 2 3 4 5");
    block(666); // as the phone asks for after each dropped line
    EXPECT_EQ(rows(), "1 2 4 5");
}

TEST_F(ChatPage, NoLineIsMissingThoughItOpensAnewWhileOlderOnesAreOnTheirWay)
{
    hearLines(11, 30);
    openChat();
    pull();
    pull(); // asks the server
    stack->popViewController();
    openChat();
    const std::string newest = "21 22 23 24 25 26 27 28 29 30", held = "11 12 13 14 15 16 17 18 19 20 ";
    // The page that asked for these lines is closed. Put straight above 21 they would leave a gap
    // from 11 to 20, so they wait until the held ones have been pulled in.
    hearHistory(COUNTRY_CHAT, linesNumbered(1, 10));
    EXPECT_EQ(rows(), newest);
    pull();
    EXPECT_EQ(rows(), held + newest);
    pull();
    EXPECT_EQ(rows(), "1 2 3 4 5 6 7 8 9 10 " + held + newest);
}

TEST_F(ChatPage, ARedPacketStandsWhereItWasAnnouncedLast)
{
    joinAlliance(Lions);
    openChat(UNION_CHAT);
    hearLine(lineOfKind(UNION_CHAT, Chat_RedPacket, "0,5", 1));
    hearLine(lineNumber(2, UNION_CHAT));
    hearLine(lineOfKind(UNION_CHAT, Chat_RedPacket, "0,5", 3));
    EXPECT_EQ(rows(), "2 0,5");
}

TEST_F(ChatPage, AsksForOlderLinesThoughItsOwnDoNotFillIt)
{
    hearLines(5, 5);
    openChat();
    // Ends the request made on opening; while that one is on its way, the pull could send none of
    // its own.
    hearHistory(COUNTRY_CHAT, {});
    int requests = 0;
    svrconn().overhear = [&](const CommandMessage &message) { requests += message.Cmd() == CMD_CHAT_MODULE; };
    pull();
    svrconn().overhear = nullptr;
    EXPECT_EQ(requests, 1);
}

TEST_F(ChatPage, FollowsNewLinesUnlessThePlayerReadsOldOnes)
{
    hearLines(1, 10);
    openChat();
    list().setOffset({0, -129});
    hearLines(11, 11);
    EXPECT_EQ(list().fromBottom(), 0);

    list().setOffset({0, -130});
    hearLines(12, 12);
    EXPECT_GT(list().fromBottom(), 130);
    tap("btn_news");
    EXPECT_EQ(list().fromBottom(), 0);
    EXPECT_FALSE(shows("btn_news"));
}

TEST_F(ChatPage, ALongTranslationIsReadFromItsBeginningAndTheNewestLinesAreFollowed)
{
    hearLines(1, 10);
    openChat();
    // Presses the button and then plays the translator's answer, which finds its row by the
    // original content.
    const auto translate = [&](Node &row) {
        tap(row.part("btn_translate"));
        const std::string words =
            "Fifty letters of Chinese easily become two hundred in English, which need six "
            "lines or more, and the writing box may hide none of them from who reads on.";
        gViewEvent().dispatch(event_chat_message_translate_refresh,
                              Translation{words, dynamic_cast<DialogCell &>(row).line.content});
    };
    translate(*list().items().back());
    EXPECT_EQ(list().fromBottom(), 0);

    // Looks for the topmost row whose btn_info nothing covers. When the row has grown, that button
    // must still be free, so the beginning stays in view.
    const auto first = std::ranges::find_if(
        list().items(), [](const Ref<Node> &row) { return obstacleTo(row->part("btn_info")).empty(); });
    translate(**first);
    EXPECT_EQ(obstacleTo((*first)->part("btn_info")), "");
}

TEST_F(ChatPage, DoesNotGrowInAFloodAndLosesNothing)
{
    openChat();
    hearHistory(COUNTRY_CHAT, {});
    hearLines(1, 100);
    EXPECT_EQ(list().items().size(), ChatController::MostRows);
    pull();
    EXPECT_TRUE(rows().starts_with("51 52 53 54 55 56 57 58 59 60 61 62")) << rows();
    // The player now reads old lines, so the rows are no longer cut to MostRows. The list grows
    // until the manager itself drops lines, at Kept.
    hearLines(101, 420);
    EXPECT_EQ(list().items().size(), ChatMgr::Kept);
}

TEST_F(ChatPage, SendsALineEveryFiveSeconds)
{
    openChat();
    write("hello");
    write("😀");
    tap("btn_send");
    EXPECT_EQ(rows(), "hello");
    EXPECT_TRUE(shows("img_quanquan"));
    // A copy of the player's own line comes back as the server's echo, which ends the turning
    // wheel.
    hearLine(ChatMessage(chatMgr().GetWorldChat().back()));
    EXPECT_FALSE(shows("img_quanquan"));

    // Ten letters too many are cut off. The refused line stays in its field and goes out once five
    // seconds have passed.
    write(std::string(60, 'a'));
    tap("btn_send");
    EXPECT_TRUE(says(i18n("chat_cooling_content")));
    EXPECT_EQ(field().text(), std::string(50, 'a'));
    ASSERT_TRUE(gViewEvent().backToWindow());
    advance(5);
    tap("btn_send");
    EXPECT_EQ(list().items().size(), 2u);
}

TEST_F(ChatPage, WordsStayInTheirFieldWhileTheConnectionIsDown)
{
    openChat();
    setGate([] { return false; });
    write("hello");
    tap("btn_send");
    EXPECT_EQ(field().text(), "hello");
    EXPECT_EQ(rows(), "");
    setGate([] { return true; });
    tap("btn_send");
    EXPECT_EQ(rows(), "hello");
}

// The line fell before the server could say so. Its clock is another one.
TEST_F(ChatPage, TheWheelGoesWhenTheHistoryHasTheLine)
{
    openChat();
    hearHistory(COUNTRY_CHAT, {});
    // The server's time for the line is 90 seconds ahead or one behind, so the two can't be
    // matched by equal times.
    for (const std::int64_t late : {90, -1}) {
        chatMgr().SendChatMsg(COUNTRY_CHAT, "hello");
        EXPECT_TRUE(list().items().back()->find("img_quanquan")->isVisible());
        chatMgr().askForNews(COUNTRY_CHAT);
        ChatMessage heard = chatMgr().GetWorldChat().back();
        heard.sendTime = activityMgr().getServerTimeStr(late);
        hearHistory(COUNTRY_CHAT, {heard});
        EXPECT_FALSE(list().items().back()->find("img_quanquan")->isVisible()) << late;
        // Gets past the 90 seconds by which the first hello was ahead, so the second counts as a
        // line of its own and both stand in the rows.
        advance(200);
    }
    EXPECT_EQ(rows(), "hello hello");
}

TEST_F(ChatPage, SendsEmoticonsToTheChannelThatIsShown)
{
    joinAlliance(Lions);
    openChat(UNION_CHAT);
    const auto toggle = [this] {
        tap("btn_smile");
        advance(0.6);
    };
    toggle();
    drag("pages", {-400, 0});
    advance(1);
    const Vec2 face = node("expression_13").worldBox().center();
    // Two quick clicks on the same spot. Its place is taken beforehand, because the panel may
    // already be moving at the second.
    for (int click = 0; click < 2; ++click) {
        stage().touch(TouchPhase::Began, 0, face);
        stage().touch(TouchPhase::Ended, 0, face);
        advance(0.1);
    }
    advance(0.6);
    EXPECT_EQ(chatMgr().GetAllianceChat().at(0).content, "#13");

    node<TabBar>("tabs").switchTab(1);
    toggle();
    tap("expression_14");
    EXPECT_TRUE(says(i18n("chat_cooling_content")));
    ASSERT_TRUE(gViewEvent().backToWindow());
    advance(0.5);
    tapAt({320, 700});
    advance(0.6);
    toggle();
    tap("expression_14");
    EXPECT_EQ(rows(), "#14");
}

TEST_F(ChatPage, LeadsWhoHasNoAllianceToOne)
{
    openChat();
    TabBar &tabs = node<TabBar>("tabs");
    tabs.switchTab(2);
    EXPECT_TRUE(stack->isViewRepeat("AllianceCreateController"));
    EXPECT_EQ(tabs.selected(), 1);

    stack->popToRootViewController();
    joinAlliance(Lions);
    openChat(UNION_CHAT);
    gViewEvent().dispatch(event_beremove_alliance);
    EXPECT_TRUE(stack->isViewRepeat("AllianceCreateController"));
    // One page above the root: the new page has taken the chat's place instead of lying on it.
    EXPECT_EQ(stack->GetLayerLength(), 1);
}

TEST_F(ChatPage, LeadsToARallyOnlyWhileItWaits)
{
    joinAlliance(Lions, AORG_APOS_MEMBER, {{Layla}});
    openChat(UNION_CHAT);
    const std::string now = activityMgr().getServerTimeStr();
    // Both times are now, so the waiting is already over.
    ChatMessage call = lineOfKind(UNION_CHAT, Chat_Declare_War, "0,1=" + now + "=" + now);
    const auto answer = [&] {
        hearLine(call);
        tapAt(list().items().back()->find("img_bubble")->worldBox().center());
        advance(0.3);
    };
    answer();
    EXPECT_TRUE(says(i18n("massFinished")));

    // The second time is ten minutes ahead, so only the sender decides: Layla + 1 isn't among the
    // members; Layla is, and the tap leads back to the root.
    call.content = "0,1=" + now + "=" + activityMgr().getServerTimeStr(600);
    call.playerID = Layla + 1;
    advance(3);
    answer();
    EXPECT_TRUE(says(i18n("playerleaveAlliance")));

    call.playerID = Layla;
    advance(3);
    answer();
    EXPECT_EQ(stack->GetLayerLength(), 0);
}

TEST_F(ChatPage, PlaysAVoiceInPlaceOfTheMusic)
{
    files().write(DownloaderManager::pathOf("a.ogg"), "voice");
    hearLine(lineOfKind(COUNTRY_CHAT, Voice_chat, "a.ogg_time_3.2"));
    openChat();
    EXPECT_EQ(text("lab_seconds"), "4\"");
    // Four ways to end it: a second tap, the 4 seconds to which 3.2 is rounded up, the background
    // and leaving the page. Leaving comes last because the page is gone after it.
    for (const auto &end : std::vector<std::function<void()>>{
             [this] { tap("btn_downLoad"); }, [this] { advance(4.1); },
             [] { gViewEvent().dispatch(event_enter_background); }, [this] { stack->popViewController(); }}) {
        tap("btn_downLoad");
        EXPECT_TRUE(shows("ani_playing"));
        EXPECT_EQ(sounds().heard().back(), DownloaderManager::pathOf("a.ogg"));
        EXPECT_EQ(sounds().music(), "");
        end();
        EXPECT_FALSE(shows("ani_playing"));
        EXPECT_NE(sounds().music(), "");
    }
}

TEST_F(ChatPage, BannersComeOneAfterTheOtherPeopleFirst)
{
    ChatMessage king = lineOfKind(MARQUEE_CHAT, Chat_Throne_King_Login, ""),
                horn = lineOfKind(COUNTRY_CHAT, Chat_Radio, "unwanted");
    king.playerID = horn.playerID = 666; // he is silenced, what the kingdom says of him isn't
    hearLine(king);
    // Heard before the blocking, this horn is still waiting when block() comes and must drop out
    // of the queue; the one heard afterwards must not get in.
    hearLine(horn);
    block(666);
    hearLine(horn);
    hearLine(lineOfKind(COUNTRY_CHAT, Chat_Radio, "first"));
    chatMgr().GetChatCache(COUNTRY_CHAT, 1, 10);
    // A horn from the history isn't news and raises no banner.
    hearHistory(COUNTRY_CHAT, {lineOfKind(COUNTRY_CHAT, Chat_Radio, "long ago", 1)});
    EXPECT_FALSE(shows("TextBoardCell")) << "before the main screen stands";

    global().gameStatus = gameStatusEnum::Home;
    hearLine(lineOfKind(COUNTRY_CHAT, Chat_Radio, "second"));
    // The checks fall at 7, 10, 19 and 33 seconds: first, second, the king, nothing. The king was
    // heard before the horns but waits until they are through.
    advance(7);
    EXPECT_TRUE(says("[Layla]:first") && !says("[Layla]:second"));
    advance(3);
    EXPECT_TRUE(says("[Layla]:second") && !says("[Layla]:first"));
    advance(9);
    EXPECT_TRUE(says("Make way! King Layla has arrived."));
    advance(14);
    EXPECT_FALSE(shows("TextBoardCell"));
}

TEST_F(ChatPage, AHornLeavesTheScreenFreeWhateverItSays)
{
    std::string wide;
    // U+FDFD is one character as wide as a whole phrase, so the number of letters says little
    // about the room they take.
    for (int i = 0; i < 40; ++i)
        wide += "\uFDFD ";
    global().gameStatus = gameStatusEnum::Home;
    hearLine(lineOfKind(COUNTRY_CHAT, Chat_Radio, wide));
    advance(1);
    EXPECT_LT(node("TextBoardCell").height(), 120);
}

TEST_F(ChatPage, TellsHowOldALineIsAlsoInSummer)
{
    // In July this zone has summer time, two hours ahead of UTC. If one of the two times were read
    // as winter time, the 12 minutes would be off by an hour.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    tutorial::TimeInfoPB now;
    now.set_begintime("2016-07-04 12:00:00");
    activityMgr();
    serverSays(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, now);
    ChatMessage line = lineNumber(1);
    for (const auto &[time, age] : {std::pair{"2016-07-04 11:48:00", convertTimeToTimeBeforeString(12 * 60)},
                                    {"2016-07-04 11:59:30", ""}}) {
        line.sendTime = time;
        hearLine(line);
        openChat();
        EXPECT_EQ(list().items().back()->find<Label>("labshowTime")->text(), age);
    }
}

TEST_F(ChatPage, ABubbleIsAsHighAsItsWordsAlsoInAnotherLanguage)
{
    hearLines(1, 3);
    openChat();
    const Ref<Node> first = list().items().at(0), second = list().items().at(1);
    const double before = first->height();
    tap(*first->find("btn_translate"));
    gViewEvent().dispatch(
        event_chat_message_translate_refresh,
        Translation{"This takes far more letters than what she has said, and so three lines", "1"});
    EXPECT_GT(first->height(), before + 50);
    // Coordinates grow upwards, so the bottom of the first row must meet the top of the second:
    // the growth has to move the neighbours, too.
    EXPECT_NEAR(first->worldBox().y, second->worldBox().y + second->height(), 1);
}
