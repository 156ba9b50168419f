/*
 * Drives the mail screens by taps and typing while the test answers for the server. arrives() and
 * serverSays() change the box, the open pages have to follow, and the tests read labels, buttons,
 * rows and outgoing requests to see whether they did. Covered are the list with its ticks, an
 * opened mail, the page for writing, the adviser who presents gifts and the line break in long
 * subjects. Where something moves or fades, advance() has to let time pass before the next tap
 * counts.
 */
#include "game/app/gallery/sampleKingdom.h"
#include "game/core/constants/items.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/samples/sampleMails.h"
#include "game/screens/mail/MailCellLayer.h"
#include "game/screens/mail/MailController.h"
#include "game/screens/mail/MailSendController.h"
#include "game/screens/mail/openMail.h"
#include "game/ui/screenJumps.h"
#include "support/MailScreenTest.h"
#include <optional>
#include <string>

using tutorial::Mail;
using tutorial::MailList;

struct MailPages : MailScreenTest {
    TableViewController &list() { return node<TableViewController>("list"); }
    // The box comes anew, as after a fallen line.
    void lists(std::initializer_list<Mail> box)
    {
        mailMgr().ReqMailList(5, 1);
        // The empty page ends the fetch; without it the refresh wouldn't be told and the open
        // pages would keep showing the old state.
        for (const MailList &page : {listOf(box), MailList()})
            serverSays(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, page);
    }
    // Ticking the same row twice takes the tick away again. The row must be one the table holds a
    // cell for at that moment.
    void tick(int row) { tapAt(list().getCellAtIndex(row)->find("btn_check")->worldBox().center()); }
};

TEST_F(MailPages, TheBarDeletesWhatIsTickedAndGoesWithTheAnswer)
{
    for (const int id : {7, 12, 9})
        arrives(id, newMail(MAIL_SYSTEM));
    open(make<MailController>(MailSortType::System));
    arrives(9, newMail(MAIL_SYSTEM));
    arrives(13, newMail(MAIL_GATHER));
    EXPECT_EQ(list().rows().size(), 3u) << "neither a mail that came again nor one of another sort";

    tick(1);
    EXPECT_TRUE(shows("btn_delete"));
    tick(1);
    EXPECT_FALSE(shows("btn_delete"));
    // The rows are 12, 9 and 7, so these ticks pick 12 and 7. The request names them by rising ID,
    // whatever the order of the ticks.
    tick(0);
    tick(2);
    tap("btn_delete");
    const MailList asked = *request<MailList>(CTS_MAIL_DEL_MAIL);
    ASSERT_EQ(asked.mail_size(), 2);
    EXPECT_EQ(asked.mail(0).mailid(), 7);
    EXPECT_EQ(asked.mail(1).mailid(), 12);

    // The server deletes just one of the two. It is still the answer to the page's own request, so
    // the bar goes and mail 12, now in row 0, loses its tick.
    serverSays(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK, listOf({numbered(7, {})}));
    EXPECT_EQ(list().rows().size(), 2u);
    EXPECT_FALSE(shows("btn_delete"));
    EXPECT_FALSE(list().getCellAtIndex(0)->find<CheckBox>("btn_check")->isChecked());
    EXPECT_FALSE(shows("nothing"));

    serverSays(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK, listOf({numbered(9, {}), numbered(12, {})}));
    EXPECT_TRUE(shows("nothing")) << "no bare sheet of paper";
}

TEST_F(MailPages, ALetterThatWasReadIsNotNewAnyMore)
{
    arrives(1, newMail(MAIL_SYSTEM));
    open(make<MailController>(MailSortType::System));
    EXPECT_TRUE(shows("img_read"));
    MailList read = listOf({numbered(1, {})});
    // The answer has to carry the player's own ID, as one for somebody else is ignored.
    read.set_playerid(Me);
    serverSays(CMD_GAME_MAIL, STC_MAIL_MAKE_MAIL_AS_READ_BACK, read);
    EXPECT_FALSE(shows("img_read"));
}

