/*
 * Keeps the mail boxes in the players' saved state and answers the phone's mail commands from
 * them. New mail goes to the end of a box, so pages are read from the end backwards. Mail leaves a
 * box here through removeMails, which spares those whose goods still wait and takes the share mark
 * and the replay along with the rest. Sharing only marks a mail's id in its owner's box: the mail
 * itself is never copied to others, and both viewShared and replayFor look for that mark.
 */
#include "localserver/mail/mail.h"
#include "game/core/constants/ErrDefine.h"
#include "game/rules/mail/attachments.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include "localserver/firstToGo.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/player/player.h"
#include <map>

namespace
{
using tutorial::Mail;
using tutorial::MailList;

constexpr int Kept = 500; // beside those whose goods wait

const saved::MailBox &boxOf(const Player &player)
{
    return player.state<saved::MailBox>();
}

// Null when the box has no such mail. The result points into the saved box, so what is written
// through it is kept, and it mustn't be used after that mail has been removed.
Mail *find(Player &player, std::int64_t mailID)
{
    auto &mails = *player.state<saved::MailBox>().mutable_mails();
    return findBy(mails, mailID, &Mail::mailid);
}

bool holdsGoods(const Mail &mail)
{
    return AttachmentStatus(mail.attachmentstatus()) == UNPROCESSOR;
}

// Whose doing it is, if anybody's. News of an alliance name him as the second, unless he did it to himself.
std::int64_t causeOf(const Mail &mail)
{
    const auto &news = mail.alliancemessage();
    // The first id that isn't 0 wins. Parts that a mail doesn't have read as empty, so their ids
    // are 0 and are passed over.
    for (const std::int64_t id : {mail.sender(), news.playeridt(), news.playerid(),
                                  mail.investigate().playerid(), mail.earlywarn().armydata().playerid()})
        if (id)
            return id;
    return 0;
}

bool isShared(const Player &owner, const Mail &mail)
{
    return std::ranges::count(boxOf(owner).shared(), mail.mailid()) > 0;
}

// The newest first: they are what a player who comes back looks for. A phone asks for a few at a time, and
// takes as many as even a thin line brings in a moment.
MailList pageOf(Player &player, const MailList &request)
{
    constexpr std::size_t Enough = 32 << 10; // bytes; what he orders meanwhile is answered behind them
    const auto &mails = boxOf(player).mails();
    MailList page;
    std::size_t bytes = 0;
    // `start` counts from 1 at the newest: of 10 mails, 1 begins at index 9 and 4 at index 6;
    // anything below 1 is taken as 1. A start beyond the oldest gives an empty page. The bytes are
    // checked before a mail is added, so even one larger than the limit gets through.
    for (int i = mails.size() - std::max(request.start(), 1); i >= 0 && bytes < Enough; --i) {
        *page.add_mail() = mails[i];
        bytes += mails[i].ByteSizeLong();
    }
    page.set_size(page.mail_size());
    return page;
}

void newSizeRequest(Player &player)
{
    MailList reply;
    // Here the size is the number of unread mails, while in pageOf it is the number of mails on
    // the page.
    reply.set_size(int(std::ranges::count(boxOf(player).mails(), int(UNREAD_MAIL), &Mail::mailstatus)));
    player.send(CMD_GAME_MAIL, STC_MAIL_GET_NEW_MAIL_SIZE_BACK, reply);
}

MailList markRead(Player &player, const MailList &request)
{
    MailList reply;
    reply.set_playerid(player.id);
    for (const Mail &named : request.mail())
        if (Mail *mail = find(player, named.mailid())) {
            mail->set_mailstatus(int(READ_MAIL));
            reply.add_mail()->set_mailid(named.mailid());
        }
    return reply;
}

// A mail whose goods weren't taken stays. Gives the others' ids.
MailList removeMails(Player &player, const std::function<bool(const Mail &)> &isMeant)
{
    MailList gone;
    saved::MailBox &box = player.state<saved::MailBox>();
    // The test also does the clearing up and collects the ids, so it has to run just once for each
    // mail.
    eraseIf(*box.mutable_mails(), [&](const Mail &mail) {
        if (holdsGoods(mail) || !isMeant(mail))
            return false;
        gone.add_mail()->set_mailid(mail.mailid());
        eraseBy(*box.mutable_shared(), mail.mailid());
        // The replay is kept apart from its report, under the record's id, and would outlive it
        // otherwise.
        if (mail.has_battleresult())
            player.state<saved::Replays>().mutable_battles()->erase(mail.battleresult().battlerecordid());
        return true;
    });
    return gone;
}

// The phone may still show one that has made room for others.
MailList deleteNamed(Player &player, const MailList &request)
{
    removeMails(player, [&](const Mail &mail) {
        return std::ranges::count(request.mail(), mail.mailid(), &Mail::mailid) > 0;
    });
    // Confirms each named id that isn't in the box now, whenever it went. Of 5 just deleted, 6
    // long gone and 7 with goods waiting, the answer names 5 and 6.
    MailList gone;
    for (const Mail &named : request.mail())
        if (!find(player, named.mailid()))
            gone.add_mail()->set_mailid(named.mailid());
    return gone;
}

MailList deleteAll(Player &player, const MailList &request)
{
    const auto sort = MailSortType(request.ctype());
    return removeMails(player, [sort](const Mail &mail) {
        return sort == MailSortType::ALL_MAIL ||
               sort == ResourceSort(MessageType(mail.messagetype()), MailType(mail.mailtype()));
    });
}

int claimGoods(Player &player, const Mail &order)
{
    Mail *mail = find(player, order.mailid());
    if (!mail || !holdsGoods(*mail))
        return mail ? Err_Aready_Done : Err_Mail_Gone;
    // From here on a second claim gets Err_Aready_Done, and the mail may be deleted.
    mail->set_attachmentstatus(int(PROCESSOR));
    std::map<std::int64_t, std::int64_t> gains;
    // A key may come twice among the attachments: 100 and 50 of GOLD make one gain of 150.
    for (const auto &[key, value] : attachmentsOf(*mail))
        gains[key] += value;
    player.change(gains);
    return Err_None;
}

// The request is question and answer in one: its sender names the owner of the box, and on success
// the whole mail replaces it. A mail that isn't shared gets the same error as one that doesn't
// exist.
int viewShared(Player &player, Mail &request)
{
    if (const Player *owner = player.world.find(request.sender()))
        for (const Mail &mail : boxOf(*owner).mails())
            if (mail.mailid() == request.mailid() && isShared(*owner, mail)) {
                request = mail;
                return Err_None;
            }
    return Err_Mail_Gone;
}

// Of the player's own battles and of shared ones; any other has no fights.
tutorial::AllBattleRecordListPB replayFor(const Player &player, const std::string &key)
{
    for (const auto &[id, each] : player.world.everybody()) {
        const Player &owner = *each;
        const auto &battles = owner.state<saved::Replays>().battles();
        const auto opensIt = [&](const Mail &mail) {
            return mail.battleresult().battlerecordid() == key && isShared(owner, mail);
        };
        // An owner who has the battle but hasn't shared it doesn't end the search, as a later one
        // may have it and have shared it.
        if (battles.contains(key) && (id == player.id || std::ranges::any_of(boxOf(owner).mails(), opensIt)))
            return battles.at(key);
    }
    return {};
}

tutorial::AllBattleRecordListPB replayNamed(Player &player, const tutorial::AllBattleRecordListPB &request)
{
    tutorial::AllBattleRecordListPB replay = replayFor(player, request.recordkey());
    replay.set_recordkey(request.recordkey());
    return replay;
}
}

