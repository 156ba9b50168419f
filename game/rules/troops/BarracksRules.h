#pragma once
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/queues.h"
#include "game/core/constants/troops.h"
#include "game/rules/goods/Bill.h"
#include "game/rules/troops/Troop.h"
#include "game/rules/troops/TroopItem.h"
#include <vector>

// What holds for everybody's barracks and walls.
struct BarracksRules {
    // The buildings that train troops.
    static constexpr int Barracks[] = {Build_Cate::Build_Barrack, Build_Cate::Build_Hores,
                                       Build_Cate::Build_ShootingRange, Build_Cate::Build_Siege};

    static Bill trainingBill(const Realm &, std::int64_t troop, std::int64_t count);
    static Bill healingBill(const Realm &, const TroopCounts &);
    // The bonus RecruitmentLower makes all of a cost smaller but its slaves.
    static PairList discounted(PairList cost, double bonus);
    // The troops that buildings of a kind train, heal or hold at once, given the level of each.
    static std::int64_t capacity(const Realm &, std::int64_t building, const std::vector<int> &levels);
    // The food that those of them who are ready eat in an hour, rounded up for each entry. Guests are told by
    // what they would eat together without the player's bonus.
    static double upkeep(const Realm &, const std::vector<TroopGroup> &, double guests = 0);
    // The queue of the building that trains a type; the wall's for traps.
    static QueueType GetQueueType(TroopType);
};
