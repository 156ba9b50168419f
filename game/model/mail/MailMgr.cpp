/*
 * Keeps the player's mail box in step with the server. ReqMailList and MailListRsp fetch it page
 * by page until a page brings nothing new, and then drop the mails that haven't turned up. New and
 * deleted mails may come in between; they shift the places, so boxMoved makes a running fetch
 * begin anew. maillist holds the mails, listed the ids seen during the fetch, and listing its
 * state. Listeners hear of changes through MailChange or view events.
 */
#include "game/model/mail/MailMgr.h"
#include "engine/base/find.h"
#include "engine/phone/Phone.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/mail/GiftMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/BattleReport.h"
#include "proto/BattleRecord.pb.h"
#include "proto/MailPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// Without ids it names only the player, which is enough to ask for a page or to delete a whole
// sort.
tutorial::MailList listOf(const std::vector<std::int64_t> &mailIDs = {})
{
    tutorial::MailList list;
    list.set_playerid(playerMgr().GetPlayerid());
    for (const std::int64_t id : mailIDs)
        list.add_mail()->set_mailid(id);
    return list;
}

// Names no receivers: SendMail adds them, and SendBattleMail sends the letter without.
tutorial::Mail written(const Letter &letter, MailType box)
{
    tutorial::Mail mail;
    mail.set_title(letter.title);
    mail.set_content(letter.content);
    mail.set_mailtype(int(box));
    mail.set_messagetype(int(MAIL_CHAT));
    mail.set_sender(playerMgr().GetPlayerid());
    return mail;
}
}

MailMgr::MailMgr()
{
    on(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL, &MailMgr::NewMailRsp);
    on(CMD_GAME_MAIL, STC_MAIL_GET_NEW_MAIL_SIZE_BACK, &MailMgr::NewMailSizeRsp);
    onGranted(CMD_GAME_MAIL, STC_MAIL_SEND_MAIL_BACK, &MailMgr::SendMailRsp);
    onGranted(CMD_GAME_MAIL, STC_MAIL_SEND_GIFT_BACK, &MailMgr::SendMailRsp);
    onGranted(CMD_THRONE_WAR_PLAYER_MODULE, STC_THRONE_MAIL_BACK, &MailMgr::BattleMailRsp);
    on(CMD_GAME_MAIL, STC_MAIL_MAKE_MAIL_AS_READ_BACK, &MailMgr::MakeMailReadRsp);
    // These are deletions that the player didn't order. The answers to his own orders are taken in
    // orderToDelete.
    for (const int action : {STC_MAIL_DEL_MAIL_BACK, STC_MAIL_DEL_ALL_MAIL_BACK})
        on<tutorial::MailList>(CMD_GAME_MAIL, action, [this](const auto &gone) { DelMailRsp(gone, false); });
    onGranted(CMD_GAME_MAIL, STC_MAIL_GET_ITEM_MAIL_BACK, &MailMgr::GetItemMailRsp);
    on(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_BATTLERECORD_BACK, &MailMgr::GetMailBattleRecordsp);
    onGranted(CMD_GAME_MAIL, STC_MAIL_VIEW_MAIL_BACK, &MailMgr::GetMailIDToDataRsp);
}

void MailMgr::Refresh()
{
    // listed can stay, since ReqMailList clears it before it asks for the first page.
    maillist.clear();
    listing = Idle;
}

// Renews the words in the shared object itself, so whoever already holds this mail sees them
// change too.
MailPtr MailMgr::GetMailItem(std::int64_t mailID)
{
    const auto *mail = findIn(maillist, mailID);
    if (!mail)
        return nullptr;
    (*mail)->setExtProperty();
    return *mail;
}

MailPtr MailMgr::store(const tutorial::Mail &mail)
{
    // News counts as listed too, or the clearing at the end of a running fetch would throw the
    // mail away.
    listed.insert(mail.mailid());
    // A known mail is replaced by a new object, and a MailPtr from before keeps the old state.
    return maillist[mail.mailid()] = std::make_shared<MailItem>(mail);
}

void MailMgr::ReqMailList(int size, int start)
{
    if (start == 1) {
        // A fetch is under way: instead of a second one beside it, the running one is told to
        // start over.
        if (listing != Idle)
            return boxMoved();
        listed.clear();
    }
    listing = Once;
    tutorial::MailList request = listOf();
    request.set_start(start);
    request.set_size(size);
    request.set_type(int(MailType::ALL_MAIL));
    request.set_version(phone().appVersion());
    // A refusal or a lost line must set listing back to Idle. Otherwise later calls for the first
    // page would only mark a fetch that no longer runs.
    fetch<tutorial::MailList>(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST, request,
                              {.granted = [=, this](const auto &page) { MailListRsp(page, size, start); },
                               .refused = [this](const auto &) { listing = Idle; },
                               .lost = [this] { listing = Idle; },
                               .reply = STC_MAIL_GET_MAIL_LIST_BACK});
}

