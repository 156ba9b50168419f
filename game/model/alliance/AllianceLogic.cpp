/*
 * Answers questions about alliances from the records of allianceBaseMgr and keeps no state of its
 * own. Where a record isn't there, checks give false and lists come back empty, so callers need no
 * null test. The filter and the sort work on a list passed by value and leave the caller's own
 * unchanged.
 */
#include "game/model/alliance/AllianceLogic.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include <algorithm>

bool AllianceLogic::CheckCurrPlayerInAlliance()
{
    return allianceBaseMgr().GetAllianceID() > 0;
}

bool AllianceLogic::CheckAllianceIsInApplyList(std::int64_t aid)
{
    return allianceBaseMgr().hasAppliedTo(aid);
}

bool AllianceLogic::CheckAllianceBlockList(std::int64_t aid, std::int64_t pid)
{
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfoByAIDNoSend(aid);
    // A pid of 0 stands for the player himself. An alliance without a record counts as not
    // blocking.
    return alliance && std::ranges::count(alliance->blacklist, pid ? pid : playerMgr().GetPlayerid()) > 0;
}

MemberList AllianceLogic::GetAllianceMemberList(std::int64_t aid)
{
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfoByAID(aid);
    // The list is a copy, but its entries point to the same constant member records.
    return alliance ? alliance->memberlist : MemberList{};
}

std::vector<std::int64_t> AllianceLogic::GetAllianceApplyList()
{
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
    return alliance ? alliance->applylist : std::vector<std::int64_t>{};
}

std::vector<std::int64_t> AllianceLogic::GetAllianceInviteList()
{
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
    return alliance ? alliance->invitelist : std::vector<std::int64_t>{};
}

MemberList AllianceLogic::GetMembersByPost(int post, MemberList members)
{
    std::erase_if(members, [post](const auto &member) { return member->post != post; });
    return members;
}

MemberList AllianceLogic::GetMemberSortByTime(MemberList members)
{
    // Members with equal times keep their order, and those with an empty time come last, since an
    // empty string is the smallest.
    std::ranges::stable_sort(members, std::greater{}, &MemberInfo::loginTime);
    return members;
}

std::vector<std::string> AllianceLogic::GetJoinAllianceBenfit()
{
    return {i18n("alliance_can_get_alliance_task"), i18n("alliance_can_buy_allianceshop_items"),
            i18n("alliance_can_get_alliancemember_help"), i18n("alliance_can_get_firstrecharge_freegipt"),
            i18n("alliance_can_get_gold_collect")};
}

AllianceLogic::Entry AllianceLogic::entryTo(const AllianceInfo &alliance)
{
    // The order of the checks decides: membership hides everything else, and a pending application
    // shows as Applied even if the alliance is full by now.
    if (CheckCurrPlayerInAlliance())
        return Entry::Nothing;
    if (CheckAllianceIsInApplyList(alliance.aid))
        return Entry::Applied;
    // Full from exactly HeadCount members on, whether or not it takes members at once.
    if (alliance.headCount >= HeadCount)
        return Entry::Full;
    return alliance.isAutoJoin ? Entry::Join : Entry::Apply;
}
