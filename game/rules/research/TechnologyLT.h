#pragma once
#include "game/rules/goods/Bill.h"
#include <vector>

// What each level of a technology needs, costs, takes and gives. Level 0 stands for one that nobody has
// researched yet: it costs nothing, and its conditions open the technology. A level that a technology doesn't
// have is logged and answered with nothing.
struct TechnologyLT {
    static const std::vector<std::int64_t> &TechnologyIDList();
    // 0 for what is no technology.
    static int GetTechnologyMaxLevel(std::int64_t id);

    // Levels of technologies, of buildings in the city, and of the best hero (HERO_LV).
    static const PairList &GetUnlockCond(std::int64_t id, int lv);
    static const PairList &GetResearchCond(std::int64_t id, int lv);
    // In seconds, before bonuses.
    static std::int64_t GetResearchTime(std::int64_t id, int lv);
    // What a level takes of a player today. One that isn't open yet will take the time of its first level.
    static Bill researchBill(const Realm &, std::int64_t id, int lv);
    // The bonuses of this level, those of the levels below included.
    static const PairList &GetResult(std::int64_t id, int lv);
};
