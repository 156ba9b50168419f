#pragma once
#include "game/core/constants/guides.h"

// What every new player is led through, one after the other. Some of these guides lead into the next by
// themselves, but not for a player who left before they were over.
inline constexpr newGuideID GuideStepOrder[] = {
    op_Welcome, op_BuildFarm, op_CoinLottery, op_GoldLottery, op_HeroSYN,    op_Battle, op_Produce,
    op_World,   op_FMonster,  op_ExpPool,     op_Chests,      op_FreeChests, op_Bag,    op_RecommendTask};

// The server lists these only once they are finished.
inline constexpr newGuideID SideGuides[] = {op_GetRes, op_ExpPool, op_Bag};

// Until FirstLoad is finished, gathering takes no longer than this.
inline constexpr int FirstGatheringTime = 20;

constexpr bool isMainLine(newGuideID guide)
{
    return int(guide) < 200;
}
