// What the manager knows, and how it learns it. Its orders and the server's notices have files of their own.
#include "game/model/alliance/AllianceBaseMgr.h"
#include "engine/base/find.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/AllianceNotifyPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
template <class Records>
std::vector<std::int64_t> playersOf(const Records &records)
{
    std::vector<std::int64_t> players;
    for (const auto &record : records)
        players.push_back(record.pid());
    return players;
}

template <class Records>
AllianceList alliancesOf(const Records &records)
{
    AllianceList alliances;
    // A record without an alliance id is skipped, so the result can be shorter than the reply.
    for (const auto &record : records)
        if (record.aid())
            alliances.emplace_back().merge(record);
    return alliances;
}

std::shared_ptr<MemberInfo> memberOf(const tutorial::AllianceMemberPB &record)
{
    auto member = std::make_shared<MemberInfo>();
    member->merge(record);
    return member;
}

bool areSame(const MemberList &before, const MemberList &after)
{
    // Compares the members themselves, not the pointers, since each reply makes new objects. Order
    // counts: the same members in another order are a change.
    return std::ranges::equal(before, after,
                              [](const auto &one, const auto &other) { return *one == *other; });
}
}

// Only these two messages come unasked and are handled here; answers to requests return through
// the ends given to ask.
AllianceBaseMgr::AllianceBaseMgr()
{
    on(CMD_GAME_ALLIANCE, STC_ALLIANCE_NOTIFY, &AllianceBaseMgr::AllianceNotify);
    on(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_RECOMMEND_BACK, &AllianceBaseMgr::GetCommanderAllianceInfoRsp);
}

void AllianceBaseMgr::Refresh()
{
    aidtoalliance.clear();
    pidtoaid.clear();
    pidtopinfo.clear();
    // Reset, not emptied: without a value the list counts as never received, and the next getter
    // asks for it. An empty list would mean that there is nothing.
    applylist.reset();
    invitelist.reset();
    iscomeFromTodo = false;
}

void AllianceBaseMgr::Init()
{
    // Looks at what is still known from before, so it must precede the requests below, whose
    // answers overwrite it. After a Refresh nothing is known and the check falls away.
    if (const std::int64_t before = GetAllianceID())
        findMissedEnd(before);
    ReqPlayerInfo();
    ReqPlayerApplyList();
    ReqPlayerInviteList();
}

// After an absence: the notice of it may have come while nobody heard.
void AllianceBaseMgr::findMissedEnd(std::int64_t aid)
{
    // Two ends are possible. The alliance still exists but its member list lacks the player, who
    // has then left; or the server doesn't find it any more, and it was dismissed. Other refusals
    // change nothing.
    ask(
        CTS_ALLIANCE_GET_ALLIANCEINFO_BY_AID, {.aid = aid},
        [this](const Reply &reply) {
            if (!findBy(reply.memberlist(), own(), &tutorial::AllianceMemberPB::pid))
                somebodyLeft(own());
        },
        [this](const Reply &reply) {
            if (reply.result() == Err_Alliance_Not_Found)
                wasDismissed();
        });
}

std::int64_t AllianceBaseMgr::own(std::int64_t pid)
{
    // An id of 0 means the player himself, throughout this class.
    return pid ? pid : playerMgr().GetPlayerid();
}

AllianceInfo *AllianceBaseMgr::find(std::int64_t aid)
{
    return findIn(aidtoalliance, aid);
}

std::int64_t AllianceBaseMgr::GetAllianceID(std::int64_t pid) const
{
    return valueIn(pidtoaid, own(pid));
}

int AllianceBaseMgr::GetPost(std::int64_t pid) const
{
    const MemberInfo *member = GetPlayerInfoNoSend(pid);
    // A post counts only together with an alliance: a member record alone, perhaps left from
    // earlier, gives AORG_APOS_NONE.
    return member && GetAllianceID(pid) ? member->post : AORG_APOS_NONE;
}

bool AllianceBaseMgr::CheckPositionAuthority(Operation operation, std::int64_t oplayerid) const
{
    // Here 0 doesn't mean the player himself but that the operation concerns nobody else, hence
    // the test before GetPost.
    return AllianceRights::operationPositionCheck(operation, GetPost(),
                                                  oplayerid ? GetPost(oplayerid) : AORG_APOS_NONE);
}

const AllianceInfo *AllianceBaseMgr::GetAllianceInfoByAIDNoSend(std::int64_t aid) const
{
    return findIn(aidtoalliance, aid);
}

const MemberInfo *AllianceBaseMgr::GetPlayerInfoNoSend(std::int64_t pid) const
{
    return valueIn(pidtopinfo, own(pid)).get();
}

bool AllianceBaseMgr::hasAppliedTo(std::int64_t aid) const
{
    // Never asks the server: until the list has arrived the answer is false.
    return applylist && std::ranges::count(*applylist, aid, &AllianceInfo::aid) > 0;
}

