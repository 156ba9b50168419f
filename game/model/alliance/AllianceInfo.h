#pragma once
#include "game/rules/alliance/AllianceRights.h"
#include "proto/AllianceBasePB.fwd.h"
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// One player's membership.
struct MemberInfo {
    std::int64_t pid = 0, aid = 0;
    int post = AORG_APOS_NONE;
    std::string loginTime; // a date and time; later ones compare greater
    std::int64_t allianceLoyalty = 0;
    std::string joinQuitTime;

    // Takes what the server's record has, and keeps the rest.
    void merge(const tutorial::AllianceMemberPB &);
    bool operator==(const MemberInfo &) const = default;
};
using MemberList = std::vector<std::shared_ptr<const MemberInfo>>;

// An alliance as everybody may see it, with those of its lists that have been asked for.
struct AllianceInfo {
    std::int64_t aid = 0;
    std::string name, sign;
    int topUrl = 0, bottomUrl = 0; // emblem and flag
    std::optional<int> language;
    std::int64_t presidentID = 0;
    std::string presidentName; // only of a recommended alliance
    std::string introduction;
    bool isAutoJoin = true; // who applies is a member at once
    std::int64_t power = 0, kills = 0;
    int headCount = 0, giftlevel = 0;
    std::int64_t giftExp = 0, allianceFund = 0;

    MemberList memberlist;
    std::vector<std::int64_t> applylist, invitelist, blacklist; // players

    void merge(const tutorial::AllianceInfoPB &);
    bool operator==(const AllianceInfo &) const = default;
};
using AllianceList = std::vector<AllianceInfo>;
