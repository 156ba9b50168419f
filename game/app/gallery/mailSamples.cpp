/*
 * Fills the mailbox with one round of sample mails and opens the mail pages on them. giveMail
 * makes the rival known, gathers letters and battle reports, gives each an id that can be worked
 * out again, and lets the client hear them as a server's answer. The pages then find a letter by
 * that id alone, so they need giveMail to have run and no two mails to share an id.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleBattles.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/mail/GiftMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/samples/newMail.h"
#include "game/samples/sampleMails.h"
#include "game/screens/mail/MailController.h"
#include "game/screens/mail/MailSendController.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/mail/openMail.h"
#include "game/ui/pages.h"
#include "proto/globalcmd.h"
#include <string>
#include <vector>

namespace
{
// Each sample mail has the id that follows from its kind.
std::int64_t idOf(MessageType kind)
{
    // A higher kind gives a lower id: kind 3 becomes 997. Since the kind alone decides, two mails
    // of one kind would get the same id.
    return 1000 - int(kind);
}

// What was left in things that have ended comes in letters of these numbers.
constexpr int FirstLeft = 201, LeftInFestival = 202, LastLeft = 205;
std::int64_t idOfLeft(int gift)
{
    // Counts up from 1000 where idOf counts down, so 202 becomes 1202 and can't meet the id of a
    // kind that is zero or more.
    return 1000 + gift;
}

void giveRival()
{
    tutorial::NotityPlayerListPB players;
    tutorial::NotityPlayerPB &rival = addPlayer(players, SampleRival, "Soraya");
    rival.set_viplv(6);
    rival.set_vipbuff(1);
    rival.set_inalliance(1);
    rival.set_alliancename("Dawn Riders");
    rival.set_alliancetay("DWN");
    rival.set_allheraldrybottom(1003);
    rival.set_allheraldrytop(2005);
    hearPlayers(players);
}

void giveMail()
{
    // The rival comes first, since the mails made next carry his id.
    giveRival();
    std::vector<tutorial::Mail> mails = sampleMails(playerMgr().GetPlayerid(), SampleRival);
    mails.push_back(sampleBattle(MAIL_BATTLE_RESULT, true, 1, 3));
    mails.push_back(sampleBattle(MAIL_MINE_BATTLE_RESULT, false));
    mails.push_back(sampleBattle(MAIL_THRONE_BATTLE_RESULT, true, 5, 2));
    tutorial::MailList box;
    for (tutorial::Mail &mail : mails) {
        // Replaces whatever id the mail was made with, so that show can find it by its kind.
        mail.set_mailid(idOf(MessageType(mail.messagetype())));
        // Kinds that 3 divides are read, the others unread: kind 6 would be read, 7 and 8 not.
        mail.set_mailstatus(int(mail.messagetype() % 3 ? UNREAD_MAIL : READ_MAIL));
        mail.set_sendtime("2026-05-01 12:30:00");
        *box.add_mail() = mail;
    }
    // Five letters of one kind, 201 to 205, which is why they take their ids from idOfLeft. The
    // number also serves as the title, as text.
    for (int gift = FirstLeft; gift <= LastLeft; ++gift) {
        // The assignment yields the mail inside the box, so the setters below change that one and
        // not a copy.
        tutorial::Mail &mail = *box.add_mail() = newMail(MAIL_SEND_DEFAULT_ITEM, {{GOLD, 100}});
        mail.set_title(std::to_string(gift));
        mail.set_mailid(idOfLeft(gift));
        mail.set_sendtime("2026-05-01 12:30:00");
    }
    // Asks for as many mails as the box holds, before the answers are heard.
    mailMgr().ReqMailList(box.mail_size(), 1);
    hear(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, box);
    hear(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, tutorial::MailList()); // there are no more
}

// The kind is a template argument so that each instance is a plain function without parameters,
// which can stand in the table as a step.
template <MessageType kind>
void show()
{
    openMail(idOf(kind));
}

// The army of which it tells is on its way.
void alert()
{
    // Reads the army from the warning itself, so both points and the player on the map agree with
    // the letter. The letter must already be in the mailbox.
    const auto &army = mailMgr().GetMailItem(idOf(MAIL_EARLYWARN))->message().earlywarn().armydata();
    SampleKingdom kingdom;
    kingdom.march(BattleQueue_Battle, MapPoint(army.outpoint()), MapPoint(army.targetpoint()),
                  army.playerid(), 1);
    // The march is told before the letter opens, so the letter finds it under way.
    kingdom.tell();
    show<MAIL_EARLYWARN>();
}

template <MailSortType sort>
void list()
{
    push(make<MailController>(sort));
}

void emptyList()
{
    // Refreshed before the list is made, so the page starts from the mailbox as it is afterwards.
    mailMgr().Refresh();
    list<MailSortType::System>();
}

void compose()
{
    writeMail({.receiveList = {SampleRival}, .mailContent = "Peace it is. Meet me by the lake at dawn."});
}

void gift()
{
    giftMgr().popTodoLayer(*present(mailMgr().GetMailItem(idOf(MAIL_SEND_DEFAULT_ITEM))));
}
}

Samples mailSamples()
{
    return {giveMail,
            {
                {"mail_home", [] { pushPage(MailMenuPage); }},
                {"mail_list", list<MailSortType::System>},
                {"mail_list_events", list<MailSortType::Activity>},
                {"mail_left", [] { openMail(idOfLeft(LeftInFestival)); }},
                {"mail_list_battles", list<MailSortType::BattleReport>},
                {"mail_list_empty", emptyList},
                {"mail_letter", show<MAIL_CARRIER_PIGEON>},
                {"mail_notice", show<MAIL_SEND_DEFAULT_ITEM>},
                {"mail_notice_ransom", show<MAIL_RANSOM>},
                {"mail_notice_title", show<MAIL_THRONE_TITLE_PLAYER>},
                {"mail_notice_version", show<MAIL_VERSION>},
                {"mail_compose", compose},
                {"mail_compose_alliance", giveSampleAlliance, [] { pushPage(MailToAlliancePage); }},
                {"mail_compose_kingdom", [] { pushPage(MailToKingdomPage); }},
                {"mail_gift", gift},
                {"mail_scout", show<MAIL_INVESTIGATE>},
                {"mail_alert", alert},
                {"mail_gather", show<MAIL_GATHER>},
                {"mail_help", show<MAIL_ALLIANCE_HELP>},
                {"mail_dead", show<MAIL_TROOP_DEATH>},
            }};
}
