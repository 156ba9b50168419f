/*
 * Decides whether a technology can be researched and what is lacking, from the item's level, the
 * realm's levels, the bill and the running research. IsCanTechnology puts the open technologies
 * through the same check, so the two can't disagree.
 */
#include "game/model/research/TechnologyLogic.h"
#include "game/model/player/ownRealm.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/research/TechnologyLT.h"
#include <algorithm>

TechnologyLogic::Check TechnologyLogic::IsCanResearchTechnology(std::int64_t id)
{
    Check check;
    const TechnologyItem *item = researchInstituteMgr().find(id);
    if (!item || (item->UnLock && item->isMax()))
        return check;
    // An open technology at level 4 is checked for 5; a closed one for the level it has, whose row
    // holds the conditions for opening.
    const int wanted = item->UnLock ? item->lv + 1 : item->lv;

    bool allowed = true;
    for (const IdValue &condition : TechnologyLT::GetUnlockCond(id, wanted)) {
        if (condition.value <= 0)
            continue;
        const auto level = double(ownRealm().level(condition.id));
        check.Preposition[condition.id] = {level, condition.value};
        allowed = allowed && level >= condition.value;
    }
    const Bill bill = TechnologyLT::researchBill(ownRealm(), id, wanted);
    const auto payment = GeneralLogic::CheckCond(bill.cost);
    check.ResourceCond = payment.amounts;
    // The first lack found wins: levels before resources, and resources before a busy academy.
    // Costs and conditions are filled in whichever it is.
    check.state = !allowed                            ? OperateState::PrepositionLack
                  : !payment.enough                   ? OperateState::ResourceLack
                  : researchInstituteMgr().underWay() ? OperateState::QueueFull
                                                      : OperateState::NotCond;
    check.RealTime = bill.seconds;
    check.InstantCraft = bill.goldAtOnce(ownRealm());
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
