#pragma once
#include "game/model/goods/GeneralLogic.h"
#include "game/rules/troops/BarracksRules.h"
#include "game/rules/troops/TroopItem.h"
#include <map>
#include <optional>
#include <vector>

// What training troops and building traps takes, and how many there is room for.
struct BarracksLogic : BarracksRules {
    struct Quote {
        OperateState state = OperateState::NotCond;                // or ResourceLack
        std::map<std::int64_t, GeneralLogic::Amount> ResourceCond; // before discounts
        std::int64_t RecruitTime = 0;                              // seconds, with all bonuses
        std::int64_t InstantCraft = 0; // gold that has it done at once, what is missing included
    };
    static Quote IsCanProductTroop(std::int64_t id, std::int64_t count);
    // What the player pays for troops, after the bonus and the event that make them cheaper.
    static PairList GetTrainingCost(std::int64_t id, std::int64_t count);
    // The most that the city's stores pay for, up to a cap: without one, what the barracks train at once.
    static std::int64_t GetCanProductMaxSizeByWall(std::int64_t id, std::optional<std::int64_t> cap = {});
    // The most of something that the stores pay for, besides what is spoken for already.
    static std::int64_t affordable(const PairList &costOfOne, std::int64_t cap,
                                   const PairList &committed = {});
    // A young city would feed more troops than it can lead out.
    static bool tipOfTrain(std::int64_t count);

    // What a kind of building trains.
    static std::vector<std::int64_t> GetTroopList(std::int64_t building);
    // The bag has the fragments and the city the slaves: for the next level, or to unlock a locked kind.
    static bool IsCanStrengthen(std::int64_t id);

    // What the best army of at most so many troops carries, without bonuses.
    static std::int64_t GetTroopLoad(std::int64_t people);

    // How many traps the wall holds, and for how many more it has room beside those being built.
    static std::int64_t GetTrapCapacity();
    static std::int64_t GetTrapRoom();
};
