/*
 * Fills the bar with a hero's experience as a share of what its level needs, or completely, with
 * the reason as text, when it cannot rise.
 */
#include "game/screens/heroes/HeroExpBar.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/HeroRecord.h"

HeroExpBar::HeroExpBar() : LoadingBarBase("loadingbar_hero_exp.csb")
{
    removeLightEffect();
}

void HeroExpBar::show(const HeroRecord &hero)
{
    const std::int64_t need = HeroLT::GetHeroExp(hero.lv);
    // A need of 0 must end here, before the division below.
    if (hero.lv >= HeroMaxLv || need == 0)
        refreshView(100, i18n("tip_hero_max_lv"));
    else if (hero.lv >= HeroLogic::levelCap())
        refreshView(100, i18n("hero_reach_castle_lv"));
    else
        refreshView(100 * double(hero.exp) / double(need), outOf(hero.exp, need));
}
