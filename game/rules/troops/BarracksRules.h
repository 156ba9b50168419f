#pragma once
#include "game/core/constants/queues.h"
#include "game/core/constants/troops.h"
#include "game/rules/goods/Bill.h"
#include "game/rules/troops/TroopItem.h"

// What holds for everybody's barracks and walls.
struct BarracksRules {
    static Bill trainingBill(const Realm &, std::int64_t troop, std::int64_t count);
    static Bill healingBill(const Realm &, const TroopCounts &);
    // The bonus RecruitmentLower makes all of a cost smaller but its slaves.
    static PairList discounted(PairList cost, double bonus);
    // The queue of the building that trains a type; the wall's for traps.
    static QueueType GetQueueType(TroopType);
};
