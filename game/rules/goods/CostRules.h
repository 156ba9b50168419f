#pragma once
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/TableCell.h"
#include <cstdint>
#include <vector>

// What things cost in gold, and costs taken apart and put together.
struct CostRules {
    struct Amount {
        double have = 0, need = 0;
    };
    struct Price {
        bool known = true; // false when gold can't buy something of it
        std::int64_t gold = 0;
    };
    static Price ExchangeCoin(const PairList &goods);

    // Gold that ends a wait of so many seconds: what the speed-ups for it would cost.
    static std::int64_t GetMinGlod(double seconds);

    // A cost, split into goods and the conditions whose ids lie in these ranges.
    struct Parts {
        PairList goods, conditions;
    };
    static Parts SeparateCond(const PairList &cost, const std::vector<IdRange> &ranges);
    // Both costs together, each id once.
    static PairList MergeCond(PairList cost, const PairList &other);
    // Resources cost so much more or less; a fifth less with -0.2. What pages show as 0 % changes nothing.
    static PairList changed(PairList cost, double change);
};