void MailMgr::MailListRsp(const tutorial::MailList &page, int size, int start)
{
    bool isNew = false; // a server may send the same page whatever is asked for
    for (const tutorial::Mail &mail : page.mail()) {
        // insert has to stand before the ||. The other way round, it would be skipped after the
        // first new mail, and the rest of the page would be missing from listed.
        isNew = listed.insert(mail.mailid()).second || isNew;
        if (MailType(mail.mailtype()) != MailType::ALL_MAIL)
            store(mail);
    }
    // listing becomes Idle before the next request, because ReqMailList from 1 would otherwise
    // only mark it Again.
    if (std::exchange(listing, Idle) == Again)
        return ReqMailList(size, 1);
    // Goes on by what came, not by size: from 1, a page of 20 leads to 21, and 7 more lead to 28.
    // An empty page, or one with only known ids, ends the fetch.
    if (isNew)
        return ReqMailList(size, start + page.mail_size());
    // Reached only at the end of a fetch, so one that broke off throws no mails away.
    std::erase_if(maillist, [this](const auto &mail) { return !listed.contains(mail.first); });
    dispatchModuleEvent({OperateType::REFRESHLIST});
}

void MailMgr::boxMoved()
{
    // Idle must stay Idle: Again would look like a running fetch, and the next call for the first
    // page would send nothing.
    if (listing != Idle)
        listing = Again;
}

void MailMgr::NewMailRsp(const tutorial::MailList &news)
{
    boxMoved();
    for (const tutorial::Mail &each : news.mail()) {
        const MailPtr mail = store(each);
        // Comes after store, because GiftMgr keeps only the id and looks the mail up here.
        giftMgr().popTodoLayer(*mail);
        if (isBattleMail(mail->messageType))
            tellOfBattle(*mail);
        if (mail->messageType == MAIL_BE_EXILE)
            say(i18n("mail_bemove"));
        dispatchModuleEvent({OperateType::ADD, mail->mailType, mail->mailID});
    }
}

void MailMgr::tellOfBattle(const MailItem &mail) const
{
    const tutorial::BattleResultPB &battle = mail.message().battleresult();
    // Only this type feeds the statistics, while the monster list below hears of other battle
    // mails as well.
    if (mail.messageType == MAIL_BATTLE_RESULT) {
        dataAnalysisMgr().firstBattleFailure(battle);
        dataAnalysisMgr().firstFailureBySiege(battle, cityMgr().GetPositionMaxLv(City_Position::Aediles));
    }
    if (battle.isnpc())
        mapSearchMgr().updateMapMonsterList(battle.win(), MapPoint(battle.definfo().pos()));
}

void MailMgr::NewMailSizeRsp(const tutorial::MailList &reply)
{
    // Only newsize is filled. The type stays CHANGE with a mailID of 0, so listeners mustn't take
    // it for a change to one mail.
    dispatchModuleEvent({.newsize = reply.size()});
    playSoundDeffect(Sound::Mail);
}

void MailMgr::SendMail(const Letter &letter)
{
    tutorial::Mail mail = written(letter, letter.mailType);
    mail.mutable_receiver()->Add(letter.receivers.begin(), letter.receivers.end());
    if (!letter.gift) {
        send(CMD_GAME_MAIL, CTS_MAIL_SEND_MAIL, mail);
        return;
    }
    // Without a pigeon nothing is sent, and no UPDATE follows for the writer.
    if (bagMgr().GetCountByOID(CARRIER_PIGEON) < 1)
        return say(i18n("tip_errdefine_3120"));
    // Replaces the MAIL_CHAT that written has set.
    mail.set_messagetype(int(MAIL_CARRIER_PIGEON));
    write(*mail.add_item(), {letter.gift, 1});
    send(CMD_GAME_MAIL, CTS_MAIL_SEND_GIFT, mail);
}

void MailMgr::SendMailRsp(const tutorial::Mail &)
{
    dispatchModuleEvent({OperateType::UPDATE});
    say(i18n("mail_send_success"));
}

