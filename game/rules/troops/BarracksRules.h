#pragma once
#include "game/core/constants/queues.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/TableCell.h"

// What holds for everybody's barracks and walls.
struct BarracksRules {
    // The bonus RecruitmentLower makes all of a cost smaller but its slaves.
    static PairList discounted(PairList cost, double bonus);
    // The queue of the building that trains a type; the wall's for traps.
    static QueueType GetQueueType(TroopType);
};