std::int64_t sendMail(Player &to, Mail mail)
{
    // Id and time are set here, whatever the caller has put in.
    mail.set_mailid(to.world.newID());
    mail.set_sendtime(serverTimeText(to.world.now()));
    if (isResident(to)) // they don't read
        return mail.mailid();
    *to.state<saved::MailBox>().add_mails() = mail;
    // The new mail is excepted, or it could be the one that makes room for itself.
    const auto mayGo = [&](const Mail &each) { return !holdsGoods(each) && each.mailid() != mail.mailid(); };
    // With more than 500 mails free of goods, at least one besides the new one may go, so
    // firstToGo has something to find. One goes for each mail that comes.
    if (const auto &mails = boxOf(to).mails(); std::ranges::count(mails, false, holdsGoods) > Kept) {
        const std::int64_t old = firstToGo(mails, causeOf(mail), mayGo, causeOf)->mailid();
        takeBackMails(to, [old](const Mail &each) { return each.mailid() == old; });
    }
    MailList news;
    *news.add_mail() = mail;
    to.send(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL, news);
    if (!blocks(to, mail.sender()))
        newSizeRequest(to); // which is heard
    return mail.mailid();
}

// The test is asked twice for a mail, first whether there is anything to do and then for the
// removal, so it must give the same answer both times. Nothing is sent when no mail is meant.
void takeBackMails(Player &from, const std::function<bool(const Mail &)> &isMeant)
{
    if (std::ranges::any_of(boxOf(from).mails(), isMeant))
        from.send(CMD_GAME_MAIL, STC_MAIL_DEL_MAIL_BACK, removeMails(from, isMeant));
}

bool shareReport(Player &player, std::int64_t mailID)
{
    const Mail *mail = find(player, mailID);
    if (!mail || !isBattleMail(MessageType(mail->messagetype())))
        return false;
    // Sharing again succeeds without a second mark.
    if (!isShared(player, *mail))
        player.state<saved::MailBox>().add_shared(mailID);
    return true;
}

void mailRules(Handlers &on)
{
    // Handlers given to on() return the reply or send it themselves, as newSizeRequest does; those
    // given to order() return an ErrDefine code.
    on.on(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST, pageOf);
    on.on(CMD_GAME_MAIL, CTS_MAIL_GET_NEW_MAIL_SIZE, newSizeRequest);
    on.on(CMD_GAME_MAIL, CTS_MAIL_MAKE_MAIL_AS_READ, markRead);
    on.on(CMD_GAME_MAIL, CTS_MAIL_DEL_MAIL, deleteNamed);
    on.on(CMD_GAME_MAIL, CTS_MAIL_DEL_ALL_MAIL, deleteAll);
    on.order(CMD_GAME_MAIL, CTS_MAIL_GET_ITEM_MAIL, claimGoods);
    on.order(CMD_GAME_MAIL, CTS_MAIL_VIEW_MAIL, viewShared);
    on.on(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_BATTLERECORD, replayNamed);
}
