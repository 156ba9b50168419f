/*
 * Builds a menu from a fixed table of mail sorts, each entry opening the list of its sort, and
 * keeps the badges up to date. Changes in the box, deletions and the blacklist's answer all lead
 * to the same recount of every badge.
 */
#include "game/screens/mail/MailMenuLayer.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/screens/mail/MailController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TitleLayer.h"

namespace
{
// The order counts twice: it is the order on the page, and updateMailSort() finds the cells by it.
constexpr struct {
    const char *title, *icon;
    MailSortType sort;
} entries[] = {
    {"personal_info", "icon_mail_message.png", MailSortType::Info},
    {"text_email_system", "icon_mail_systerm.png", MailSortType::System},
    {"alliance_title", "icon_mail_union.png", MailSortType::Alliance},
    {"notice", "icon_mail_activity.png", MailSortType::Activity},
    {"resourceReport", "icon_mail_resource.png", MailSortType::ResourceReport},
    {"battleReport", "icon_mail_fighting.png", MailSortType::BattleReport},
};
// Place in the table of the first report, where the heading goes in. It must move along when an
// entry is added before the reports.
constexpr int FirstReport = 4;
}

void MailMenuLayer::loadView()
{
    setTitle(i18n("mail_tittle"));
    load("mail_home.csb");
    std::vector<MenuEntry> menu;
    for (const auto &entry : entries)
        menu.push_back(
            {i18n(entry.title), entry.icon, [sort = entry.sort] { openOver<MailController>(sort); }});
    sorts->setItemList(menu);
    sorts->addItem(make<MailTitleLayer>(RowTexts{.title = i18n("report")}), FirstReport);
    sorts->setBounce(false);
    sorts->jumpToTop();

    mailMgr().addModuleEventListener(this, [this](auto &) { updateMailSort(); });
    gViewEvent().on(this, {event_mail_delet_back, event_Delete_Blacklist_Mail_Back},
                    [this] { updateMailSort(); });
    // The listeners tell of later changes; this call sets the first numbers.
    updateMailSort();
}

void MailMenuLayer::updateMailSort()
{
    // Cells are counted from 1, so the first entry gets cell 1 and the sixth cell 6.
    int number = 0;
    for (const auto &entry : entries)
        sorts->cell(++number).setBadgeCount(MailLogic::GetNewSizeBySort(entry.sort));
}
