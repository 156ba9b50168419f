#pragma once
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/TableCell.h"

// What holds for everybody's buildings.
struct BuildingRules {
    // Parts of a cost with these ids are conditions, not something to pay.
    static constexpr IdRange PropsID{100000, 109999}, BuildingID{20000, 21999}, TechnologyID{50000, 52999};

    // Nobody orders these: the city has them from its first day.
    static bool isGranted(std::int64_t kind);
    static std::int64_t GetBuildingMaxNum(std::int64_t kind);
    static PairList GetBuildingUpgradeReward(std::int64_t kind, int level);
    // What a city holds of each resource, by the level of its storehouse.
    static std::int64_t GetStorage(int storehouse);
    // 0 for what doesn't make one of the five resources.
    static std::int64_t BuildToResource(std::int64_t kind);
};
