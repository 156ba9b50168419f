/*
 * Queues the ids of gift mails and gives the words for each in order of arrival. comment reads the
 * front without taking it, and nextComment takes it away once it is read.
 */
#include "game/model/mail/GiftMgr.h"
#include "game/core/tables/TableCell.h"
#include "game/core/text/I18n.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"

namespace
{
constexpr int FirstGift = 101, LastGift = 123;
}

void GiftMgr::popTodoLayer(const MailItem &mail)
{
    if (newGuideMgr().isGuideing())
        return;
    addTipData(mail);
    // Tells listeners whenever something waits, even if this mail was no gift.
    if (!queue.empty())
        dispatchModuleEvent();
}

void GiftMgr::addTipData(const MailItem &mail)
{
    int gift = 0;
    // The title "105" is queued, "124" is not.
    if (mail.messageType == MAIL_SEND_DEFAULT_ITEM && readCell(mail.title, gift) && gift >= FirstGift &&
        gift <= LastGift)
        queue.push_back(mail.mailID);
}

std::optional<std::string> GiftMgr::comment()
{
    // Mails that have left the box or whose goods were taken are dropped on the way.
    while (!queue.empty()) {
        const MailPtr mail = mailMgr().GetMailItem(queue.front());
        if (mail && mail->attachmentStatus != PROCESSOR)
            return i18n("mail_send_item_comment_" + mail->title);
        queue.pop_front();
    }
    return {};
}

void GiftMgr::nextComment()
{
    if (!queue.empty())
        queue.pop_front();
}
