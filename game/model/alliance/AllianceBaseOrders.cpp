// What the player orders of AllianceBaseMgr, and what follows from the server's answers.
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/globalcmd.h"
#include <string>

namespace
{
// The phone itself refuses, in the server's words.
AllianceResult refuse(int code, AllianceResult result = AllianceResult::PlayerOperationLimited)
{
    ErrHandle::Handle(code);
    return result;
}
}

void AllianceBaseMgr::showRefusal(const Reply &reply)
{
    ErrHandle::Handle(reply.result());
}

// Who has just left an alliance must wait before entering one.
void AllianceBaseMgr::showCooldown(const Reply &reply)
{
    // Only the waiting period gets its own text. The time left comes in the result field of the
    // first member entry, so the list must be tested for emptiness before memberlist(0) is read. A
    // value of 90000, taken as seconds, stands for one day and one hour.
    if (reply.result() != Err_Alliance_Player_Quit_Alliance_Limit_The_Period) {
        showRefusal(reply);
    } else if (reply.memberlist().empty()) {
        say(i18n("tip_error_title"), i18n("on_limit_time"));
    } else {
        const std::string time = getTimeStringBySecondsWithDays(reply.memberlist(0).result());
        ErrHandle::Handle(reply.result(), i18n("quit_alliance_limit_time", {{"time", time}}));
    }
}

void AllianceBaseMgr::askWhatGoesOn()
{
    // Called after entering as well as after leaving, since gifts, declared battles and requests
    // for help all hang on the membership.
    allianceExtMgr().ReqAllianceGiftList();
    allianceExtMgr().AllianceDeclareBattleData();
    allianceExtMgr().GetAllianceHelpList();
}

AllianceResult AllianceBaseMgr::order(int action, AllianceRequest request, Heard granted, Heard refused)
{
    // Whatever cid the caller has set is overwritten: an order is given in the player's own name.
    request.cid = own();
    AllianceBaseCmd::sendAllianceBasePB(action, request,
                                        {.granted = std::move(granted), .refused = std::move(refused)},
                                        Svrconn::Kind::Order);
    // This says only that the order went out. What came of it is known when granted or refused
    // runs, after the caller has returned, so those handlers must not hold references to the
    // caller's locals.
    return AllianceResult::PlayerOperationNeedServerResponse;
}

AllianceResult AllianceBaseMgr::orderIf(bool allowed, int action, AllianceRequest request, Heard granted,
                                        Heard refused)
{
    // The right is judged once, when the order is given. If it is lacking, nothing is sent and
    // neither handler runs; the caller learns it from PlayerOperationLimited.
    return allowed ? order(action, std::move(request), std::move(granted), std::move(refused))
                   : refuse(Err_Alliance_No_Right);
}

// The member may have left while the window that offered this was open.
AllianceResult AllianceBaseMgr::orderAgainst(std::int64_t member, Operation operation, int action)
{
    // The right is looked at before the membership, so a player without the right reads that, even
    // if the member has left too.
    const bool allowed = CheckPositionAuthority(operation, member);
    // GetAllianceID gives 0 for a player of whom nothing is known, so such a one is refused as
    // well. With the own alliance 7, a member recorded under 7 passes, and one under 0 or 8 does
    // not.
    if (allowed && GetAllianceID(member) != GetAllianceID())
        return refuse(Err_Alliance_Not_Member);
    return orderIf(allowed, action, {.pid = member}, [this](auto &) { refreshMembers(); });
}

AllianceResult AllianceBaseMgr::orderToEnter(int action, AllianceRequest request, Heard granted,
                                             Heard refused)
{
    // Any alliance id other than 0 stops the order on the phone. The result differs from that of a
    // missing right, so callers can tell the two apart.
    return GetAllianceID() ? refuse(Err_Alliance_Already_Member, AllianceResult::PlayerAlreadyInAlliance)
                           : order(action, std::move(request), std::move(granted), std::move(refused));
}

