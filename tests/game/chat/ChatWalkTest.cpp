/*
 * Walks a player through the chat by taps and typing against a server world that the test can
 * reach directly, so what the screen shows can be held against what the server has stored. A walk
 * starts with enterAs, which returns the server's record of the player, and the helpers for the
 * last row need the chat page to be open. Other people speak straight into that world inside a
 * transaction. In the walk with two phones the same test body serves both players, and each takes
 * a different branch.
 */
#include "engine/files/Files.h"
#include "engine/sound/Sounds.h"
#include "engine/tree/Stage.h"
#include "engine/widget/CheckBox.h"
#include "game/app/gallery/sampleBattles.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/chat/DownloaderManager.h"
#include "game/model/chat/ExpressionDefine.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/chat/ChatController.h"
#include "game/screens/chat/chatPages.h"
#include "game/screens/reports/MailBattleResultController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/chat/chat.pb.h"
#include "localserver/mail/mail.h"
#include "localserver/writing.h"
#include "support/TwoPhonesWalk.h"
#include <cstdlib>
#include <memory>
#include <string>
#include <vector>

namespace
{
struct ChatWalk : GameWalk {
    // Waits for her own data and for a first line of the world chat, because later steps read the
    // last line there. The reference is to the server's player, so it shows later changes without
    // another lookup.
    Player &enterAs(const std::string &account)
    {
        startAs(account);
        enterGame();
        waitUntil([] { return otherMgr().GetOwnData() && !chatMgr().GetWorldChat().empty(); });
        advance(1);
        return *server.world.find(global().playerid);
    }
    void openChat()
    {
        tap("pancel_chat_content");
        ASSERT_TRUE(sees("editbox_name"));
    }
    void write(const char *field, const std::string &words)
    {
        tap(field);
        node<TextField>(field).type(words);
        node<TextField>(field).close();
    }
    Node &lastRow() { return *node<ListView>("list").items().back(); }
    // Rows share the names of their parts, so the part is sought inside the last row and tapped by
    // its place.
    void tapInLastRow(const char *part) { tapAt(lastRow().find(part)->worldBox().center()); }
    // Returns once the words are on screen, so that a tapInLastRow after it meets Ben's line and
    // not the one before.
    void benSays(const std::string &words)
    {
        server.world.transaction(
            [&] { publish(server.world, lineOf(*server.world.rolesOf("ben")[0], COUNTRY_CHAT, words)); });
        ASSERT_TRUE(reads(words));
    }
};
}

TEST_F(ChatWalk, WhoHasNoNameYetIsAskedForOneBeforeHeSpeaks)
{
    // The name is changed before she enters, so the phone starts out with it. openChat would fail
    // here, as it insists on the field for speaking.
    server.world.transaction([&] {
        Player &anna = *server.world.rolesOf("anna")[0];
        anna.state<saved::Role>().set_name("Player." + std::to_string(anna.id));
    });
    enterAs("anna");
    tap("pancel_chat_content");
    EXPECT_TRUE(sees("edit_name"));
}

TEST_F(ChatWalk, SpeaksReadsTranslatesAndFollowsALink)
{
    Player &anna = enterAs("anna");
    openChat();
    write("editbox_name", "مرحبا 你好 hello");
    tap("btn_send");
    ASSERT_TRUE(reads("مرحبا 你好 hello"));
    ASSERT_TRUE(waitUntil([&] { return !shows("img_quanquan"); }));
    EXPECT_EQ(anna.world.state<saved::Chat>().lines().rbegin()->content(), "مرحبا 你好 hello");

    benSays("先治伤兵，再谈报仇。"); // as residents do
    tapInLastRow("btn_translate");
    EXPECT_TRUE(reads("Heal first, take revenge later."));
    benSays("Bonjour");
    tapInLastRow("btn_translate");
    EXPECT_TRUE(reads("This can't be translated here."));
    tapInLastRow("btn_info");
    ASSERT_TRUE(sees("btn_shield"));
    advance(1);
    back();
    advance(1);

    benSays("Here X:60 Y:40");
    tapInLastRow("img_bubble");
    ASSERT_TRUE(reads("Go to X:60 Y:40 on the map?"));
    advance(1);
    tap("btn_left");
    EXPECT_TRUE(waitUntil([] { return gNavigationController()->isWorldMap(); }));
}

