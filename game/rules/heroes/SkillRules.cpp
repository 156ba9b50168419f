/*
 * Holds a hero's skill points, level and other skills against the conditions of one research step,
 * and keeps have beside need for the caller to show.
 */
#include "game/rules/heroes/SkillRules.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/HeroRecord.h"

SkillRules::SkillCheck SkillRules::IsCanUpgradeHeroSkill(const HeroRecord &hero, std::int64_t id)
{
    const HeroRecord::Skill skill = hero.GetHeroSkill(id);
    SkillCheck check{.ok = skill.MaxLv > 0};
    // An open skill at level 3 is asked about level 4; a closed one about level 0, whatever its lv
    // says.
    for (const IdValue &condition : HeroLT::GetHeroSkillResearchCond(id, skill.UnLock ? skill.lv + 1 : 0)) {
        const auto need = int(condition.value);
        if (condition.id == SKILL_POINT)
            check.SkillPoint = {hero.skillPoint, need};
        else if (condition.id == HERO_LV)
            check.HeroLv = {hero.lv, need};
        else if (ItemLibClassify::GetCateIDOID(condition.id) == HERO_TECH)
            if (const int have = hero.GetHeroSkill(condition.id).lv; have < need)
                check.SkillLv = {have, need, condition.id};
    }
    // A condition that the table doesn't name stays unset and counts as met.
    for (const auto &need : {check.SkillPoint, check.HeroLv, check.SkillLv})
        check.ok = check.ok && (!need || need->isMet());
    return check;
}