TEST_F(MailPages, WhatTheServerTakesBackLosesItsTickAlone)
{
    for (const int id : {7, 9, 12})
        arrives(id, newMail(MAIL_SYSTEM));
    open(make<MailController>(MailSortType::System));
    tick(0);
    tick(1);
    // No deletion was asked for here, so only the tick of the vanished mail 12 goes. Mail 9 moves
    // up to row 0 and must bring its tick along.
    serverSays(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK, listOf({numbered(12, {})}));
    EXPECT_TRUE(shows("btn_delete"));
    EXPECT_TRUE(list().getCellAtIndex(0)->find<CheckBox>("btn_check")->isChecked());
    // The fresh box no longer holds the ticked mail 9, so nothing is left for the bar to delete.
    lists({numbered(7, newMail(MAIL_SYSTEM))}); // the line has swallowed the answer to his deletion
    EXPECT_FALSE(shows("btn_delete"));
}

TEST_F(MailPages, AnOpenLetterKnowsThatItsGoodsWereTakenThoughTheAnswerIsLost)
{
    Mail gift = newMail(MAIL_ITEM, {{GOLD, 5}});
    arrives(1, gift);
    openMail(1);
    EXPECT_EQ(node<Button>("btn_left").text(), i18n("btn_get_attachment"));
    // The news comes with the refreshed box, not with the usual answer to a claim, and the open
    // page must turn its button from taking to deleting all the same.
    gift.set_attachmentstatus(int(PROCESSOR));
    lists({numbered(1, gift)});
    EXPECT_EQ(node<Button>("btn_left").text(), i18n("btn_delete_mail"));
}

TEST_F(MailPages, AnOpenReportIsToldANameThatComesAfterAFallenLine)
{
    constexpr std::int64_t Stranger = 5000;
    Mail news = newMail(MAIL_HERO_BECAPTURED);
    news.mutable_herorelease()->set_playerid(Stranger);
    arrives(1, news);
    openMail(1);
    // The box is filled anew while the report is open. The page has to go on with the fresh mail
    // 1, or it would miss the name that comes afterwards.
    lists({numbered(1, news)});
    introduce(Stranger, "Zoe");
    EXPECT_NE(text("lab_content").find("Zoe"), std::string::npos);
}

TEST_F(MailPages, ALetterThatArrivesMovesNoneThatIsInView)
{
    for (int id = 1; id <= 30; ++id)
        arrives(id, newMail(MAIL_SYSTEM));
    open(make<MailController>(MailSortType::System));
    list().tableView().showRow(20);
    const Node *letter = list().getCellAtIndex(20);
    const double place = letter->worldBox().y;
    arrives(31, newMail(MAIL_SYSTEM));
    // The new letter takes row 0, so the old row 20 becomes 21. The same cell must be kept at the
    // same height, which means the table scrolls along by one row.
    EXPECT_EQ(list().getCellAtIndex(21), letter);
    EXPECT_EQ(letter->worldBox().y, place);
}

TEST_F(MailPages, EveryKindOpensButABattleWithoutArmies)
{
    int id = 0;
    for (const Mail &mail : sampleMails(Me, Me + 1)) {
        SCOPED_TRACE(mail.messagetype());
        arrives(++id, mail);
        openMail(id);
        EXPECT_EQ(request<MailList>(CTS_MAIL_MAKE_MAIL_AS_READ)->mail(0).mailid(), id);
        ASSERT_EQ(stack->GetLayerLength(), 1);
        EXPECT_FALSE(stack->find<Label>("lab_content")->text().empty());
        // Closes the page again, so that a length of 1 in the next round proves that the next mail
        // opened its own.
        stack->popViewController();
    }
    // A battle result without armies has nothing to show, so the stack stays empty.
    arrives(++id, newMail(MAIL_BATTLE_RESULT));
    openMail(id);
    EXPECT_EQ(stack->GetLayerLength(), 0);
}

