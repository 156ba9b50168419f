#pragma once
#include "game/core/constants/StateDefine.h"
#include "game/core/tables/TableCell.h"
#include <cmath>
#include <map>

// How many of each kind, by troop id.
using TroopCounts = std::map<std::int64_t, std::int64_t>;

// What the player has at home of one kind of troops or traps.
struct TroopItem {
    std::int64_t ObjectID = 0;
    bool UnLock = false;
    int troopLevel = 1;
    std::map<TroopState, std::int64_t> stateCount;

    std::int64_t count(TroopState) const;
    std::int64_t idle() const { return count(TroopState::Troop_Idle); }
    bool operator==(const TroopItem &) const = default;

    // What so many take at the kind's level, without bonuses and unrounded.
    struct Costs {
        PairList recruit, cure;
        double seconds = 0; // of their training

        double healingSeconds() const { return std::ceil(seconds / 3); }
    };
    Costs GetTroopCond(std::int64_t number = 1) const;
};
