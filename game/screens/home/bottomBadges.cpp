/*
 * Puts number badges on four buttons of the bottom bar and keeps them up to date. For each button
 * countNews() makes a small refresh function that counts afresh and sets the badge, runs it once,
 * and then ties it to the manager and view events that can change the count. Nothing is added up
 * between events, so a repeated event does no harm.
 */
#include "game/screens/home/bottomBadges.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/ui/widgets/BadgeLayer.h"

namespace
{
// With 3 daily and 2 alliance quests open, a member sees 5 and a player without an alliance 3.
int questsToStart()
{
    return taskMgr().unFinishNum(DAILY_TASK) +
           (allianceBaseMgr().GetAllianceID() ? taskMgr().unFinishNum(ALLIANCE_TASK) : 0);
}

int allianceNews()
{
    const AllianceExtMgr &alliance = allianceExtMgr();
    if (!allianceBaseMgr().GetAllianceID())
        return alliance.getUnclaimedWelfare() + allianceBaseMgr().GetPendingNum();
    return alliance.getUnclaimedWelfare() + alliance.getAllianceHelpNum() + alliance.getResHelpNum() +
           int(alliance.GetAllianceGiftList().size()) + AllianceExtLogic::GetDeclareSize() +
           AllianceExtLogic::GetBeDeclareSize();
}
}

void countNews(Node &bottomBar)
{
    // The returned function holds copies of the button's address and of count, so it still works
    // after countNews() has ended. As count is a plain function pointer, lambdas given here must
    // capture nothing and return int.
    const auto counter = [&bottomBar](const char *holder, int (*count)()) {
        Node *button = &bottomBar.part(holder);
        const auto refresh = [button, count] { setBadge(*button, count()); };
        refresh();
        return refresh;
    };
    const auto quests = counter("Panel_task", questsToStart);
    const auto alliance = counter("Panel_Alliance", allianceNews);
    const auto mail = counter("Panel_mail", [] { return MailLogic::GetNewSize(); });
    const auto chests = counter("Panel_chest", [] { return chestsMgr().GetReadyNum(); });
    const auto membership = [=] { alliance(), quests(); }; // without an alliance, its quests don't count

    taskMgr().addModuleEventListener(&bottomBar, [=](auto &) { quests(); });
    chestsMgr().addModuleEventListener(&bottomBar, [=](auto &) { chests(); });
    mailMgr().addModuleEventListener(&bottomBar, [=](auto &) { mail(); });
    gViewEvent().on(&bottomBar, {event_Delete_Blacklist_Mail_Back, event_mail_delet_back}, [=] { mail(); });
    // Some of these events end a membership, so the quest badge is recounted along with the
    // alliance badge for the whole group.
    gViewEvent().on(&bottomBar,
                    {event_refresh_alliance_helplist, event_declaredata_back, event_refresh_alliance_giftlist,
                     event_alliance_res_need_receive, event_refresh_applylist, event_refresh_invitelist,
                     event_beremove_alliance, event_alliance_quit_success, event_bedismiss_alliance,
                     event_alliance_pay_back},
                    membership);
    allianceBaseMgr().addModuleEventListener(&bottomBar, [=](auto &) { membership(); });
}