void MailMgr::SendBattleMail(const Letter &letter)
{
    // Goes to the throne module and as NOTICE_MAIL; the letter's own mailType, receivers and gift
    // are not used.
    send(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_MAIL, written(letter, NOTICE_MAIL));
}

void MailMgr::BattleMailRsp(const tutorial::Mail &reply)
{
    worldMapMgr().updateThroneDataMailCount();
    gViewEvent().dispatch(event_throne_mail_back);
    SendMailRsp(reply);
}

void MailMgr::MakeReadMail(const std::vector<std::int64_t> &mailIDs)
{
    // The mails stay unread here until MakeMailReadRsp gets the answer.
    fetch(CMD_GAME_MAIL, CTS_MAIL_MAKE_MAIL_AS_READ, listOf(mailIDs));
}

void MailMgr::MakeMailReadRsp(const tutorial::MailList &reply)
{
    // An answer that names another player must not mark anything in this box.
    if (reply.err() != Err_None || reply.playerid() != playerMgr().GetPlayerid())
        return;
    for (const tutorial::Mail &read : reply.mail())
        if (const auto *mail = findIn(maillist, read.mailid())) {
            (*mail)->mailStatus = READ_MAIL;
            dispatchModuleEvent({OperateType::CHANGE, (*mail)->mailType, read.mailid()});
        }
}

void MailMgr::DeleteMail(const std::vector<std::int64_t> &mailIDs)
{
    orderToDelete(CTS_MAIL_DEL_MAIL, listOf(mailIDs));
}

void MailMgr::DeleteAllMail(MailSortType sort)
{
    tutorial::MailList request = listOf();
    request.set_ctype(int(sort));
    orderToDelete(CTS_MAIL_DEL_ALL_MAIL, request);
}

void MailMgr::orderToDelete(int action, const tutorial::MailList &which)
{
    // Nothing has to be undone after a refusal, since mails leave the box only when the deletion
    // is confirmed.
    ask<tutorial::MailList>(
        CMD_GAME_MAIL, action, which,
        {.granted = [this](const auto &gone) { DelMailRsp(gone, true); }, .refused = nullptr});
}

void MailMgr::DelMailRsp(const tutorial::MailList &reply, bool isOrdered)
{
    if (reply.err() != Err_None)
        return;
    // If three mails of a first page of 20 go, the former 21st stands at 18, and a page from 21
    // would miss three mails.
    boxMoved();
    for (const tutorial::Mail &deleted : reply.mail())
        maillist.erase(deleted.mailid());
    // Counts the mails that the reply names, even those the box didn't hold.
    gViewEvent().dispatch(event_mail_delet_back, MailsDeleted{reply.mail_size(), isOrdered});
}

void MailMgr::GetItemMail(std::int64_t mailID, MessageType kind)
{
    tutorial::Mail request;
    request.set_mailid(mailID);
    request.set_messagetype(int(kind));
    send(CMD_GAME_MAIL, CTS_MAIL_GET_ITEM_MAIL, request);
}

void MailMgr::GetItemMailRsp(const tutorial::Mail &reply)
{
    // GiftMgr reads this status: once it is PROCESSOR, the adviser passes over the mail.
    if (const auto *mail = findIn(maillist, reply.mailid())) {
        (*mail)->attachmentStatus = PROCESSOR;
        dispatchModuleEvent({OperateType::CHANGE, (*mail)->mailType, reply.mailid()});
    }
}

void MailMgr::GetMailBattleRecord(const std::string &battleRecordID)
{
    tutorial::AllBattleRecordListPB request;
    request.set_recordkey(battleRecordID);
    fetch(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_BATTLERECORD, request);
}

void MailMgr::GetMailBattleRecordsp(const tutorial::AllBattleRecordListPB &reply)
{
    // The event holds only a reference to the reply, so a listener must copy what it wants to
    // keep.
    gViewEvent().dispatch(event_battle_record_data_back, BattleRecordArrived{reply});
}

void MailMgr::sendMailIDToData(std::int64_t playerID, std::int64_t mailID)
{
    tutorial::Mail request;
    request.set_mailid(mailID);
    request.set_sender(playerID);
    fetch(CMD_GAME_MAIL, CTS_MAIL_VIEW_MAIL, request);
}

void MailMgr::GetMailIDToDataRsp(const tutorial::Mail &reply)
{
    // The report goes to the listeners and isn't stored in the box. Unlike in
    // MailItem::battleResult, putOwnDefendersFirst isn't called for it here.
    gViewEvent().dispatch(event_mail_battle_data_back,
                          SharedBattleReport{std::make_shared<BattleReport>(reply)});
}
