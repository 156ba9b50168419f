#include "game/rules/city/BuildingRules.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/Realm.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/producers.h"

bool BuildingRules::LevelBill::isAllowed() const
{
    return std::ranges::all_of(conditions,
                               [](const auto &each) { return each.second.have >= each.second.need; });
}

BuildingRules::LevelBill BuildingRules::levelBill(const Realm &realm, std::int64_t kind, int level)
{
    const auto [goods, conditions] =
        CostRules::SeparateCond(BuildLT::GetBuildCond(kind, level), {PropsID, BuildingID, TechnologyID});
    LevelBill bill{
        {CostRules::changed(goods, realm.todaysChange(Get_Buildings)),
         secondsOf(realm, double(BuildLT::GetNeedTime(kind, level)), PropertyAdditionID::Construction)}};
    for (const auto &[id, need] : conditions)
        if (!TechnologyID.holds(id))
            bill.conditions[id] = {double(PropsID.holds(id) ? realm.count(id) : realm.level(id)), need};
    return bill;
}

bool BuildingRules::isGranted(std::int64_t kind)
{
    return kind == Build_Cate::Build_HeroCemetery || kind == Build_Cate::Build_Gold ||
           kind == Build_Cate::Build_GoblinShop;
}

std::int64_t BuildingRules::GetStorage(int storehouse)
{
    constexpr std::int64_t WithoutStorehouse = 20000;
    return WithoutStorehouse +
           BuildLT::GetResourceLimit(Build_Cate::Build_Storehouse, storehouse).value_or(0);
}

std::int64_t BuildingRules::GetBuildingMaxNum(std::int64_t kind)
{
    return BuildLT::GetMaxNumber(kind);
}

PairList BuildingRules::GetBuildingUpgradeReward(std::int64_t kind, int level)
{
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
    return producer ? producer->resource : 0;
}
