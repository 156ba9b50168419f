#pragma once
#include "game/rules/goods/CostRules.h"
#include <map>

// What things cost, whether the player can pay for them, and for how much gold.
struct GeneralLogic : CostRules {
    struct Payment {
        bool enough = true;
        std::map<std::int64_t, Amount> amounts;
        std::int64_t gold = 0; // stands in for what is missing
    };
    static Payment CheckCond(const PairList &cost);
};