void AllianceBaseMgr::refreshMembers()
{
    // The player's own record is asked for along with the others because an order against a member
    // can change the player's own post, as Demise does.
    ReqAllianceAllInfo();
    ReqAllianceMemberList();
    ReqPlayerInfo();
}

// --- The alliance itself

AllianceResult AllianceBaseMgr::CreateAlliance(const std::string &name, const std::string &sign, int topUrl,
                                               int bottomUrl, int language)
{
    return orderToEnter(
        CTS_ALLIANCE_CREATE,
        {.name = name, .sign = sign, .topUrl = topUrl, .bottomUrl = bottomUrl, .language = language},
        [this](const Reply &reply) {
            // The membership is entered first, because the requests below and the listeners of
            // event_enter_alliance work on the own alliance and would otherwise still find none.
            pidtoaid[own()] = reply.allianceinfo().aid();
            store(reply.allianceinfo());
            ReqAllianceMemberList();
            ReqPlayerInfo();
            requestalliancextinfo();
            gViewEvent().dispatch(event_enter_alliance);
            say(i18n("alliance_tip_create_success"));
        },
        showCooldown);
}

AllianceResult AllianceBaseMgr::Dismiss()
{
    return orderIf(CheckPositionAuthority(Operation::Dismiss), CTS_ALLIANCE_DISMISS, {}, [this](auto &) {
        ReqPlayerInfo();
        // For the player who gave the order; a dissolution that comes as a notice is told by
        // event_bedismiss_alliance in wasDismissed.
        gViewEvent().dispatch(event_dismiss_alliance);
    });
}

AllianceResult AllianceBaseMgr::EditNameAndSign(const std::string &name, const std::string &sign)
{
    return orderIf(CheckPositionAuthority(Operation::ModifyLabel), CTS_ALLIANCE_EDIT_NAME_AND_SIGN,
                   {.name = name, .sign = sign}, [this](const Reply &reply) {
                       // Stored before it is told, so that whoever hears of the change reads the
                       // new name. The change is told whatever store returns.
                       store(reply.allianceinfo());
                       tellChange(reply.allianceinfo().aid());
                   });
}

AllianceResult AllianceBaseMgr::EditIntroduction(const std::string &introduction)
{
    return orderIf(CheckPositionAuthority(Operation::ModifyDescription), CTS_ALLIANCE_EDIT_INTRODUCTION,
                   {.introduction = introduction},
                   [this](const Reply &reply) { store(reply.allianceinfo()); });
}

AllianceResult AllianceBaseMgr::setAllianceLanguage(int language)
{
    // There is no separate right for the language; it goes with that of changing the description.
    return orderIf(CheckPositionAuthority(Operation::ModifyDescription), CTS_SET_ALLIANCE_LANGUAGE,
                   {.language = language}, [this](const Reply &reply) {
                       UpdateLocalAllianceInfo([&](AllianceInfo &alliance) {
                           // The record takes the language that the server confirms, not the one
                           // that was asked for.
                           alliance.language = reply.allianceinfo().language();
                       });
                   });
}

AllianceResult AllianceBaseMgr::SetAutoJoin(bool isAutoJoin)
{
    return orderIf(
        CheckPositionAuthority(Operation::OpenAutoRecruit), CTS_ALLIANCE_SET_AUTO_JOIN,
        {.isAutoJoin = isAutoJoin},
        [=, this](auto &) {
            // The answer carries no value that is used here, so the one asked for is kept in the
            // closure. It is copied, as the parameter is gone by the time the answer comes.
            UpdateLocalAllianceInfo([=](AllianceInfo &alliance) { alliance.isAutoJoin = isAutoJoin; });
        },
        // The switch on the screen was turned already, and has to hear that the record says otherwise.
        [this](const Reply &reply) {
            showRefusal(reply);
            tellChange(GetAllianceID());
        });
}

// --- Its members

AllianceResult AllianceBaseMgr::Demise(std::int64_t pid)
{
    // The five orders from here to RemoveMember differ only in the right and the command they
    // pass. orderAgainst checks both sides and reloads the members once the server agrees.
    return orderAgainst(pid, Operation::AppointPresident, CTS_ALLIANCE_DEMISE);
}