TEST_F(MailPages, ASpysNoticeLeadsToHisCityOnceItIsKnown)
{
    Mail spied = newMail(MAIL_INVESTIGATE_EARLYWAPEN);
    spied.mutable_investigate()->set_playerid(Me + 1);
    arrives(1, spied);
    openMail(1);
    advance(0.1);
    EXPECT_FALSE(shows("lab_message"));

    introduce(Me + 1, "Ben");
    // Name and city come in separate answers: the text needs the first, the button that leads to
    // the map needs the second.
    tutorial::NotityCityListPB cities;
    cities.add_listdata()->set_playerid(Me + 1);
    write(*cities.mutable_listdata(0)->mutable_point(), {55, 66});
    serverSays(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
    EXPECT_NE(text("lab_content").find("Ben"), std::string::npos);

    std::optional<Vec2> shown;
    const auto map =
        gViewEvent().on(event_tiaozhuang_world_change, [&](const MapPlace &place) { shown = place.point; });
    tapAt(node("lab_content").worldBox().center());
    advance(1);
    // The button closes the mail and sends the map to the point from the city answer.
    tap("btn_left");
    EXPECT_EQ(shown, (Vec2{55, 66}));
    EXPECT_EQ(stack->GetLayerLength(), 0);
}

TEST_F(MailPages, WhoIsRalliedAgainstReadsWhenTheArmiesSetOut)
{
    const MapPoint city{45, 50};
    worldMapMgr(); // hears of it
    SampleKingdom kingdom;
    auto &rally = *kingdom.city(city, Me, 8).add_bedeclarelist();
    rally.mutable_armyinfo()->set_playerid(Me + 1);
    // The 300 seconds left appear as 5:00. The time comes from the rally on the map; the mail
    // names just the two players and the defended place.
    rally.mutable_timeinfo()->set_remaining(300);
    rally.mutable_timeinfo()->set_interval(300);
    kingdom.tell();
    Mail called = newMail(MAIL_ALLIANCE_DECLARE);
    called.mutable_alliancedec()->set_atkplayerid(Me + 1);
    called.mutable_alliancedec()->set_defplayerid(Me);
    write(*called.mutable_alliancedec()->mutable_defpos(), city);
    arrives(1, called);
    openMail(1);
    advance(0.1);
    EXPECT_EQ(text("lab_latest"), i18n("text_email_alldec_gathering", {{"time", "5:00"}}));
}

TEST_F(MailPages, ALetterIsMaskedAndCanBeTranslatedAndBack)
{
    Mail letter = newMail(MAIL_CHAT);
    letter.set_content("asshole, asshole!");
    arrives(1, letter);
    openMail(1);
    advance(0.1);
    EXPECT_EQ(text("lab_content"), "***, ***!");
    // A translation carries the text it was made from, and the page takes it only if that matches
    // its own letter. The match is with the unmasked content, so the first call leaves the waiting
    // text in place.
    const auto translate = [](const char *asked) {
        gViewEvent().dispatch(event_chat_message_translate_refresh, Translation{"translated", asked});
    };
    tap("btn_translate");
    translate("another text");
    EXPECT_EQ(text("lab_content"), i18n("chat_translate"));
    translate("asshole, asshole!");
    EXPECT_EQ(text("lab_content"), "translated");
    // A second tap goes back to the letter, which must be masked as before.
    tap("btn_translate");
    EXPECT_EQ(text("lab_content"), "***, ***!");
}

TEST_F(MailPages, WritingKeepsItsLimits)
{
    introduce(Me + 1, "Ben");
    open(make<MailSendController>(MailDraft{.receiveList = {Me + 1, Me + 2}, .toAll = true}));
    // Me + 2 was never introduced, so his ID stands in for the name.
    EXPECT_EQ(text("lab_receivers"), "Ben, 1000003");
    auto &subject = node<TextField>("edit_subject"), &body = node<TextField>("edit_text");
    // The percent sign becomes an asterisk and the rest is cut after ten characters, so "5% more
    // gold" ends as "5* more go". Confirming the field must not change it again.
    subject.type("5% more gold");
    EXPECT_EQ(subject.text(), "5* more go");
    subject.enter();
    EXPECT_EQ(subject.text(), "5* more go");
    EXPECT_EQ(text("lab_subject_count"), "10/10");
    subject.setText("");

    // Blanks and line breaks alone don't make a letter, so it can't be sent yet. The emoji is then
    // dropped without touching what is there.
    body.type(" \n");
    EXPECT_FALSE(enabled("btn_left"));
    body.type("😀");
    EXPECT_EQ(body.text(), " \n");
    body.type(std::string(300, 'a'));
    EXPECT_EQ(text("lab_count"), "250/250");
    tap("btn_left");
    const Mail written = *request<Mail>(CTS_MAIL_SEND_MAIL);
    // The subject was emptied above, so a default title is filled in, and toAll makes it a mass
    // mail.
    EXPECT_EQ(written.title(), i18n("alliance_mail"));
    EXPECT_EQ(written.mailtype(), int(MASS_MAIL));
}

TEST_F(MailPages, ALetterStaysWithItsWriterUntilTheServerHasIt)
{
    open(make<MailSendController>(MailDraft{.receiveList = {Me + 1}}));
    node<TextField>("edit_text").type("Peace?");
    // With the gate shut nothing leaves the client, so the page and its text must stay.
    setGate([] { return false; });
    tap("btn_left");
    ASSERT_EQ(stack->GetLayerLength(), 1);
    EXPECT_EQ(node<TextField>("edit_text").text(), "Peace?");
    setGate([] { return true; });
    advance(0.1); // he is told that the line is down
    tap("btn_left");
    ASSERT_EQ(stack->GetLayerLength(), 1);
    Mail answer;
    answer.set_err(Err_Mail_Receiver);
    serverSays(CMD_GAME_MAIL, STC_MAIL_SEND_MAIL_BACK, answer);
    ASSERT_EQ(stack->GetLayerLength(), 1);
    EXPECT_EQ(node<TextField>("edit_text").text(), "Peace?");
    // The refusal has already settled the letter that was sent. A success now belongs to none from
    // this page and mustn't close it.
    serverSays(CMD_GAME_MAIL, STC_MAIL_SEND_MAIL_BACK, Mail());
    ASSERT_EQ(stack->GetLayerLength(), 1) << "that was another letter's";
    // The messages shown so far lie in front of the page and would catch the next tap.
    while (Node *window = foremostWindow())
        window->removeFromParent();
    advance(1);
    tap("btn_left");
    serverSays(CMD_GAME_MAIL, STC_MAIL_SEND_MAIL_BACK, Mail());
    EXPECT_EQ(stack->GetLayerLength(), 0);
}

TEST_F(MailPages, TheAdviserSpeaksOfEachGiftInTurn)
{
    int id = 0;
    // The adviser has words for the titles 101 to 123, so "100", "gift" and "124" are passed over.
    // Mail 3, titled "102", has been claimed, which leaves 101 and then 123.
    for (const char *title : {"100", "101", "102", "gift", "123", "124"}) {
        Mail gift = newMail(MAIL_SEND_DEFAULT_ITEM);
        gift.set_title(title);
        arrives(++id, gift);
    }
    serverSays(CMD_GAME_MAIL, STC_MAIL_GET_ITEM_MAIL_BACK, numbered(3, {})); // he has taken the second one
    advance(0.3);
    // This tap must be ignored: if it counted, the dialogue below would already be at 123.
    tap("Panel_13"); // too early
    advance(1);
    EXPECT_EQ(text("lab_dialogue"), i18n("mail_send_item_comment_101"));
    tap("Panel_13");
    advance(1);
    EXPECT_EQ(text("lab_dialogue"), i18n("mail_send_item_comment_123"));
    gViewEvent().backToWindow(); // as a tap does
    advance(0.2);
    EXPECT_FALSE(node("Panel_13").isTouchEnabled()) << "a veil that fades is in nobody's way";
    advance(0.8);
    EXPECT_FALSE(scene->find("GiftNode"));
}

TEST(MailRow, BreaksALongSubjectOnce)
{
    // A row takes 44 characters. A subject without a space is cut right there, 60 into 44 and 16;
    // otherwise the break goes behind the last fitting space.
    EXPECT_EQ(withRowBreak(std::string(60, 'a')), std::string(44, 'a') + "\n" + std::string(16, 'a'));
    EXPECT_EQ(withRowBreak(std::string(40, 'a') + " calls a rally"),
              std::string(40, 'a') + " \ncalls a rally");
    // U+2069 takes three bytes in UTF-8, so a cut after 44 bytes would fall inside it. The break
    // goes behind the following space instead.
    EXPECT_EQ(withRowBreak(std::string(43, 'a') + "\u2069 calls"), std::string(43, 'a') + "\u2069 \ncalls");
    // A subject that already has a line break gets no second one, however long its next line is.
    EXPECT_EQ(withRowBreak("a\n" + std::string(60, 'a')), "a\n" + std::string(60, 'a'));
}

using MailSamples = PageTest;

TEST_F(MailSamples, ThePresentThatWasPickedGoesWithTheLetter)
{
    // The sample page opens with a letter already written, which is why its content is checked
    // below without being typed.
    open("mail_compose");
    press("btn_add");
    press(nth("btn_buy_new", 1));
    press("btn_left");
    // Having a present makes the letter go out as CTS_MAIL_SEND_GIFT instead of
    // CTS_MAIL_SEND_MAIL, with one piece of what was picked.
    const auto sent = requests<Mail>(CMD_GAME_MAIL, CTS_MAIL_SEND_GIFT);
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(countsOf(sent[0].item()), (ObjectCounts{{RichFields1D, 1}}));
    EXPECT_EQ(sent[0].content(), "Peace it is. Meet me by the lake at dawn.");
}