const AllianceInfo *AllianceBaseMgr::GetAllianceInfo(std::int64_t pid)
{
    const std::int64_t aid = GetAllianceID(pid);
    // An entry of 0 in pidtoaid says that the player has no alliance; a missing entry says that
    // nobody has asked yet. Only the first saves the request, otherwise every call for a player
    // without an alliance would send one.
    const bool knownToHaveNone = !aid && pidtoaid.contains(own(pid));
    const AllianceInfo *alliance = find(aid);
    if (!alliance && !knownToHaveNone)
        askAllianceOf(own(pid));
    return alliance;
}

const AllianceInfo *AllianceBaseMgr::GetAllianceInfoByAID(std::int64_t aid)
{
    // Returns null on a miss and sends a request, so a caller has to come back when the change is
    // announced.
    const AllianceInfo *alliance = find(orOwn(aid));
    if (!alliance)
        ReqAllianceInfoByAID(aid);
    return alliance;
}

const MemberInfo *AllianceBaseMgr::GetPlayerInfo(std::int64_t pid)
{
    const MemberInfo *member = GetPlayerInfoNoSend(pid);
    if (!member)
        ReqPlayerInfo(pid);
    return member;
}

const AllianceList *AllianceBaseMgr::GetPlayerApplyList()
{
    if (!applylist)
        ReqPlayerApplyList();
    return applylist ? &*applylist : nullptr;
}

const AllianceList *AllianceBaseMgr::GetPlayerInviteList()
{
    if (!invitelist)
        ReqPlayerInviteList();
    return invitelist ? &*invitelist : nullptr;
}

int AllianceBaseMgr::GetPendingNum()
{
    int count = 0;
    // Both getters ask for a list that isn't there yet, so counting can send requests. A missing
    // list adds 0: three invitations and no application list give 3.
    for (const AllianceList *list : {GetPlayerInviteList(), GetPlayerApplyList()})
        count += list ? int(list->size()) : 0;
    return count;
}

std::int64_t AllianceBaseMgr::GetSelfAlliancePersinderID()
{
    // Without an alliance the result is 0, and no request goes out.
    const AllianceInfo *alliance = GetAllianceID() ? GetAllianceInfoByAID() : nullptr;
    if (!alliance)
        return 0;
    for (const auto &member : alliance->memberlist)
        if (member->post == AORG_APOS_PRESIDENT)
            return member->pid;
    // The member list may be empty or lack a president, as before its first arrival; then the id
    // in the alliance's own record serves.
    return alliance->presidentID;
}

void AllianceBaseMgr::ask(int action, AllianceRequest request, Heard granted, Heard refused)
{
    // Most orders are made for the player himself. A cid that is already set stays, which
    // askAllianceOf uses to ask for others.
    if (!request.cid)
        request.cid = own();
    AllianceBaseCmd::sendAllianceBasePB(action, request,
                                        {.granted = std::move(granted), .refused = std::move(refused)});
}

void AllianceBaseMgr::askAllianceOf(std::int64_t pid)
{
    ask(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID, {.cid = pid}, [=, this](const Reply &reply) {
        // A reply without an alliance stores nothing, so the player's membership stays as it was
        // known.
        if (reply.has_allianceinfo())
            storeFor(pid, reply.allianceinfo());
    });
}

void AllianceBaseMgr::ReqAllianceAllInfo()
{
    askAllianceOf(own());
}

void AllianceBaseMgr::ReqAllianceInfoByAID(std::int64_t aid)
{
    ask(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_AID, {.aid = orOwn(aid)},
        [this](const Reply &reply) { allianceArrived(reply); });
}

void AllianceBaseMgr::ReqAllianceInfoByAName(const std::string &name)
{
    ask(
        CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, {.name = name},
        [this](const Reply &reply) {
            // Stored before the event goes out, so that a listener finds the alliance under the id
            // it is given.
            store(reply.allianceinfo());
            gViewEvent().dispatch(event_get_alliance_by_name,
                                  AllianceSearch{true, reply.allianceinfo().aid()});
        },
        [](auto &) { gViewEvent().dispatch(event_get_alliance_by_name, AllianceSearch{}); });
}

void AllianceBaseMgr::ReqAllianceInfoByASign(const std::string &sign)
{
    ask(
        CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ASIGN, {.sign = sign},
        [this](const Reply &reply) {
            gViewEvent().dispatch(event_get_alliance_by_sign, AllianceSearch{true, reply.aid()});
            // The id comes beside the record here, and store turns away a record without one. The
            // reply is const, so the id goes into a copy.
            tutorial::AllianceInfoPB record = reply.allianceinfo();
            record.set_aid(reply.aid());
            store(record);
        },
        [](auto &) { gViewEvent().dispatch(event_get_alliance_by_sign, AllianceSearch{}); });
}

