/*
 * Opens a mail by its ID: looks it up, marks it as read, picks a page from its content and pushes
 * that page. A battle result decides first, and only without one does the message type count. An
 * unknown ID ends quietly, while a mail that yields no page brings up an error message.
 */
#include "game/screens/mail/openMail.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/mail/MailMgr.h"
#include "game/screens/mail/MailMessageController.h"
#include "game/screens/mail/MailNoticeController.h"
#include "game/screens/reports/MailBattleResultController.h"
#include "game/screens/reports/reportPages.h"
#include "game/ui/UINavigationController.h"
#include "proto/MailPB.pb.h"

namespace
{
// Nothing for a battle without armies.
Ref<UIViewController> pageFor(const MailPtr &mail)
{
    if (const BattleReportPtr battle = mail->battleResult()) {
        if (battle->atkArmyList.empty() && battle->defArmyList.empty())
            return nullptr;
        return make<MailBattleResultController>(battle);
    }
    switch (mail->messageType) {
    case MAIL_CHAT:
    case MAIL_CARRIER_PIGEON:
        return make<MailMessageController>(mail);
    case MAIL_INVESTIGATE:
        // Without the data of the investigation the mail still opens, on the plain notice page.
        if (mail->message().investigate().invdata())
            return make<MailInvestigateController>(mail);
        return make<MailNoticeController>(mail);
    case MAIL_GATHER:
        return make<MailGatherController>(mail);
    case MAIL_ALLIANCE_HELP:
    case MAIL_SYN_BATTLE:
        return make<MailHelpController>(mail);
    case MAIL_EARLYWARN:
        return make<MailEarlywarnController>(mail);
    case MAIL_TROOP_DEATH:
        return make<MailTroopDeathController>(mail);
    default:
        return make<MailNoticeController>(mail);
    }
}
}

void openMail(std::int64_t mailID)
{
    const MailPtr mail = mailMgr().GetMailItem(mailID);
    if (!mail)
        return;
    // This comes before the page is chosen, so a battle without armies counts as read too,
    // although only the error is shown for it.
    if (mail->mailStatus != READ_MAIL)
        mailMgr().MakeReadMail({mailID});
    if (Ref<UIViewController> page = pageFor(mail))
        gNavigationController()->pushViewController(std::move(page));
    else
        say(i18n("tip_error_title"), i18n("mail_type_err"));
}
