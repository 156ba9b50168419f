#pragma once

// The ranking lists. RL_PowerRank to RL_RatioRank rank alliances, the six from RL_PowerRank_PID on rank
// players by the same measures.
enum class RankingListType {
    RL_SOLO_EVENT = 0,
    RL_ALLIANCE_EVENT = 1,
    RL_PowerRank = 2,
    RL_TroopKilledRank = 3,
    RL_CityDestroyRank = 4,
    RL_AttackRank = 5,
    RL_BattleWinRank = 6,
    RL_RatioRank = 7,
    RL_PowerRank_PID = 8,
    RL_RatioRank_PID = 13,
    RL_HallOfFameRank = 14,
    RL_HonorRank = 15,
    RL_HeroPowerRank = 16,
    RL_AllianceMemberEvent = 17,
    RL_THRONE_WAR_KILLS_PID = 18,
    RL_THRONE_WAR_WIN_AID = 19,
    RL_THRONE_WAR_WIN_PID = 20,
    PL_THRONE_WAR_HONOR = 21,
};
using enum RankingListType;