// Ben's phone starts when she has spoken, so he finds her line among the older ones; his answer comes live.
TEST_F(TwoPhonesWalk, ReadEachOtherInTheChat)
{
    // Only whether the variable is set counts: getenv gives null when it is absent, which makes
    // this Anna.
    const bool isBen = std::getenv(AnnasServer);
    const auto say = [this](const std::string &words) {
        type("editbox_name", words);
        tap("btn_send");
        ASSERT_TRUE(inTime([&] { return !shows("img_quanquan"); }));
    };
    startAs(isBen ? "ben" : "anna");
    ASSERT_TRUE(inTime([&] { return shows("btn_enter_game"); }));
    advance(1.5);
    tap("btn_enter_game");
    ASSERT_TRUE(inTime([] { return otherMgr().GetOwnData() && !chatMgr().GetWorldChat().empty(); }));
    openPage(ChatChannelPage);
    if (isBen) {
        ASSERT_TRUE(comes("مرحبا يا بن"));
        return say("你好 Anna");
    }
    say("مرحبا يا بن");
    startBensPhone();
    EXPECT_TRUE(comes("你好 Anna"));
    EXPECT_TRUE(benHasPassed());
}

// He pulls while the line is down, and the page comes by itself once it is back.
TEST_F(ChatWalk, OlderLinesAreWholeWhereOthersHaveSpokenWhileTheLineWasDown)
{
    // Ben's lines have their number as text and are dated by it: 1 lies 99 seconds back and 40
    // lies 60. A later call counts from a later clock, so 41 still comes after 40.
    const auto say = [this](int from, int to) {
        server.world.transaction([&] {
            for (int number = from; number <= to; ++number) {
                ChatLine line = lineOf(*server.world.rolesOf("ben")[0], COUNTRY_CHAT, std::to_string(number));
                line.set_time(serverTimeText(server.world.now() - 100 + number));
                publish(server.world, line);
            }
        });
    };
    constexpr int Last = 45;
    say(1, 40);
    enterAs("anna");
    server.dropLines();
    ASSERT_TRUE(waitUntil([] { return !isGateOpen(); }));
    // Published only once the gate has closed, or these five would reach her in the ordinary way
    // and none would be missed.
    say(41, Last);
    const ChatMgr::Lines &lines = chatMgr().GetWorldChat();
    const std::size_t before = lines.size();
    // Asked for without a connection, so the request has to outlast the drop. The offset is the
    // number of lines she holds, without the five she has missed.
    chatMgr().GetChatCache(COUNTRY_CHAT, int(before), 10);
    ASSERT_TRUE(waitUntil(isGateOpen));
    // The condition is never met, so this just lets the game run for a while, and a surplus line
    // has time to turn up too.
    waitUntil([] { return false; }, 5);
    EXPECT_EQ(lines.size(), before + 5 + 10);
    // The list must end in 45 without a gap or a repeat. Had she held 20 lines before, there would
    // be 35 now, number would start at 10 and the first line would have to read 11.
    for (int number = Last - int(lines.size()); const ChatMessage &line : lines)
        ASSERT_EQ(line.content, std::to_string(++number));
}

