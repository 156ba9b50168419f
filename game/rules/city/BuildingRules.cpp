/*
 * Combines the building tables with the state of one player's realm: what a level costs and
 * requires, how long work takes, what a building yields and how much can be stored. The realm is
 * only read, never changed. A level that the tables don't have comes back from BuildLT as empty
 * values or 0, and the sums here build on that.
 */
#include "game/rules/city/BuildingRules.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/Realm.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/producers.h"
#include <algorithm>
#include <cmath>

bool BuildingRules::LevelBill::isAllowed() const
{
    // Having exactly what is needed is enough, and a level without conditions is allowed.
    return std::ranges::all_of(conditions,
                               [](const auto &each) { return each.second.have >= each.second.need; });
}

BuildingRules::LevelBill BuildingRules::levelBill(const Realm &realm, std::int64_t kind, int level)
{
    // The table keeps goods and requirements in one list. Ids in these three ranges are
    // requirements, and are split off so that they aren't charged as goods.
    const auto [goods, conditions] =
        CostRules::SeparateCond(BuildLT::GetBuildCond(kind, level), {PropsID, BuildingID, TechnologyID});
    // Today's change applies to the goods alone; the time is shortened by the construction bonus.
    LevelBill bill{
        {CostRules::changed(goods, realm.todaysChange(Get_Buildings)),
         secondsOf(realm, double(BuildLT::GetNeedTime(kind, level)), PropertyAdditionID::Construction)}};
    // Props compare the number owned, buildings their level: level 4 where 5 is needed is stored
    // as {4, 5}. Technologies are left out, so isAllowed doesn't judge them.
    for (const auto &[id, need] : conditions)
        if (!TechnologyID.holds(id))
            bill.conditions[id] = {double(PropsID.holds(id) ? realm.count(id) : realm.level(id)), need};
    return bill;
}

std::int64_t BuildingRules::demolitionTime(const Realm &realm, std::int64_t seconds)
{
    const double bonus = realm.bonus(PropertyAdditionID::Construction, City_Position::Vindicator);
    // A bonus of 0.5 turns 100 seconds into 66.7, rounded up to 67.
    return std::int64_t(std::ceil(double(seconds) / (1 + bonus)));
}

bool BuildingRules::isGranted(std::int64_t kind)
{
    return kind == Build_Cate::Build_HeroCemetery || kind == Build_Cate::Build_Gold ||
           kind == Build_Cate::Build_GoblinShop;
}

BuildingRules::Yield BuildingRules::yieldOf(const Realm &realm, std::int64_t kind, int level)
{
    const Producer *producer = producerOf(&Producer::kind, kind);
    const BuildingLevel *row = producer ? BuildLT::GetBaseInfo(kind, level) : nullptr;
    // Also keeps the division below from meeting a zero time.
    if (!row || row->ProductTime.value_or(0) <= 0)
        return {};
    // Per hour: 100 made in 1800 seconds is 100 / 0.5 = 200. This base is returned as it is,
    // before culture and bonuses.
    const double base = valueOf(row->ProductReward, producer->resource) / (double(*row->ProductTime) / 3600);
    const double culture = double(realm.count(CULTURE_LEVEL)) / double(cultureLimit(realm));
    const double output = GlobalLT::GetOutputPunish(culture, base) * (1 + realm.bonus(producer->output));
    const double capacity = double(row->Capacity.value_or(0)) * (1 + realm.bonus(producer->capacity));
    return {base, std::int64_t(std::floor(output)), std::int64_t(std::ceil(capacity))};
}

std::int64_t BuildingRules::cultureLimit(const Realm &realm)
{
    constexpr auto Wall = Build_Cate::Build_Wall;
    // Without a wall the table gives 0; at least 1 is returned because yieldOf divides by it.
    return std::max<std::int64_t>(1, BuildLT::GetCultureLimit(Wall, int(realm.level(Wall))));
}

std::int64_t BuildingRules::GetStorage(int storehouse)
{
    constexpr std::int64_t WithoutStorehouse = 20000;
    return WithoutStorehouse +
           BuildLT::GetResourceLimit(Build_Cate::Build_Storehouse, storehouse).value_or(0);
}

bool BuildingRules::hasRoomFor(const Realm &realm, std::int64_t resource)
{
    // Resources that no building makes have no limit. For the others a store filled exactly to its
    // limit is full.
    return !producerOf(&Producer::resource, resource) ||
           realm.count(resource) < GetStorage(int(realm.level(Build_Cate::Build_Storehouse)));
}

std::int64_t BuildingRules::GetBuildingMaxNum(std::int64_t kind)
{
    // Read from level 1, the getter's default.
    return BuildLT::GetMaxNumber(kind);
}

PairList BuildingRules::GetBuildingUpgradeReward(std::int64_t kind, int level)
{
    // The level is the one held now, the reward that of the next. Going from power 100 to 150
    // gives 50, unless the table names a POWER of its own, which replaces it; either way POWER
    // stays first.
    const std::int64_t power = BuildLT::GetPower(kind, level + 1) - BuildLT::GetPower(kind, level);
    PairList reward = {{POWER, double(power)}};
    for (const IdValue &part : BuildLT::GetUpgradeReward(kind, level + 1))
        if (part.id == POWER)
            reward.front() = part;
        else
            reward.push_back(part);
    return reward;
}

std::int64_t BuildingRules::BuildToResource(std::int64_t kind)
{
    const Producer *producer = producerOf(&Producer::kind, kind);
    // 0 for a kind that produces nothing.
    return producer ? producer->resource : 0;
}
