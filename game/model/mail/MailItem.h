#pragma once
#include "game/core/MapPoint.h"
#include "game/core/constants/mail.h"
#include "game/rules/mail/attachments.h"
#include "proto/MailPB.fwd.h"
#include "proto/SingleDataPB.fwd.h"
#include <memory>
#include <optional>
#include <string>

struct BattleReport;

// One mail of the player's box: a letter, a notice or a report. The server sends what happened; the words
// for it are found here, in the player's language.
class MailItem
{
public:
    explicit MailItem(const tutorial::Mail &);

    std::int64_t mailID, sender;
    MailType mailType;
    MessageType messageType;
    MailStatus mailStatus;
    AttachmentStatus attachmentStatus;
    std::string title, sendTime;

    // Finds the words anew, with the names of all players who are known by now.
    void setExtProperty();
    std::string tabTitle, tabSubTitle, content;
    std::optional<MapPoint> point; // the city of a captor or a spy, when it is known

    MailSortType sort() const { return ResourceSort(messageType, mailType); }
    ObjectCounts attachments() const { return attachmentsOf(*sent); }
    // All that the server sent.
    const tutorial::Mail &message() const { return *sent; }
    // Nothing unless it tells of a battle.
    std::shared_ptr<const BattleReport> battleResult() const;

private:
    std::shared_ptr<const tutorial::Mail> sent;
    mutable std::shared_ptr<const BattleReport> battle;
};

using MailPtr = std::shared_ptr<const MailItem>;
