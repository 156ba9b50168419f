/*
 * Picks and counts mails from the box that MailMgr holds. Each call walks the whole box, so
 * nothing here can go stale.
 */
#include "game/model/mail/MailLogic.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/CommentMgr.h"

namespace
{
template <class Test>
int countUnread(Test belongs)
{
    int count = 0;
    for (const auto &[id, mail] : mailMgr().mails())
        if (mail->mailStatus == UNREAD_MAIL && belongs(*mail) && !commentMgr().CheckInBlackList(mail->sender))
            ++count;
    return count;
}
}

std::vector<MailPtr> MailLogic::GetMailListBySort(MailSortType sort)
{
    std::vector<MailPtr> list;
    // The box is a map sorted from the highest id down, so the list needs no sorting.
    for (const auto &[id, mail] : mailMgr().mails())
        if (mail->sort() == sort)
            list.push_back(mail);
    return list;
}

int MailLogic::GetNewSizeBySort(MailSortType sort)
{
    return countUnread([sort](const MailItem &mail) { return mail.sort() == sort; });
}

int MailLogic::GetNewSize(MailType box)
{
    // ALL_MAIL stands for every box, so it skips the comparison.
    return countUnread(
        [box](const MailItem &mail) { return box == MailType::ALL_MAIL || mail.mailType == box; });
}
