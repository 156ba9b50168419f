#pragma once
#include "game/core/constants/StateDefine.h"
#include "game/model/goods/GeneralLogic.h"
#include <map>

struct TechnologyItem;

// Whether a technology can be researched, and what that takes.
struct TechnologyLogic {
    // For the next level; for a technology that isn't open yet, what opens it.
    struct Check {
        OperateState state = OperateState::MaxLevel;              // then all else is empty
        std::map<std::int64_t, GeneralLogic::Amount> Preposition; // levels of buildings, technologies, heroes
        std::map<std::int64_t, GeneralLogic::Amount> ResourceCond; // resources
        std::int64_t RealTime = 0;                                 // seconds, with all bonuses
        std::int64_t InstantCraft = 0; // gold that has it done at once, what is missing included
    };
    static Check IsCanResearchTechnology(std::int64_t id);
    // The academy is idle though it needn't be.
    static bool IsCanTechnology();
};
