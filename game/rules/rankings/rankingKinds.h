#pragma once
#include "game/core/constants/rankings.h"

// Players and alliances are ranked by the same six things, in this order.
enum class RankedBy { Power, Kills, CitiesDestroyed, Attacks, Wins, Ratio };

// From RL_PowerRank for alliances, or RL_PowerRank_PID for players.
constexpr RankingListType rankingBy(RankedBy measure, RankingListType base)
{
    return RankingListType(int(base) + int(measure));
}

constexpr bool isAllianceMeasure(RankingListType kind)
{
    return kind >= RL_PowerRank && kind <= RL_RatioRank;
}

constexpr bool isPlayerMeasure(RankingListType kind)
{
    return kind >= RL_PowerRank_PID && kind <= RL_RatioRank_PID;
}

// Of one of these twelve.
constexpr RankedBy measureOf(RankingListType kind)
{
    return RankedBy(int(kind) - int(isAllianceMeasure(kind) ? RL_PowerRank : RL_PowerRank_PID));
}

// Its rows are alliances, not players.
constexpr bool ranksAlliances(RankingListType kind)
{
    return isAllianceMeasure(kind) || kind == RL_ALLIANCE_EVENT || kind == RL_THRONE_WAR_WIN_AID ||
           kind == PL_THRONE_WAR_HONOR;
}

constexpr bool isEventRanking(RankingListType kind)
{
    return kind == RL_SOLO_EVENT || kind == RL_ALLIANCE_EVENT || kind == RL_AllianceMemberEvent;
}
