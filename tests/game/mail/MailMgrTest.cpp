/*
 * Checks the mail box as the client keeps it: how it is fetched in pages, how the server's answers
 * change it, and how the kinds of mail become titles, lines and text. The tests play the server.
 * They look at what was asked with request() or asked(), answer with say() or arrives(), and then
 * compare the box, the counts by sort or the finished text. The fixture makes Me the player and
 * gathers the box's change events in their order.
 */
#include "game/model/mail/MailMgr.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/alliance.h"
#include "game/core/constants/items.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/mail/MailSections.h"
#include "game/model/mail/mailTexts.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/samples/sampleMails.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "support/MailTest.h"
#include <string>
#include <vector>

using tutorial::Mail;
using tutorial::MailList;

struct MailBox : GameTest {
    static constexpr std::int64_t Me = 1000001, Other = 1000002;
    MailBox() { playerMgr().SetPayerid(Me); }

    std::vector<OperateType> changes;
    // Declared after changes, so it is destroyed first and no late event can reach a vector that
    // is gone. As a member it is also set up before the constructor's body gives the player his
    // ID.
    const Subscription listening = mailMgr().addModuleEventListener(
        [this](const MailChange &change) { changes.push_back(change.type); });
};

TEST_F(MailBox, IsFetchedPageByPageUntilAnEmptyOne)
{
    mailMgr().ReqMailList(5, 1);
    std::vector<int> starts;
    // Each request starts behind what has come so far, counting from 1: 1, then 1+5=6, 6+5=11 and
    // 11+2=13. The short page of two doesn't end the fetch; the empty one does, and the change is
    // told only then.
    for (const int size : {5, 5, 2, 0}) {
        EXPECT_TRUE(changes.empty());
        starts.push_back(request<MailList>(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST).start());
        MailList page;
        page.set_size(size);
        for (int i = 0; i < size; ++i)
            *page.add_mail() = numbered(starts.back() + i, newMail(MAIL_SYSTEM));
        say(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, page);
    }
    EXPECT_EQ(starts, (std::vector{1, 6, 11, 13}));
    EXPECT_EQ(asked(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST), 4);
    EXPECT_EQ(changes, std::vector{OperateType::REFRESHLIST});
    EXPECT_EQ(MailLogic::GetNewSize(), 12);
    // Within a sort the highest ID stands first.
    EXPECT_EQ(MailLogic::GetMailListBySort(MailSortType::System).front()->mailID, 12);
}

TEST_F(MailBox, IsWholeOnceAPageBringsNothingNew)
{
    mailMgr().ReqMailList(5, 1);
    MailList all;
    for (int id = 1; id <= 7; ++id)
        *all.add_mail() = numbered(id, newMail(MAIL_SYSTEM));
    // The first answer brings seven new mails and causes a second request. The second brings the
    // same seven, which ends the fetch without an empty page, and the third causes neither a
    // request nor another event.
    for (int pages = 0; pages < 3; ++pages) // whatever is asked for
        say(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, all);
    EXPECT_EQ(asked(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST), 2);
    EXPECT_EQ(changes, std::vector{OperateType::REFRESHLIST});
    EXPECT_EQ(MailLogic::GetNewSize(), 7);
}

// The server knows them by their places, which a deletion or a full box shifts.
TEST_F(MailBox, KeepsWhatIsStillInItWhenItChangesWhileItIsFetched)
{
    std::vector<std::int64_t> box;
    for (std::int64_t id = 1; id <= 12; ++id)
        box.push_back(id);
    // Plays the server for one request: start counts from 1, hence the minus 1, and near the end
    // of the box the page is shorter than asked. The result tells whether the page held anything,
    // which keeps rest() going until an empty one.
    const auto answer = [&] {
        const auto wanted = request<MailList>(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST);
        MailList page;
        for (int at = wanted.start() - 1; at < int(box.size()) && page.mail_size() < wanted.size(); ++at)
            *page.add_mail() = numbered(box[std::size_t(at)], newMail(MAIL_SYSTEM));
        say(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, page);
        return page.mail_size() > 0;
    };
    const auto fetch = [&] {
        mailMgr().ReqMailList(5, 1);
        answer();
    };
    const auto rest = [&] {
        while (answer()) {
        }
        std::vector<std::int64_t> held;
        // mails() goes from the highest ID down, so each ID is put in front to give the rising
        // order of box.
        for (const auto &[id, mail] : mailMgr().mails())
            held.insert(held.begin(), id);
        return held;
    };
    fetch();
    ASSERT_EQ(rest(), box);

    fetch();
    // The first page brought 1 to 5. With 1 to 3 gone, place 6 holds mail 9, so simply going on
    // there would lose 6, 7 and 8.
    box.erase(box.begin(), box.begin() + 3);
    say(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK, listOf({numbered(1, {}), numbered(2, {}), numbered(3, {})}));
    EXPECT_EQ(rest(), box) << "after a deletion";

    fetch();
    // The box now runs from 5 to 13 while the client has seen 4 to 8. Place 6 holds mail 10, so 9
    // would be lost, and 4 must not stay behind.
    box.erase(box.begin());
    box.push_back(13);
    arrives(13, newMail(MAIL_SYSTEM));
    EXPECT_EQ(rest(), box) << "after a new mail has taken the place of the oldest";

    fetch();
    // The fetch starts over while the first is unfinished. Mails of the broken one must neither be
    // missing nor confuse the new count.
    fetch(); // the line has dropped
    EXPECT_EQ(rest(), box);
}