void AllianceBaseMgr::ReqPlayerInfo(std::int64_t pid)
{
    const auto arrived = std::bind_front(&AllianceBaseMgr::playerInfoArrived, this);
    // A refusal goes the same way as a grant, because playerInfoArrived has to report to the login
    // in either case.
    ask(CTS_ALLIANCE_GET_PLAYERINFO, {.pid = own(pid)}, arrived, arrived);
}

void AllianceBaseMgr::ReqAllianceMemberList()
{
    ask(CTS_ALLIANCE_GET_MEMBERLIST, {}, [this](const Reply &reply) { membersArrived(reply); });
}

void AllianceBaseMgr::ReqPlayerApplyList()
{
    // Sent without ask, so no cid is filled in; the pid alone says whose list is wanted.
    AllianceBaseCmd::sendAllianceBasePB(
        CTS_ALLIANCE_GET_PLAYER_APPLYLIST, {.pid = own()},
        {.granted = [this](const Reply &reply) { storeOwnApplications(reply); }, .refused = nullptr});
}

void AllianceBaseMgr::ReqPlayerInviteList()
{
    AllianceBaseCmd::sendAllianceBasePB(
        CTS_ALLIANCE_GET_PLAYER_INVITELIST, {.pid = own()},
        {.granted = [this](const Reply &reply) { storeOwnInvitations(reply); }, .refused = nullptr});
}

void AllianceBaseMgr::requestalliancextinfo()
{
    ReqApplicants();
    ReqInvitedList();
    ReqBlockList();
}

void AllianceBaseMgr::ReqApplicants()
{
    ask(CTS_ALLIANCE_GET_APPLYLIST, {}, [this](const Reply &reply) {
        // The alliance is looked up when the answer comes, since the player may have left or
        // changed it in the meantime. An unchanged list is not announced.
        AllianceInfo *alliance = find(GetAllianceID());
        if (alliance && takeOver(alliance->applylist, playersOf(reply.applylist())))
            tellChange(alliance->aid);
    });
}

void AllianceBaseMgr::ReqInvitedList()
{
    ask(CTS_ALLIANCE_GET_INVITELIST, {}, [this](const Reply &reply) {
        AllianceInfo *alliance = find(GetAllianceID());
        if (alliance && takeOver(alliance->invitelist, playersOf(reply.invitelist())))
            tellChange(alliance->aid);
    });
}

void AllianceBaseMgr::ReqBlockList(AllianceRequest of)
{
    ask(CTS_ALLIANCE_GET_BLACKLIST, of, [this](const Reply &reply) {
        // Found by the reply's aid, as the request may concern another alliance. The event goes
        // out even when that alliance isn't stored here.
        if (AllianceInfo *alliance = find(reply.aid()))
            alliance->blacklist = playersOf(reply.blacklist());
        gViewEvent().dispatch(event_add_blacklist_success, AllianceChange{.aid = reply.aid()});
    });
}

void AllianceBaseMgr::RsqAllianceBlockList(std::int64_t aid)
{
    ReqBlockList({.aid = orOwn(aid)});
}

void AllianceBaseMgr::UpdateLocalLoyalty(std::int64_t loyalPoint)
{
    // When the record is missing, GetPlayerInfo asks for it and the new value is dropped.
    // Otherwise the entry surely exists, so the index below can't create an empty one.
    if (GetPlayerInfo())
        pidtopinfo[own()]->allianceLoyalty = loyalPoint;
}

void AllianceBaseMgr::UpdateLocalAllianceInfo(const std::function<void(AllianceInfo &)> &change)
{
    if (!GetAllianceInfo())
        return;
    // GetAllianceInfo has just found this same entry, so find can't return null. The change is
    // made in place and announced without a comparison.
    change(*find(GetAllianceID()));
    tellChange(GetAllianceID());
}

bool AllianceBaseMgr::store(const tutorial::AllianceInfoPB &record)
{
    if (!record.aid())
        return false;
    AllianceInfo &known = aidtoalliance[record.aid()];
    // Merged into a copy first, so that old and new can be compared. Only a real difference sends
    // the event and returns true, which keeps repeated answers from redrawing the pages.
    AllianceInfo merged = known;
    merged.merge(record);
    const bool isNews = takeOver(known, merged);
    if (isNews)
        gViewEvent().dispatch(event_updateAllianceInfo_Back, AllianceChange{.aid = record.aid()});
    return isNews;
}

void AllianceBaseMgr::storeFor(std::int64_t pid, const tutorial::AllianceInfoPB &record)
{
    // try_emplace has already written the id for a new player, so the comparison below sees no
    // move; isNew is what tells of that case. An aid of 0 is entered too and marks a player
    // without an alliance.
    const auto [member, isNew] = pidtoaid.try_emplace(pid, record.aid());
    const bool hasMoved = takeOver(member->second, record.aid());
    // store stands first so that it runs whatever the other two say.
    if (!store(record) && !isNew && !hasMoved)
        return;
    tellChange(record.aid());
    dispatchObjectIDEvent({ALLIANCE_FUND});
}

