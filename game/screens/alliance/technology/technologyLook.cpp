/*
 * Turns a technology's state into the texts and times that the rows and windows share. The
 * functions about a running boost all go through boostAtWork, so they agree on whether one is at
 * work.
 */
#include "game/screens/alliance/technology/technologyLook.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/ui/UnlockTip.h"

namespace
{
// Finds the buff by the effect of the technology's current level. One whose time has run out
// counts as none, even if the manager still holds it.
const Buff *boostAtWork(const AllianceTechnology &technology)
{
    const auto effect = AllianceTechLT::GetEffect(technology.technologyID, technology.lv);
    const Buff *buff = effect ? buffMgr().GetBuffbyType(int(effect->id), BT_AllianceTech) : nullptr;
    return buff && buff->timeInfo->remaining() > 0 ? buff : nullptr;
}

std::string bonusText(std::int64_t bonus, double share)
{
    return DescriptionLT::GetName(bonus) + " " + convertPercent(share);
}
}

std::string levelText(const AllianceTechnology &technology)
{
    return outOf(technology.lv, AllianceTechLT::MaxLevel);
}

std::string effectText(const AllianceTechnology &technology)
{
    const auto effect = AllianceTechLT::GetEffect(technology.technologyID, technology.lv);
    return effect ? bonusText(effect->id, effect->value) : "";
}

std::string effectNow(const AllianceTechnology &technology)
{
    const Buff *boost = boostAtWork(technology);
    // Shows the first bonus only, its pair spread over the two arguments of bonusText. A boost at
    // work must therefore have at least one bonus.
    return boost ? std::apply(bonusText, boost->bonuses.front()) : effectText(technology);
}

std::int64_t expNeeded(const AllianceTechnology &technology)
{
    // A level without an entry in the table counts as needing 10000, so callers always have a
    // number to divide by.
    return AllianceTechLT::getTechUpgradeCond(technology.technologyID, technology.lv).value_or(10000);
}

std::shared_ptr<const TimeInfo> runningBuff(const AllianceTechnology &technology)
{
    if (const Buff *boost = boostAtWork(technology))
        return boost->timeInfo;
    return nullptr;
}

std::string tierName(int tier)
{
    // Any tier other than 1 and 2 gets the third name.
    return tier == 1 ? i18n("Common_upGrade") : tier == 2 ? i18n("High_upGrade") : i18n("Super_upGrade");
}

bool checkEnough(std::int64_t ObjectID, double amount)
{
    // An equal balance is enough: 500 covers a cost of 500, while 499 brings up the tip.
    if (double(AllianceExtLogic::GetBalance(ObjectID)) >= amount)
        return true;
    popUnlockTip(i18n("not_res_tip", {{"name", DescriptionLT::GetName(ObjectID)}}));
    return false;
}