TEST_F(MailBox, SortsLettersByTheirBoxAndCountsNoBlockedSender)
{
    const std::pair<MailType, MailSortType> cases[] = {{PERSON_MAIL, MailSortType::Info},
                                                       {NOTICE_MAIL, MailSortType::Info},
                                                       {MASS_MAIL, MailSortType::Alliance},
                                                       {BATTLE_MAIL, MailSortType::System}};
    for (const auto &[box, sort] : cases) {
        Mail letter = newMail(MAIL_CHAT);
        letter.set_mailtype(int(box));
        // Only the personal letter comes from Other, so blocking him takes Info from two to one
        // and the whole box from four to three.
        letter.set_sender(box == PERSON_MAIL ? Other : Me);
        // The number of the box serves as the mail's ID too, which keeps the four letters apart.
        EXPECT_EQ(arrives(int(box), letter)->sort(), sort);
    }
    EXPECT_EQ(MailLogic::GetNewSizeBySort(MailSortType::Info), 2);
    tutorial::AllianceMessageBoardPB blocked;
    blocked.add_blacklist(Other);
    say(CMD_COMMENTS_MODULE, STC_REQUEST_COMMENTS_BLACKLIST_BACK, blocked);
    EXPECT_EQ(MailLogic::GetNewSizeBySort(MailSortType::Info), 1);
    EXPECT_EQ(MailLogic::GetNewSize(), 3);
}

TEST_F(MailBox, ChangesOnlyByWhatTheServerGrants)
{
    const MailPtr mail = arrives(7, newMail(MAIL_ITEM, {{GOLD, 5}}));
    // Mail 8 isn't in the box. The list is first sent in another player's name, which must change
    // nothing, and then in the player's own.
    MailList named = listOf({numbered(7, {}), numbered(8, {})});
    named.set_playerid(Other);
    say(CMD_GAME_MAIL, STC_MAIL_MAKE_MAIL_AS_READ_BACK, named);
    EXPECT_EQ(mail->mailStatus, UNREAD_MAIL);
    named.set_playerid(Me);
    say(CMD_GAME_MAIL, STC_MAIL_MAKE_MAIL_AS_READ_BACK, named);
    EXPECT_EQ(mail->mailStatus, READ_MAIL);

    Mail claim = numbered(7, {});
    // An answer with an error shows a message and leaves the goods unclaimed; the same answer
    // without one marks them as taken.
    claim.set_err(Err_STOREHOUSE_FULLED);
    say(CMD_GAME_MAIL, STC_MAIL_GET_ITEM_MAIL_BACK, claim);
    EXPECT_EQ(mail->attachmentStatus, UNPROCESSOR);
    EXPECT_EQ(messages.size(), 1u);
    say(CMD_GAME_MAIL, STC_MAIL_GET_ITEM_MAIL_BACK, numbered(7, {}));
    EXPECT_EQ(mail->attachmentStatus, PROCESSOR);

    int deleted = 0;
    const auto hears =
        gViewEvent().on(event_mail_delet_back, [&](const MailsDeleted &so) { deleted = so.delNum; });
    say(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK, named);
    // The number is that of the mails named in the answer, so 8 counts although the box never held
    // it.
    EXPECT_EQ(deleted, 2);
    EXPECT_FALSE(mailMgr().GetMailItem(7));
}

TEST_F(MailBox, APresentNeedsAPigeonAndARefusedLetterSaysWhy)
{
    const Letter letter{.content = "For you", .receivers = {Other}, .gift = SpeedUp15M};
    mailMgr().SendMail(letter);
    EXPECT_EQ(asked(CMD_GAME_MAIL, CTS_MAIL_SEND_GIFT), 0);
    gain(CARRIER_PIGEON, 1);
    mailMgr().SendMail(letter);
    const auto sent = request<Mail>(CMD_GAME_MAIL, CTS_MAIL_SEND_GIFT);
    EXPECT_EQ(countsOf(sent.item()), (ObjectCounts{{SpeedUp15M, 1}}));
    EXPECT_EQ(sent.messagetype(), int(MAIL_CARRIER_PIGEON));

    Mail refusal;
    refusal.set_err(Err_Mail_Receiver);
    say(CMD_GAME_MAIL, STC_MAIL_SEND_MAIL_BACK, refusal);
    // The first message comes from the try without a pigeon, which never reached the server, and
    // the second from the server's refusal.
    EXPECT_EQ(messages, (std::vector{i18n("tip_errdefine_3120"), i18n("tip_errdefine_3122")}));
}

