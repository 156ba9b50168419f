#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/questions.h"
#include "game/model/mail/MailItem.h"
#include "proto/BattleRecord.fwd.h"
#include "proto/MailPB.fwd.h"
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

// ADD: a new mail has come. CHANGE: one was read, or its goods were taken. REFRESHLIST: the whole box is
// there. UPDATE: the server has taken the player's letter.
struct MailChange {
    OperateType type = OperateType::CHANGE;
    MailType mailType = MailType::ALL_MAIL;
    std::int64_t mailID = 0;
    int newsize = 0; // when the server has counted the unread ones
};

struct MailsDeleted {
    int delNum = 0;
    bool isOrdered = false; // else the server has taken them back by itself
};
inline constexpr ViewEvent<MailsDeleted> event_mail_delet_back;

// A report that somebody has shared.
struct SharedBattleReport {
    std::shared_ptr<const BattleReport> MailBattleData;
};
inline constexpr ViewEvent<SharedBattleReport> event_mail_battle_data_back;

// How a battle went, blow by blow.
struct BattleRecordArrived {
    const tutorial::AllBattleRecordListPB &MailBattleData;
};
inline constexpr ViewEvent<BattleRecordArrived> event_battle_record_data_back;

// What the player has written.
struct Letter {
    std::string title, content;
    std::vector<std::int64_t> receivers;
    MailType mailType = PERSON_MAIL;
    std::int64_t gift = 0; // one of this from the bag; it takes a carrier pigeon
};

inline constexpr ViewEvent<> event_throne_mail_back;

// The player's mail box. All of it is fetched after the login, and the server sends what is new.
class MailMgr : public Manager, public CmdHandler, public ModuleEvent<MailChange>
{
public:
    MailMgr();
    void Refresh() override;

    // With its words found anew; nothing for a mail that isn't in the box.
    MailPtr GetMailItem(std::int64_t mailID);
    // The newest first. Their words may be stale.
    using Mails = std::map<std::int64_t, std::shared_ptr<MailItem>, std::greater<>>;
    const Mails &mails() const { return maillist; }

    // Fetches the box from this place on, so many at a time; the first mail is 1. Mails that aren't in the
    // box any more are thrown away in the end.
    void ReqMailList(int size, int start);

    // Its writer keeps it until the server has taken it.
    void SendMail(const Letter &);
    // From the king to everybody.
    void SendBattleMail(const Letter &);

    void MakeReadMail(const std::vector<std::int64_t> &mailIDs);
    void DeleteMail(const std::vector<std::int64_t> &mailIDs);
    void DeleteAllMail(MailSortType);
    // The caller shows the veil; the answer lifts it.
    void GetItemMail(std::int64_t mailID, MessageType);
    void GetMailBattleRecord(const std::string &battleRecordID);
    // Asks for a report that this player has shared.
    void sendMailIDToData(std::int64_t playerID, std::int64_t mailID);

    // Came with the game's design; nothing depends on it today.
    void GetNewMailSize();

private:
    MailPtr store(const tutorial::Mail &);
    void tellOfBattle(const MailItem &) const;

    // Places in the box are no longer what they were: whoever pages through it begins anew, or he would miss
    // as many mails as have moved up.
    void boxMoved();

    void MailListRsp(const tutorial::MailList &page, int size, int start);
    void NewMailRsp(const tutorial::MailList &);
    void NewMailSizeRsp(const tutorial::MailList &);
    void SendMailRsp(const tutorial::Mail &);
    void BattleMailRsp(const tutorial::Mail &);
    void MakeMailReadRsp(const tutorial::MailList &);
    void orderToDelete(int action, const tutorial::MailList &);
    void DelMailRsp(const tutorial::MailList &, bool isOrdered);
    void GetItemMailRsp(const tutorial::Mail &);
    void GetMailBattleRecordsp(const tutorial::AllBattleRecordListPB &);
    void GetMailIDToDataRsp(const tutorial::Mail &);

    Mails maillist;
    std::set<std::int64_t> listed; // since the first page was asked for; others are no longer in the box
    enum Listing { Idle, Once, Again } listing = Idle;
};

inline constexpr auto &mailMgr = sharedMgr<MailMgr>;