// Others go on speaking as she is back, before she has read what she missed.
TEST_F(ChatWalk, NothingIsMissingOrSaidTwiceAfterADropInABusyChannel)
{
    const auto benSpeaks = [this](const std::string &words) {
        advance(1.1); // his lines are told apart by their second
        server.world.transaction(
            [&] { publish(server.world, lineOf(*server.world.rolesOf("ben")[0], COUNTRY_CHAT, words)); });
    };
    enterAs("anna");
    const auto &saved = server.world.state<saved::Chat>().lines();
    benSpeaks("one");
    ASSERT_TRUE(waitUntil([] { return chatMgr().GetWorldChat().back().content == "one"; }));
    // On a slow server the line can be cut after "two" is stored but before her phone has heard
    // so, which is when it might be sent or shown twice.
    server.trouble.slow = 1;
    chatMgr().SendChatMsg(COUNTRY_CHAT, "two");
    ASSERT_TRUE(waitUntil([&] { return saved.rbegin()->content() == "two"; }));
    server.dropLines();
    ASSERT_TRUE(waitUntil([] { return !isGateOpen(); }));
    benSpeaks("three");
    ASSERT_TRUE(waitUntil(isGateOpen));
    // "three" fell into the gap and has to be fetched, while this one may come live before that is
    // done; the order must hold all the same.
    benSpeaks("four");
    waitUntil([] { return false; }, 6);

    std::vector<std::string> said, read;
    for (const ChatLine &line : saved)
        said.push_back(line.content());
    for (const ChatMessage &line : chatMgr().GetWorldChat())
        read.push_back(line.content);
    const std::vector<std::string> expected{"one", "two", "three", "four"};
    // The server's list is checked first, so that a difference in the second is the phone's. A
    // doubled "two" would make the tail two, two, three, four. With braces in place of the round
    // brackets this would be a vector of two iterators.
    EXPECT_EQ(std::vector(said.end() - 4, said.end()), expected);
    EXPECT_EQ(std::vector(read.end() - 4, read.end()), expected);
}

TEST_F(ChatWalk, WhoJoinsAnAllianceReadsWhatWasSaidThere)
{
    Player &anna = enterAs("anna");
    // Ben speaks before Anna is a member, so his line already belongs to the past when she joins.
    server.world.transaction([&] {
        Player &ben = *server.world.rolesOf("ben")[0];
        const std::int64_t aid = foundAlliance(ben, {});
        publish(server.world, lineOf(ben, UNION_CHAT, "We ride at dawn"));
        enterAlliance(anna, aid);
    });
    ASSERT_TRUE(waitUntil([] { return allianceBaseMgr().GetAllianceID() != 0; }));
    openPage(ChatChannelPage, UNION_CHAT);
    EXPECT_TRUE(reads("We ride at dawn"));
    EXPECT_TRUE(reads(i18n("text_email_all_join_content", {{"name", anna.name()}})));

    // Looks up the last line anew at each call, since the list grows. Without the written return
    // type the lambda would return a copy.
    const auto last = [&]() -> const auto &
    {
        return *anna.world.state<saved::Chat>().lines().rbegin();
    };
    write("editbox_name", "Aye");
    tap("btn_send");
    EXPECT_TRUE(waitUntil([&] { return last().content() == "Aye"; }));
    EXPECT_EQ(last().type(), int(UNION_CHAT));
    advance(6); // who speaks too often is refused
    tap("btn_smile");
    advance(1);
    tap("expression_3");
    EXPECT_TRUE(waitUntil([&] { return last().content() == ExpressionDefine::line(3); }));
    EXPECT_EQ(last().type(), int(UNION_CHAT));
}

TEST_F(ChatWalk, SoundsTheHornForGold)
{
    Player &anna = enterAs("anna");
    const std::int64_t gold = anna.count(GOLD);
    openChat();
    tap("btn_radio");
    advance(1);
    EXPECT_EQ(text("lab_cost"), "X1");
    EXPECT_FALSE(node<Button>("btn_send").isPrice());
    // Takes the last of them away while the panel is open, so the label and the button have to
    // change by themselves.
    server.world.transaction([&] { anna.change(CHAT_RADIO, -anna.count(CHAT_RADIO)); });
    EXPECT_TRUE(waitUntil([&] { return text("lab_cost") == "70"; })) << "he has blown the last one";
    EXPECT_TRUE(node<Button>("btn_send").isPrice()) << "or who taps on soon pays it";
    write("edit_radio", "Hear me");
    EXPECT_EQ(text("lab_count"), "7/50");
    tap("btn_send");
    EXPECT_TRUE(reads("[" + anna.name() + "]:Hear me"));
    EXPECT_TRUE(waitUntil([&] { return !shows("edit_radio"); }));
    EXPECT_EQ(anna.count(GOLD), gold - 70);
}

