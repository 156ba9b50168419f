#include "game/model/research/TechnologyLogic.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/research/TechnologyLT.h"

namespace
{
double levelOf(std::int64_t condition)
{
    if (condition == HERO_LV)
        return heroMgr().GetMaxHeroLV();
    if (ItemLibClassify::GetCateIDOID(condition) != BUILDING)
        return researchInstituteMgr().GetTechnologyLevel(condition);
    return cityMgr().city().GetBuildingLevel(condition);
}
}

TechnologyLogic::Check TechnologyLogic::IsCanResearchTechnology(std::int64_t id)
{
    Check check;
    const TechnologyItem *item = researchInstituteMgr().find(id);
    if (!item || (item->UnLock && item->isMax()))
        return check;
    const int wanted = item->UnLock ? item->lv + 1 : item->lv;

    bool allowed = true;
    for (const IdValue &condition : TechnologyLT::GetUnlockCond(id, wanted)) {
        if (condition.value <= 0)
            continue;
        const double level = levelOf(condition.id);
        check.Preposition[condition.id] = {level, condition.value};
        allowed = allowed && level >= condition.value;
    }
    const auto payment =
        GeneralLogic::CheckCond(cityMgr().todaysCost(Get_Academy, TechnologyLT::GetResearchCond(id, wanted)));
    check.ResourceCond = payment.amounts;
    check.state = !allowed                            ? OperateState::PrepositionLack
                  : !payment.enough                   ? OperateState::ResourceLack
                  : researchInstituteMgr().underWay() ? OperateState::QueueFull
                                                      : OperateState::NotCond;

    const double speed =
        buffMgr().GetAdditionPercentage(PropertyAdditionID::ResearchSpeed, City_Position::Aediles);
    check.RealTime =
        std::int64_t(std::ceil(double(TechnologyLT::GetResearchTime(id, item->lv + 1)) / (1 + speed)));
    check.InstantCraft = GeneralLogic::GetMinGlod(double(check.RealTime)) + payment.gold;
    return check;
}

bool TechnologyLogic::IsCanTechnology()
{
    const auto &all = researchInstituteMgr().technologylist();
    return !researchInstituteMgr().underWay() && std::ranges::any_of(all, [](const auto &entry) {
        const auto &[id, item] = entry;
        return item.UnLock && !item.isMax() && IsCanResearchTechnology(id).state == OperateState::NotCond;
    });
}
