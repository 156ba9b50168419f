#pragma once
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/goods/Bill.h"
#include "game/rules/goods/CostRules.h"
#include <map>

// What holds for everybody's buildings.
struct BuildingRules {
    // Parts of a cost with these ids are conditions, not something to pay.
    static constexpr IdRange PropsID{100000, 109999}, BuildingID{20000, 21999}, TechnologyID{50000, 52999};

    // What a level takes. Technologies aren't asked for, even where the table names one.
    struct LevelBill : Bill {
        std::map<std::int64_t, CostRules::Amount> conditions; // buildings and items to have
        bool isAllowed() const;
    };
    static LevelBill levelBill(const Realm &, std::int64_t kind, int level);

    // How long taking a building down takes. Here the vindicator helps in the aedile's place.
    static std::int64_t demolitionTime(const Realm &, std::int64_t seconds);
    // Each works on one building. Another can be hired for a time.
    static constexpr int builders(bool hasHired) { return hasHired ? 2 : 1; }

    // Nobody orders these: the city has them from its first day.
    static bool isGranted(std::int64_t kind);
    static std::int64_t GetBuildingMaxNum(std::int64_t kind);
    static PairList GetBuildingUpgradeReward(std::int64_t kind, int level);
    // What a building makes in an hour, less while the city's people are poor, and what it holds. Nothing for
    // what makes none of the five resources.
    struct Yield {
        double base = 0; // of an hour, before bonuses and culture
        std::int64_t hourly = 0, capacity = 0;
    };
    static Yield yieldOf(const Realm &, std::int64_t kind, int level);
    // The most culture that the wall allows; at least 1.
    static std::int64_t cultureLimit(const Realm &);
    // What a city holds of each resource, by the level of its storehouse.
    static std::int64_t GetStorage(int storehouse);
    // For more of it. What isn't one of the five resources takes no room.
    static bool hasRoomFor(const Realm &, std::int64_t resource);
    // 0 for what doesn't make one of the five resources.
    static std::int64_t BuildToResource(std::int64_t kind);
};
