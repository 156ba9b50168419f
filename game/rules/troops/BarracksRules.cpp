/*
 * Works out what training and healing cost and how long they take, how many troops buildings hold,
 * and what troops eat. The bills start from the plain costs that TroopItem takes from the troop
 * table at the player's level of each kind, and then apply the bonuses found in Realm. Rounding
 * happens at different steps in each method, so the order of operations affects the results.
 */
#include "game/rules/troops/BarracksRules.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/Realm.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/goods/CostRules.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>
#include <cmath>

namespace
{
// The plain costs at the level that the realm has for this kind. An unknown id gives empty costs
// and zero seconds, without reaching the lookup that would log it.
TroopItem::Costs costsOf(const Realm &realm, std::int64_t troop, std::int64_t count)
{
    if (!TroopLT::isTroop(troop)) // a page that opens has chosen none yet
        return {};
    return TroopItem{.ObjectID = troop, .troopLevel = int(realm.level(troop))}.GetTroopCond(count);
}
}

Bill BarracksRules::trainingBill(const Realm &realm, std::int64_t troop, std::int64_t count)
{
    const TroopItem::Costs costs = costsOf(realm, troop, count);
    if (ItemLibClassify::GetCateIDOID(troop) == TRAP_ARMY) // nothing makes them cheaper
        return {costs.recruit, secondsOf(realm, costs.seconds, PropertyAdditionID::TrapBuildSpeed)};
    // The lasting bonus comes first and is rounded up, then the day's change is applied to that
    // result. listPrice keeps the cost before both.
    const double discount = realm.bonus(PropertyAdditionID::RecruitmentLower);
    return {.cost = CostRules::changed(discounted(costs.recruit, discount), realm.todaysChange(Get_Barrack)),
            .seconds = secondsOf(realm, costs.seconds, PropertyAdditionID::TrainSpeed),
            .listPrice = costs.recruit};
}

// No cost discount applies here, just the bonus on time. Each kind's seconds are a third of its
// training time, rounded up before they are added: two kinds of 10 seconds each give 4 + 4 = 8,
// not 7. The bonus then works on the sum.
Bill BarracksRules::healingBill(const Realm &realm, const TroopCounts &wounded)
{
    PairList cost;
    double seconds = 0;
    for (const auto &[troop, count] : wounded) {
        const TroopItem::Costs costs = costsOf(realm, troop, count);
        cost = CostRules::MergeCond(cost, costs.cure);
        seconds += costs.healingSeconds();
    }
    return {cost, secondsOf(realm, seconds, PropertyAdditionID::CureSeep)};
}

// Divides by 1 + bonus rather than subtracting, so a growing bonus never brings a cost to zero. At
// 0.25 a cost of 101 becomes 80.8 and is rounded up to 81.
PairList BarracksRules::discounted(PairList cost, double bonus)
{
    for (IdValue &part : cost)
        if (part.id != SLAVE_COUNT)
            part.value = std::ceil(part.value * (1 / (1 + bonus)));
    return cost;
}

// Sums the buildings first, then adds the bonus and rounds down once. Two buildings of 5 with a
// bonus of 0.5 hold 15, where rounding each would give 14. A level without a size adds 0, and
// kinds that neither heal nor train get no bonus.
std::int64_t BarracksRules::capacity(const Realm &realm, std::int64_t building,
                                     const std::vector<int> &levels)
{
    std::int64_t sum = 0;
    for (const int level : levels)
        sum += BuildLT::GetMarchSize(building, level).value_or(0);
    double bonus = 0;
    if (building == Build_Cate::Build_Hospital)
        bonus = realm.bonus(PropertyAdditionID::CureTroopsLimit);
    else if (std::ranges::count(Barracks, building))
        bonus = realm.bonus(PropertyAdditionID::TrainTroopsLimit);
    return std::int64_t(std::floor(double(sum) * (1 + bonus)));
}

double BarracksRules::upkeep(const Realm &realm, const std::vector<TroopGroup> &groups, double guests)
{
    // The guests get the player's bonus here too, and are rounded up as one entry. At a bonus of
    // 0.25 the share is 0.8, so 3 troops that eat 1 each need 2.4, counted as 3.
    const double share = 1 / (1 + realm.bonus(PropertyAdditionID::ReduceUpKeep));
    double food = std::ceil(guests * share);
    for (const TroopGroup &group : groups)
        for (const Troop &troop : group.troopData)
            if (group.isReady())
                food += std::ceil(double(troop.count) * TroopLT::GetUpKeep(troop.troopID, troop.lv) * share);
    return food;
}

QueueType BarracksRules::GetQueueType(TroopType type)
{
    switch (type) {
    case TroopType::Infantry:
        return ArmyProQue;
    case TroopType::Cavalry:
        return HoresProQue;
    case TroopType::Ranged:
        return ShootingRangeProQue;
    case TroopType::Siege:
        return SiegeProQue;
    case TroopType::Trap:
        return TrapProQue;
    }
    return NoDefineQue;
}
