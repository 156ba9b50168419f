/*
 * Names the pages of the rankings and ties each name to the type of argument that the page takes,
 * so a push with the wrong kind of argument doesn't compile.
 */
#pragma once
#include "game/core/constants/rankings.h"
#include "game/ui/pages.h"

// A list, and the event that it is of.
struct Ranking {
    RankingListType kind{};
    // Stays 0 when a caller gives just the kind.
    std::int64_t event = 0;
};
enum class RulesOf { Hall, ThroneWar };

inline constexpr Page<> RankingsPage{"RankController"};
inline constexpr Page<> RankHonorAndKillPage{"RankHonorandkillLayer"};
inline constexpr Page<Ranking> RankDetailPage{"RankDetailLayer"};
inline constexpr Page<RankingListType> LastRankDetailPage{"LastRankDetailLayer"};
inline constexpr Page<> HallOfFamePage{"HallOfFameController"};
inline constexpr Page<RulesOf> HallOfFameRulePage{"HallOfFameRuleLayer"};