AllianceResult AllianceBaseMgr::AppointVice(std::int64_t pid)
{
    return orderAgainst(pid, Operation::AppointManager, CTS_ALLIANCE_APPOINT_VICEPRESIDENT);
}

AllianceResult AllianceBaseMgr::AppointElite(std::int64_t pid)
{
    return orderAgainst(pid, Operation::AppointElite, CTS_ALLIANCE_APPOINT_ELITE);
}

AllianceResult AllianceBaseMgr::AppointMember(std::int64_t pid)
{
    return orderAgainst(pid, Operation::AppointMember, CTS_ALLIANCE_APPOINT_MEMBER);
}

AllianceResult AllianceBaseMgr::RemoveMember(std::int64_t pid)
{
    return orderAgainst(pid, Operation::Remove, CTS_ALLIANCE_REMOVE_MEMBER);
}

AllianceResult AllianceBaseMgr::Quit()
{
    // Tested ahead of the general check to give a result of its own, though the player reads the
    // same text as for a missing right.
    if (GetPost() == AORG_APOS_PRESIDENT)
        return refuse(Err_Alliance_No_Right, AllianceResult::PresidentCannotQuit);
    // Without an alliance there is nothing to leave, and the order is refused like one without the
    // right.
    return orderIf(GetAllianceID() != 0, CTS_ALLIANCE_QUIT, {.aid = GetAllianceID()}, [this](auto &) {
        forgetPlayer(own());
        // Written after forgetPlayer so that the entry stands. A 0 means that the player is known
        // to have no alliance, whereas a missing entry means that nothing is known and would lead
        // GetAllianceInfo to ask.
        pidtoaid[own()] = 0;
        // otherMgr holds an alliance id of its own for the player, which has to follow.
        otherMgr().updatePlayerData([](PlayerData &player) { player.aid = 0; }, own());
        askWhatGoesOn();
        allianceExtMgr().AllianceResList();
        allianceExtMgr().sendAllianceTechList();
        // Last, so that listeners already find the player without an alliance.
        gViewEvent().dispatch(event_alliance_quit_success);
    });
}

// --- Invitations

AllianceResult AllianceBaseMgr::InvitePlayer(std::int64_t pid)
{
    return CheckPositionAuthority(Operation::Invite) ? InviteSomeOne(pid) : refuse(Err_Alliance_No_Right);
}

AllianceResult AllianceBaseMgr::InviteSomeOne(std::int64_t pid)
{
    // No post is checked here, so a missing right shows only as the server's refusal.
    return order(CTS_ALLIANCE_INVITE_PLAYER, {.pid = pid}, [this](auto &) {
        say(i18n("tip_invitation_success"));
        ReqInvitedList();
        allianceBoardMgr().ReqNeighborList();
    });
}

AllianceResult AllianceBaseMgr::CancelInvitePlayer(std::int64_t pid)
{
    return orderIf(CheckPositionAuthority(Operation::CancelInvite), CTS_ALLIANCE_CANCEL_INVITE, {.pid = pid},
                   [this](auto &) { ReqInvitedList(); });
}

AllianceResult AllianceBaseMgr::AgreeInvite(std::int64_t aid)
{
    return orderToEnter(
        CTS_ALLIANCE_AGREE_INVITATION, {.aid = aid},
        [this](auto &) {
            // Nothing is stored from the answer itself; the new membership becomes known through
            // these requests. event_enter_alliance isn't sent here but in AllianceNotify, on a
            // Notify_Join with the player's id.
            refreshMembers();
            requestalliancextinfo();
            taskMgr().ReqTaskList(ALLIANCE_TASK);
            askWhatGoesOn();
        },
        showCooldown);
}

AllianceResult AllianceBaseMgr::RejectInvite(std::int64_t aid)
{
    return order(CTS_ALLIANCE_REJECT_INVITATION, {.aid = aid},
                 [this](const Reply &reply) { storeOwnInvitations(reply); });
}

// --- Applications