void AllianceBaseMgr::storeOwnApplications(const Reply &reply)
{
    // Kept because takeOver overwrites the list, and withdrawn or refused applications appear only
    // in the old one.
    const AllianceList before = applylist.value_or(AllianceList{});
    if (!takeOver(applylist, alliancesOf(reply.playerapplylist())))
        return;

    // Every alliance from either list, once each: with 5 and 7 before and 7 and 9 now, 5, 7 and 9
    // are told.
    std::vector<std::int64_t> concerned;
    for (const AllianceList &list : {before, *applylist})
        for (const AllianceInfo &alliance : list)
            if (std::ranges::count(concerned, alliance.aid) == 0)
                concerned.push_back(alliance.aid);
    gViewEvent().dispatch(event_refresh_applylist);
    for (const std::int64_t aid : concerned)
        tellChange(aid);
}

void AllianceBaseMgr::forgetPlayer(std::int64_t pid)
{
    pidtoaid.erase(pid);
    pidtopinfo.erase(pid);
}

void AllianceBaseMgr::forgetOwnAlliance()
{
    // Taken out of the map but still alive in gone, so the loop can walk its members while
    // forgetPlayer empties the other maps.
    if (const auto gone = aidtoalliance.extract(GetAllianceID()))
        for (const auto &member : gone.mapped().memberlist)
            forgetPlayer(member->pid);
    // Must follow the loop, which may erase the player's own entry. The 0 records that he has no
    // alliance, so GetAllianceInfo won't ask again.
    pidtoaid[own()] = 0;
}

void AllianceBaseMgr::allianceArrived(const Reply &reply)
{
    const bool isNews = store(reply.allianceinfo());
    AllianceInfo *alliance = find(reply.allianceinfo().aid());
    // store turns away a record with aid 0, and then there may be nothing to hang the members on.
    if (!alliance)
        return;
    MemberList members;
    for (const auto &record : reply.memberlist())
        members.push_back(memberOf(record));
    // After the swap, members holds the old list, which the next line compares with the new one.
    // The new objects belong to this list alone; pidtopinfo keeps its own until membersArrived.
    std::swap(alliance->memberlist, members);
    if (isNews || !areSame(alliance->memberlist, members))
        tellChange(alliance->aid);
}

void AllianceBaseMgr::playerInfoArrived(const Reply &reply)
{
    const std::int64_t pid = reply.playerinfo().pid();
    if (reply.result() == Err_None && pid) {
        auto &member = pidtopinfo[pid];
        // An existing object is merged into, not replaced, because the alliance's member list may
        // share it and then shows the new values as well.
        if (!member)
            member = std::make_shared<MemberInfo>();
        member->merge(reply.playerinfo());
        // A player not yet in pidtoaid starts at 0, so a first answer with aid 42 counts as a move
        // too.
        const bool hasMoved = takeOver(pidtoaid[pid], member->aid);
        if (pid == own() && member->aid > 0) {
            if (hasMoved) // and its notice came while nobody heard
                gViewEvent().dispatch(event_enter_alliance);
            // The rest is asked for only here, once the player is known to be in an alliance.
            ReqAllianceAllInfo();
            ReqAllianceMemberList();
            requestalliancextinfo();
        }
    }
    reportInit(); // whatever the answer: the login waits for it
}

void AllianceBaseMgr::membersArrived(const Reply &reply)
{
    AllianceInfo *alliance = find(GetAllianceID());
    if (!alliance)
        return;
    // Whoever the new list lacks has left.
    for (const auto &[pid, aid] : std::map(pidtoaid))
        if (aid == alliance->aid && pid != own())
            forgetPlayer(pid);
    // memberOf makes new objects, so before keeps the old values and the comparison at the end
    // means something.
    const MemberList before = std::exchange(alliance->memberlist, {});
    for (const auto &record : reply.memberlist()) {
        // One object for both places: a later change through pidtopinfo, such as
        // UpdateLocalLoyalty, shows in the member list too.
        alliance->memberlist.push_back(pidtopinfo[record.pid()] = memberOf(record));
        pidtoaid[record.pid()] = record.aid();
    }
    if (!areSame(before, alliance->memberlist))
        gViewEvent().dispatch(event_refresh_alliancemember_list);
}

void AllianceBaseMgr::storeOwnInvitations(const Reply &reply)
{
    // Replaces the list and announces it even when nothing has changed, unlike the applications.
    invitelist = alliancesOf(reply.playerinvitelist());
    gViewEvent().dispatch(event_refresh_invitelist);
}
