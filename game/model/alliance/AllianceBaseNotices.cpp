// What AllianceBaseMgr hears without having asked, and the alliance that the server recommends.
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/AllianceNotifyPB.pb.h"

void AllianceBaseMgr::AllianceNotify(const tutorial::NotifyPB &notice)
{
    const auto id = AllianceNotifyEnum(notice.id());
    // This goes by the order of the enum's values, so one added between Notify_Join and
    // Notify_PlayerQuit triggers the reload too. Notify_Dismiss is excepted because there is no
    // alliance left to ask about.
    if (id >= Notify_Join && id <= Notify_PlayerQuit && id != Notify_Dismiss) {
        ReqAllianceAllInfo();
        ReqAllianceMemberList();
    }
    switch (id) {
    case Notify_Join:
        // The notice also comes when somebody else joins; only the player's own id means that the
        // player has entered.
        if (notice.cid() == own())
            gViewEvent().dispatch(event_enter_alliance);
        ReqApplicants(); // of whom he may have been one
        break;
    case Notify_PlayerBeRemoved:
    case Notify_PlayerQuit:
        somebodyLeft(notice.pid());
        break;
    case Notify_Dismiss:
        wasDismissed();
        break;
    case Notify_Fund:
        ReqAllianceAllInfo();
        break;
    case Notify_DeclareBattle:
        allianceExtMgr().AllianceDeclareBattleData();
        break;
    case Notify_Gift:
        allianceExtMgr().ReqAllianceGiftList();
        break;
    case Notify_Invited:
    case Notify_CancelInvite:
        ReqPlayerInviteList();
        break;
    case Notify_RejectApply:
        ReqPlayerApplyList();
        // Cleared before the test at the end, so that a rejection never reaches adviceFollowed.
        iscomeFromTodo = false;
        break;
    case Notify_BeApply:
    case Notify_CancelApply:
        ReqApplicants();
        break;
    case Notify_RejectInvite:
        ReqInvitedList();
        break;
    default:
        break;
    }
    // The flag falls before the listeners hear, so one application on advice is told once, even if
    // a listener applies again at once.
    if (std::exchange(iscomeFromTodo, false))
        adviceFollowed.tell(id);
}

void AllianceBaseMgr::somebodyLeft(std::int64_t pid)
{
    ReqPlayerInfo();
    if (pid != own())
        return;
    // Only for the player's own departure: without an alliance, applications and invitations
    // matter again.
    ReqPlayerApplyList();
    ReqPlayerInviteList();
    askWhatGoesOn();
    gViewEvent().dispatch(event_beremove_alliance);
}

void AllianceBaseMgr::wasDismissed()
{
    forgetOwnAlliance();
    ReqPlayerInfo();
    allianceExtMgr().ReqAllianceGiftList();
    gViewEvent().dispatch(event_bedismiss_alliance);
}

void AllianceBaseMgr::GetCommanderAllianceInfo()
{
    AllianceBaseCmd::sendCommaderAlliance(own());
}

void AllianceBaseMgr::GetCommanderAllianceInfoRsp(const tutorial::AllianceRecommendPB &reply)
{
    // A message of size zero has no field set, so there is nothing to recommend and no event is
    // sent.
    if (reply.err() != Err_None || reply.allianceinfo().ByteSizeLong() == 0)
        return;
    // A local record that never enters aidtoalliance; it ends with this function.
    AllianceInfo recommended;
    recommended.merge(reply.allianceinfo());
    gViewEvent().dispatch(event_AllianceCommandData_back, recommended);
}
