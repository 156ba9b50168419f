/*
 * Provides the windows for dealing with one member: looking him up, writing to him, changing his
 * rank and removing him. Both share MemberWindow, which fills the head and compares the player's
 * post with the member's for an operation. The managing window opens the rank window, which works
 * out for itself whether he can rise or fall.
 */
#include "game/screens/alliance/members/memberWindows.h"
#include "engine/tree/Sprite.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"

using Operation = AllianceRights::Operation;

MemberWindow::MemberWindow(const WindowFrame &frame, std::string name, const MemberInfo &member)
    : ChoiceWindow(frame), name(std::move(name)), pInfo(member)
{
}

// The layout has to be loaded before its parts are filled, and it must contain lab_name, lab_post
// and img_post. Both windows call this first in their constructors.
void MemberWindow::loadWithHead(std::string_view layout)
{
    load(layout);
    part<Label>("lab_name").setText(name);
    part<Label>("lab_post").setText(DescriptionLT::GetName(pInfo.post));
    part<Sprite>("img_post").setPicture(DescriptionLT::GetIcon(pInfo.post));
}

bool MemberWindow::mayHim(Operation operation) const
{
    // The player's post is read at the time of the call, while the member's is the one the window
    // was opened with.
    return AllianceRights::operationPositionCheck(operation, allianceBaseMgr().GetPost(), pInfo.post);
}

AllianceManagePopWin::AllianceManagePopWin(std::string shownName, const MemberInfo &member)
    : MemberWindow({.title = i18n("btn_title_manage"), .wType = WindowType::Custom, .Cheight = 450},
                   std::move(shownName), member)
{
    loadWithHead("cha_kan_te_quan_tan_chu_kuang.csb");
    bindButton("btn_detail", true, [this] {
        openOver<PlayerInfoController>(pInfo.pid, PlayerInfoController::Look{.isAllianceMember = true});
    });
    bindButton("btn_message", true, [this] { pushPage(MailSendPage, PlayerNo(pInfo.pid)); });
    // One right stands for the whole rank window here, since AppointElite covers the step up from
    // member and the step down from vice. The window then checks each direction separately.
    bindButton("btn_rank", mayHim(Operation::AppointElite),
               [this] { make<AllianceMemChangeRankPop>(name, pInfo)->open(); });
    part<Button>("btn_outof").setEnabled(mayHim(Operation::Remove));
    part<Button>("btn_outof").onTap([this] { askToRemove(); });
}

void AllianceManagePopWin::askToRemove()
{
    // The window closes only once the removal has been ordered, so declining the question leaves
    // it open.
    ask(i18n("btn_title_outof"), i18n("alliance_outof_message", {{"name", name}}), this, [this] {
        allianceBaseMgr().RemoveMember(pInfo.pid);
        closeWindow();
    });
}

AllianceMemChangeRankPop::AllianceMemChangeRankPop(std::string shownName, const MemberInfo &member)
    : MemberWindow({.title = i18n("btn_title_rank"), .wType = WindowType::Custom, .Cheight = 300},
                   std::move(shownName), member)
{
    loadWithHead("lian_meng5_change_rank.csb");
    // Ranks change one step at a time between member, elite and vice. An elite goes up to vice or
    // down to member; a member going up and a vice going down both become elite. So it is enough
    // to know whether he is an elite now.
    const bool elite = pInfo.post == AORG_APOS_ELITE;
    // A vice can't rise here: the step to president is the handover, which has its own page.
    const bool rises = pInfo.post < AORG_APOS_VICEPRESIDENT &&
                       mayHim(elite ? Operation::AppointManager : Operation::AppointElite);
    // A member has no rank below him, whatever the player's post allows.
    const bool falls =
        pInfo.post > AORG_APOS_MEMBER && mayHim(elite ? Operation::AppointMember : Operation::AppointElite);
    // Takes copies of elite and the id instead of the window, so the order doesn't depend on the
    // window's still being there. The same holds for the step down.
    bindButton("btn_rankup", rises, [elite, pid = pInfo.pid] {
        elite ? allianceBaseMgr().AppointVice(pid) : allianceBaseMgr().AppointElite(pid);
    });
    bindButton("btn_rankdown", falls, [elite, pid = pInfo.pid] {
        elite ? allianceBaseMgr().AppointMember(pid) : allianceBaseMgr().AppointElite(pid);
    });
    for (const char *button : {"btn_rankup", "btn_rankdown"})
        part<Button>(button).setTakes(pInfo.pid);
}
