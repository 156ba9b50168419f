#include "game/rules/city/BuildingRules.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/producers.h"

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
