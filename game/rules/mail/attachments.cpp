/*
 * Picks the list that a mail's kind fills and turns it into counts, with the throne's medals
 * behind them.
 */
#include "game/rules/mail/attachments.h"
#include "game/core/constants/mail.h"
#include "proto/MailPB.pb.h"

ObjectCounts attachmentsOf(const tutorial::Mail &mail)
{
    // The lambda returns a reference into the mail, so no list is copied.
    const auto &item = [&mail]() -> auto &
    {
        switch (MessageType(mail.messagetype())) {
        case MAIL_ADD_EQUIPMENT:
            return mail.equipment().equipdata();
        case MAIL_GETGOLD_GIFT:
            return mail.getgoldgift().reward();
        case MAIL_VERSION:
            return mail.version().itemlist();
        case MAIL_THRONE_TAX:
            return mail.thronetax().itemlist();
        default:
            return mail.item();
        }
    }
    ();
    // The ranking's reward counts only if the kind's own list is empty.
    ObjectCounts all = countsOf(item.empty() ? mail.rankinfo().reward() : item);
    for (const ObjectCount &pair : countsOf(mail.thronemedalofhonor().itemlist()))
        all.push_back(pair);
    return all;
}
