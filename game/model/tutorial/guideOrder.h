#pragma once
#include "game/core/constants/guides.h"

// What every new player is led through, one after the other.
inline constexpr newGuideID GuideStepOrder[] = {op_Welcome,  op_BuildFarm, op_CoinLottery,  op_GoldLottery,
                                                op_HeroSYN,  op_Battle,    op_Produce,      op_World,
                                                op_FMonster, op_Chests,    op_RecommendTask};

// Those that no page starts and no login takes up again: only another guide leads into them.
inline constexpr newGuideID SideGuides[] = {op_GetRes, op_ExpPool, op_Bag};

constexpr bool isMainLine(newGuideID guide)
{
    return int(guide) < 200;
}