TEST_F(ChatWalk, SendsARedPacketAndTakesAShare)
{
    Player &veteran = enterAs("veteran");
    openChat();
    node<TabBar>("tabs").switchTab(2);
    // The place is kept so that the second tap lands there whatever the first has opened; no time
    // passes between the two.
    const Vec2 button = node("btn_redPacket").worldBox().center();
    tapAt(button), tapAt(button); // a double click
    advance(1);
    tap("btn_send");
    ASSERT_TRUE(reads(i18n("lab_click_get_red")));
    ASSERT_TRUE(waitUntil([&] { return !shows("slider_1"); }));
    // Read after the packet is sent, so that its cost doesn't hide the share.
    const std::int64_t gold = veteran.count(GOLD);
    tapInLastRow("img_bubble");
    closeRewards();
    EXPECT_TRUE(sees("lab_shares"));
    EXPECT_TRUE(reads("(" + i18n("lab_redPacket_isGet") + ")"));
    EXPECT_GT(veteran.count(GOLD), gold);
}

TEST_F(ChatWalk, SharesAReportAndOpensItFromTheChat)
{
    Player &anna = enterAs("anna");
    tutorial::Mail mail = sampleBattle(MAIL_BATTLE_RESULT, true);
    // The id from sendMail goes into the local copy, so the report opened below names the mail
    // that the server holds.
    server.world.transaction([&] { mail.set_mailid(sendMail(anna, mail)); });
    advance(3);
    tapAt({320, 150}); // the news of the victory
    advance(1);
    gNavigationController()->pushViewController(
        make<MailBattleResultController>(std::make_shared<BattleReport>(mail)));
    tap("img_share");
    ASSERT_TRUE(reads("5/5"));
    advance(1);
    tap("btn_alliance");
    EXPECT_FALSE(node<CheckBox>("btn_alliance").isChecked()) << "she has none";
    tap("btn_world");
    tap("btn_share");
    ASSERT_TRUE(reads(i18n("tip_share_success")));

    gNavigationController()->popToRootViewController();
    advance(3);
    openChat();
    tapInLastRow("img_bubble");
    EXPECT_TRUE(sees("txt_time"));
    EXPECT_FALSE(shows("img_share"));
}

TEST_F(ChatWalk, FetchesAVoiceAndLearnsOfABan)
{
    Player &anna = enterAs("anna");
    openChat();
    // The file that can't be had comes first, so the second also shows that a failed fetch doesn't
    // hold up the next.
    for (const char *file : {"gone.wav", "voice_1_1.wav"}) {
        server.world.transaction([&] {
            publish(server.world,
                    ofKind(Voice_chat, lineOf(anna, COUNTRY_CHAT, file + std::string("_time_2"))));
        });
        ASSERT_TRUE(waitUntil([&] { return chatMgr().GetWorldChat().back().content.starts_with(file); }));
        tapInLastRow("btn_downLoad");
    }
    const std::string path = DownloaderManager::pathOf("voice_1_1.wav");
    ASSERT_TRUE(waitUntil([&] { return sounds().heard().back() == path; }));
    EXPECT_FALSE(files().exists(DownloaderManager::pathOf("gone.wav")));
    EXPECT_FALSE(files().exists("voice_1_1.wav")) << "it is none of the game's own files";

    server.makeTrouble("ban", anna.id);
    write("editbox_name", "hello");
    tap("btn_send");
    // The times below are read from this optional, so the test has to stop here if it is still
    // empty.
    ASSERT_TRUE(waitUntil([] { return chatMgr().GetChatBan().has_value(); }));
    EXPECT_TRUE(reads(i18n("chat_ban", {{"begintime", chatMgr().GetChatBan()->beginTime},
                                        {"endtime", chatMgr().GetChatBan()->endTime}})));
}
