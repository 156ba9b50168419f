#pragma once
#include "game/model/alliance/AllianceInfo.h"
#include <string>
#include <vector>

// Questions about alliances, answered from what AllianceBaseMgr knows. Where an alliance or a player may be
// left out, it is the player's own.
struct AllianceLogic : AllianceRights {
    static bool CheckCurrPlayerInAlliance();
    static bool CheckAllianceIsInApplyList(std::int64_t aid);
    static bool CheckAllianceBlockList(std::int64_t aid, std::int64_t pid = 0);

    // These three are empty while the alliance's record is asked for.
    static MemberList GetAllianceMemberList(std::int64_t aid = 0);
    static std::vector<std::int64_t> GetAllianceApplyList();
    static std::vector<std::int64_t> GetAllianceInviteList();

    static MemberList GetMembersByPost(int post, MemberList);
    // Who was here last comes first.
    static MemberList GetMemberSortByTime(MemberList);

    // Why a player should join one, in the player's language.
    static std::vector<std::string> GetJoinAllianceBenfit();

    // What the player can do about this one: nothing while he belongs to one.
    enum class Entry { Join, Apply, Applied, Full, Nothing };
    static Entry entryTo(const AllianceInfo &);
};
