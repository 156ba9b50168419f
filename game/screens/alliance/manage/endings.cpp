/*
 * Builds the pages for handing over, dissolving and leaving an alliance. The handover page lists
 * the members as rows that carry their own button. Dissolving and leaving share
 * AllianceEndingPage, which gets its texts, icon and order from dismissPage or exitPage and gives
 * the order only after a further question.
 */
#include "game/screens/alliance/manage/endings.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/alliance/members/AllianceApplicationCell.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/AllianceBadge.h"

namespace
{
void showWarning(Node &page, const char *icon, const std::string &text)
{
    page.part<Sprite>("img_warning").setPicture(icon);
    page.part<Label>("lab_warning").setText(text);
}

TableViewController::Rows candidates()
{
    // Collected anew on each call, so the rows follow the current member list. The own player is
    // among these ids, and playerRows drops him, so nobody is offered himself as heir.
    std::vector<std::int64_t> members;
    for (const auto &member : AllianceLogic::GetAllianceMemberList())
        members.push_back(member->pid);
    return playerRows(AllianceApplicationCell::Heir, members);
}
}

void AllianceDemiseController::loadView()
{
    setTitle(i18n("alliance_right_9"));
    load("alliance_demise_page.csb");
    showWarning(*this, "icon_alliance_assignment.png", i18n("alliance_demise_tips"));
    part<TableViewController>("list").setDelegateClass(candidates);
}

void AllianceEndingPage::loadView()
{
    setTitle(ending.title);
    load("jie_shan_lian_meng.csb");
    showWarning(*this, ending.icon, ending.warning);
    // Without a record only the badge and the name are left as the layout has them; the button
    // below is set up all the same.
    if (const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo()) {
        part<AllianceBadge>("badge").setBadge(alliance->bottomUrl, alliance->topUrl);
        part<Label>("lab_name").setText(nameWithSign(alliance->sign, alliance->name));
    }
    part<Button>("btn_end").setText(ending.title);
    part<Button>("btn_end").onTap([this] {
        // The order is copied into the callback, which therefore needs nothing from this page when
        // the answer comes.
        ask(i18n("btn_tittle_notity"), ending.question, [order = ending.order] {
            WaitingView::startWaiting();
            order();
        });
    });
}

Ref<UIViewController> dismissPage(Nothing)
{
    // The values follow the order of Ending's fields: title, warning, question, icon, order.
    // Swapped texts would still compile. The lambda can't capture anything, because order is a
    // plain function pointer.
    return make<AllianceEndingPage>(AllianceEndingPage::Ending{
        i18n("alliance_right_10"), i18n("alliance_dismiss_tips"), i18n("alliance_dismiss_notity"),
        "icon_alliance_dismiss.png", [] { allianceBaseMgr().Dismiss(); }});
}

Ref<UIViewController> exitPage(Nothing)
{
    return make<AllianceEndingPage>(AllianceEndingPage::Ending{
        i18n("alliance_right_11"), i18n("alliance_exit_tips"), i18n("alliance_exit_notity"),
        "icon_alliance_quit.png", [] { allianceBaseMgr().Quit(); }});
}
