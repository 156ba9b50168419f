#pragma once
#include "game/model/mail/MailItem.h"
#include <vector>

// Which mails stand where, and how many are unread. Mail of blocked players counts nowhere.
struct MailLogic {
    // The newest first. Whoever shows one asks the manager for its words.
    static std::vector<MailPtr> GetMailListBySort(MailSortType);
    static int GetNewSizeBySort(MailSortType);
    static int GetNewSize(MailType = MailType::ALL_MAIL);
};