AllianceResult AllianceBaseMgr::ApplyAlliance(std::int64_t aid, bool fromTodo)
{
    // A player who has an alliance is refused on the phone and gets no answer that could clear the
    // flag, so it is not raised at all; otherwise some later notice would pass for the advised
    // one. An application without advice also lowers a flag left from before.
    iscomeFromTodo = fromTodo && !GetAllianceID();
    return orderToEnter(
        CTS_ALLIANCE_APPLY, {.aid = aid}, [this](const Reply &reply) { applied(reply); },
        [this](const Reply &reply) {
            // No notice will follow a refused application, so the flag must not wait for one.
            iscomeFromTodo = false;
            showCooldown(reply);
        });
}

// That the player is in is announced by the notice that follows.
void AllianceBaseMgr::applied(const Reply &reply)
{
    // Only a first entry with isautojoin 0 means that somebody must still approve. With 1, or with
    // an empty list, the application doesn't wait: there is no tip, and the tech list is asked for
    // below.
    const bool waits = !reply.playerapplylist().empty() && reply.playerapplylist(0).isautojoin() == 0;
    if (waits)
        say(i18n("tip_commit_success"));
    storeOwnApplications(reply);
    if (reply.has_allianceinfo()) {
        // The membership is stored before the requests, which are about the own alliance.
        storeFor(own(), reply.allianceinfo());
        refreshMembers();
        requestalliancextinfo();
    }
    taskMgr().ReqTaskList(ALLIANCE_TASK);
    askWhatGoesOn();
    allianceExtMgr().AllianceResList();
    if (!waits)
        allianceExtMgr().sendAllianceTechList();
}

AllianceResult AllianceBaseMgr::CancelApplyAlliance(std::int64_t aid)
{
    return order(CTS_ALLIANCE_CANCEL_APPLY, {.aid = aid},
                 [this](const Reply &reply) { storeOwnApplications(reply); });
}

AllianceResult AllianceBaseMgr::AgreeApply(std::int64_t pid)
{
    return orderIf(CheckPositionAuthority(Operation::ApproveApply), CTS_ALLIANCE_AGREE_APPLICATION,
                   {.pid = pid}, [=, this](auto &) {
                       // The pid is copied into the closure, since the answer comes after this
                       // method has returned. Agreeing also changes the members, which is why,
                       // unlike RejectApply, it asks for their list.
                       forgetApplicant(pid);
                       ReqAllianceMemberList();
                   });
}

AllianceResult AllianceBaseMgr::RejectApply(std::int64_t pid)
{
    return orderIf(CheckPositionAuthority(Operation::RejectApply), CTS_ALLIANCE_REJECT_APPLICATION,
                   {.pid = pid}, [=, this](auto &) { forgetApplicant(pid); });
}

// Before the new list comes, or another tap would find him still there.
void AllianceBaseMgr::forgetApplicant(std::int64_t pid)
{
    // std::erase does nothing if the id isn't in the list. Without a local record this step is
    // skipped, and the request below still brings the list.
    UpdateLocalAllianceInfo([=](AllianceInfo &alliance) { std::erase(alliance.applylist, pid); });
    ReqApplicants();
}

// --- Who may not write on its board

AllianceResult AllianceBaseMgr::AddToBlackList(std::int64_t pid)
{
    return orderIf(
        CheckPositionAuthority(Operation::AddToBlackList, pid), CTS_ALLIANCE_ADD_TO_BLACKLIST, {.pid = pid},
        [this](auto &) {
            screens().showTip(i18n("tip_shield_success"));
            // The blocked list isn't changed locally; the server's new one replaces guesswork here
            // and in RemoveFromBlackList.
            ReqBlockList();
        },
        [](const Reply &reply) { say(i18n("tip_errdefine_" + std::to_string(reply.result()))); });
}

AllianceResult AllianceBaseMgr::RemoveFromBlackList(std::int64_t pid)
{
    return orderIf(CheckPositionAuthority(Operation::RemoveFromBlackList, pid),
                   CTS_ALLIANCE_REMOVE_FROM_BLACKLIST, {.pid = pid}, [this](auto &) { ReqBlockList(); });
}
