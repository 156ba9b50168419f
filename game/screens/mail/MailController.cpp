/*
 * Lists the mails of one sort and keeps the ids of the ticked ones in a set, apart from the rows,
 * which are built anew at each refresh. A tick changes the set and calls updateMail(), which also
 * runs when the box changes. It clears out ids that no longer exist, shows or hides the delete
 * bar, fits the list above it and reads the rows again. Both delete buttons then check whether
 * something stayed behind.
 */
#include "game/screens/mail/MailController.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/mail/MailCellLayer.h"
#include <algorithm>

void MailController::loadView()
{
    setTitle(i18n("mail_tittle"));
    load("mail_list.csb");
    // Taken from the layout before the bar first shows; updateMail() works out each later size
    // from these two.
    listFoot = list->position().y;
    listTop = listFoot + list->height();
    clearLayer->setButtons({
        {i18n("mail_delete"),
         [this] {
             mailMgr().DeleteMail({selected.begin(), selected.end()});
             tellWhatStays(selected);
         },
         "btn_danger.png"},
        {i18n("mail_clear"),
         [this] {
             mailMgr().DeleteAllMail(sort);
             std::set<std::int64_t> all;
             for (const MailPtr &mail : MailLogic::GetMailListBySort(sort))
                 all.insert(mail->mailID);
             tellWhatStays(all);
         },
         "btn_danger.png"},
    });
    clearLayer->button(1).setName("btn_delete");
    clearLayer->button(2).setName("btn_deleteAll");
    list->setWhenEmpty(*nothing);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    listen();
    // The guide needs a row to point at, so it doesn't start on an empty list.
    if (!list->rows().empty())
        newGuideMgr().startGuide(op_Mail);
}

void MailController::listen()
{
    mailMgr().addModuleEventListener(this, [this](auto &) { updateMail(); });
    gViewEvent().on(this, event_Delete_Blacklist_Mail_Back, [this] { updateMail(); });
    gViewEvent().on(this, event_mail_delet_back, [this](const MailsDeleted &gone) {
        // After an ordered deletion the ticks have done their work, even those on mails that
        // stayed.
        if (gone.isOrdered)
            selected.clear();
        updateMail();
    });
    // Players' data changes what the rows say, not how many ticks there are, so the bar and the
    // list's size can stay.
    otherMgr().addModuleEventListener(this, [this](auto &) { list->refreshData(); });
}

void MailController::tellWhatStays(const std::set<std::int64_t> &meant)
{
    // What is still in the box after the answer wasn't deleted. One such mail is enough for the
    // message. The ids are copied, as the set of ticks may change before then.
    whenGranted(this, [meant] {
        if (std::ranges::any_of(meant, [](std::int64_t mail) { return mailMgr().mails().contains(mail); }))
            say(i18n("mail_take_first"));
    });
}

TableViewController::Rows MailController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const MailPtr &mail : MailLogic::GetMailListBySort(sort)) {
        // Mails from blacklisted senders stay in the box but get no row.
        if (commentMgr().CheckInBlackList(mail->sender))
            continue;
        const std::int64_t id = mail->mailID;
        rows.push_back(tableRow<MailCellLayer>(
            MailRow{id, selected.contains(id), [this, id](bool ticked) { CheckMail(id, ticked); }},
            {.objID = id}));
    }
    return rows;
}

void MailController::CheckMail(std::int64_t mailID, bool ticked)
{
    if (ticked)
        selected.insert(mailID);
    else
        selected.erase(mailID);
    updateMail();
}

void MailController::updateMail()
{
    // Has to come first: the bar's visibility, its number and the list's foot all follow from what
    // is left in the set.
    std::erase_if(selected, [](std::int64_t mail) { return !mailMgr().mails().contains(mail); });
    clearLayer->setVisible(!selected.empty());
    clearLayer->setTipString(int(selected.size()));
    const double foot = selected.empty() ? listFoot : clearLayer->height();
    // The top edge stays and the foot moves. With a foot at 100, a top at 900 and a bar 150 high,
    // the list goes from 800 to 750 and the growth is -50; when the bar leaves, it is +50. It must
    // be worked out before setContentSize() changes the height.
    const double growth = listTop - foot - list->height();
    list->setPosition(list->position().x, foot);
    list->setContentSize({list->width(), listTop - foot});
    list->refreshWithLine(growth);
}
