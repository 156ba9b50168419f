/*
 * Turns a notice into the message and lines that the report page shows. A mail of the version type
 * also gets a button to the download page, and one that tells of a rally gets a line that changes
 * with it.
 */
#include "game/screens/mail/MailNoticeController.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/mail/mailTexts.h"
#include "game/model/marches/comingAttacks.h"

namespace
{
std::string newsOfRally(const MailItem &letter)
{
    // The rally is looked up at every call, as it may end while the mail is open; the line then
    // says that it is gone.
    const auto rally = rallyOf(letter);
    if (!rally)
        return i18n("text_email_earlywarn_gone");
    return i18n(rally->beginBattle ? "text_email_earlywarn_coming" : "text_email_alldec_gathering",
                {{"time", getShortTimeString(rally->timeInfo->remaining())}});
}
}

void MailNoticeController::loadView()
{
    // The base loads the layout and fills the list, so it must run before the link row can be put
    // on top.
    MailReportPage::loadView();
    if (mail->messageType != MAIL_VERSION)
        return;
    const Ref<Node> row = layouts().make("mail_link.csb");
    row->part<Button>("btn_link").onTap([this] { linkerCallBack(); });
    list->addItem(row, 0);
    list->jumpToTop();
}

MailMessage MailNoticeController::message() const
{
    // The changing line holds its own pointer to the mail, so it goes on working when the page
    // swaps its mail for a newer copy. Without a rally it stays empty, and the sheet leaves the
    // paragraph out.
    return {.title = mail->messageType == MAIL_INVESTIGATE ? i18n("text_email_system") : mail->tabTitle,
            .content = noticeText(*mail),
            .sendTime = mail->sendTime,
            .hint = mail->point ? i18n("mail_tip_jumpto") : "",
            .point = mail->point,
            .latest = rallyOf(*mail) ? [letter = mail] { return newsOfRally(*letter); }
                                     : std::function<std::string()>()};
}

void MailNoticeController::linkerCallBack() const
{
    // A mail without a link leaves the tap without effect.
    if (const std::string link = downloadLink(*mail); !link.empty())
        phone().outside.openAddress(link);
}