TEST_F(MailBox, EveryKindReadsInEveryLanguageAlsoAboutAStranger)
{
    std::vector<Mail> mails = sampleMails(Me, Other);
    for (int what = int(opType_Join); what <= int(opType_ShopItem); ++what) {
        auto &notice = *mails.emplace_back(newMail(MAIL_ALLIANCE_EVENT_MSG)).mutable_alliancemessage();
        // Nothing but the kind is set, so the texts must also read well without names, amounts or
        // places.
        notice.set_optype(what);
    }
    for (int gift = 101; gift <= 123; ++gift)
        mails.emplace_back(newMail(MAIL_SEND_DEFAULT_ITEM)).set_title(std::to_string(gift));
    using enum LanguageType;
    for (const LanguageType language : {ENGLISH, CHINESE, TRADITIONALCHINESE, ARABIC}) {
        setGameLanguage(language);
        for (const Mail &each : mails) {
            SCOPED_TRACE(each.messagetype());
            // Each mail comes under ID 1 and takes the place of the one before it.
            const MailPtr mail = arrives(1, each);
            const std::string text = noticeText(*mail);
            EXPECT_FALSE(mail->tabTitle.empty() || mail->tabSubTitle.empty() || text.ends_with("\n")) << text;
            EXPECT_EQ(text.find("nil"), std::string::npos) << text;
        }
    }
}

TEST_F(MailBox, NamesAStrangerByIdUntilHisRecordComes)
{
    Mail alert = newMail(MAIL_EARLYWARN);
    alert.mutable_earlywarn()->mutable_armydata()->set_playerid(Other);
    write(*alert.mutable_earlywarn()->mutable_armydata()->mutable_outpoint(), {12, 34});
    EXPECT_EQ(arrives(1, alert)->content, "1000002 (12, 34) has sent it. Make ready!");
    // The name looks like placeholders of the text functions and must appear letter for letter.
    // The mail arrived before the name did, so its content has to be put together again.
    introduce(Other, "%{X} %s");
    EXPECT_EQ(mailMgr().GetMailItem(1)->content, "%{X} %s (12, 34) has sent it. Make ready!");

    Mail captured = newMail(MAIL_HERO_BECAPTURED);
    captured.mutable_herorelease()->set_playerid(Other);
    EXPECT_FALSE(arrives(2, captured)->point) << "his city isn't known";
}

TEST_F(MailBox, ARallysTitleSaysAgainstWhomItGoes)
{
    introduce(Me, "Anna");
    introduce(Other, "Ben");
    Mail call = newMail(MAIL_ALLIANCE_DECLARE);
    call.mutable_alliancedec()->set_atkplayerid(Other);
    call.mutable_alliancedec()->set_defplayerid(Me);
    EXPECT_EQ(arrives(1, call)->tabSubTitle, "Ben calls a rally against Anna");
}

TEST_F(MailBox, NobodyIsNotThePlayer)
{
    introduce(Me, "Anna");
    EXPECT_EQ(otherMgr().GetOwnData()->playerName, "Anna");
    // ID 0 stands for no player. It must yield no record, not the player's own, and cause no
    // request to the server.
    EXPECT_FALSE(otherMgr().GetPlayerData(0));
    EXPECT_EQ(asked(CMD_GAME_INIT, CTS_GET_PLAYER_BYID), 0);
}

TEST_F(MailBox, ARansomIsAPriceAndNoPresent)
{
    const MailPtr mail = arrives(1, newMail(MAIL_RANSOM, {{GOLD, 350}}));
    // The goods in a ransom are what is demanded, so they mustn't be offered for taking; the
    // amount stands in the second line instead.
    EXPECT_TRUE(mail->attachments().empty());
    const MailLines lines = noticeLines(*mail);
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(std::pair(lines[0].title, lines[1].right), std::pair(i18n("mail_ransom"), std::string("350")));
}

TEST_F(MailBox, ListsAMedalsRewardOnceAndOpensOnlySafeLinks)
{
    Mail medal = newMail(MAIL_THRONE_MEDAL_OF_HONOR);
    medal.mutable_thronemedalofhonor()->set_type("KILL");
    write(*medal.mutable_rankinfo()->mutable_reward(), {{GOLD, 300}});
    const MailPtr mail = arrives(1, medal);
    EXPECT_EQ(noticeLines(*mail).size(), 2u) << "the head and the gold";
    // No number of kills is set, so the text closes with the sentence for none.
    EXPECT_TRUE(noticeText(*mail).ends_with(i18n("tip_killed_zero")));

    // Only the https link comes through; plain http and a file path give an empty string.
    for (const auto &[link, opens] : {std::pair{"https://store.invalid/game", true},
                                      {"http://store.invalid/game", false},
                                      {"file:///etc/passwd", false}}) {
        Mail version = newMail(MAIL_VERSION);
        version.mutable_version()->set_androiddownloadlink(link);
        EXPECT_EQ(downloadLink(*arrives(2, version)), opens ? link : "");
    }
}
