/*
 * A window for learning one skill, with one point or with all of them. The constructor sets what
 * stays the same, and initData() sets the rest from the hero's present state, then has
 * showButtons() arrange the two buttons. A tap goes through learn() to the hero manager. The
 * window doesn't count levels itself: the skill event calls initData() again.
 */
#include "game/screens/heroes/skills/HeroTechPopLayer.h"
#include "game/core/constants/colors.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/ui/WaitingView.h"

namespace
{
// The tables hold fractions: 0.125 becomes 12.5. Only the first bonus of a level is shown, and a
// level without one counts as 0.
double percentAt(std::int64_t skill, int level)
{
    const PairList &bonus = HeroLT::GetHeroSkillResult(skill, level);
    return bonus.empty() ? 0 : roundTo(bonus.front().value * 100, 4);
}

// Names one obstacle at a time, in the order points, other skill, hero's level. The other skill is
// missing whenever the check carries it, while points and level carry their own isMet().
std::string whatIsMissing(const HeroLogic::SkillCheck &check)
{
    if (check.SkillPoint && !check.SkillPoint->isMet())
        return i18n("skill_point_cond");
    if (check.SkillLv)
        return i18n("skill_lv_cond", {{"name", DescriptionLT::GetName(check.SkillLv->skill)}});
    if (check.HeroLv && !check.HeroLv->isMet())
        return i18n("skill_hero_cond", {{"lv", check.HeroLv->need}});
    return "";
}
}

HeroTechPopLayer::HeroTechPopLayer(ObjectId hero, std::int64_t skill)
    : WindowBase({.title = DescriptionLT::GetName(skill), .wType = WindowType::Custom, .Cheight = 440}),
      hero(hero),
      sid(skill)
{
    load("layer_hero_tech_pop.csb");
    // Read before initData(), which may move the button to the middle and lose the layout's place.
    beside = btn_study->position();
    img_icon->setPicture(DescriptionLT::GetIcon(sid));
    lab_desc->setText(DescriptionLT::GetDes(sid));
    btn_study->onTap([this] { learn(*btn_study, false); });
    btn_once->onTap([this] { learn(*btn_once, true); });
    gViewEvent().on(this, event_heroSkill_Update, [this] { initData(); });
    initData();
}

void HeroTechPopLayer::initData()
{
    // Fetched anew on each update instead of being kept. Without the hero the window keeps its
    // last texts.
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return;
    const HeroRecord::Skill skill = item->GetHeroSkill(sid);
    const bool isMax = skill.lv >= skill.MaxLv;
    lab_level->setText(outOf(skill.lv, skill.MaxLv));
    lab_level->setColor(isMax ? COLOR_WORLD_RED : COLOR_DEEP_BROWN);
    lab_curr->setText(i18n("tech_hero_curr", {{"value", percentAt(sid, skill.lv)}}));
    // At the highest level there is no next one, so the table isn't asked for it.
    lab_next->setText(isMax ? "" : i18n("tech_hero_next", {{"value", percentAt(sid, skill.lv + 1)}}));
    showButtons(*item, isMax);
}

void HeroTechPopLayer::showButtons(const HeroItem &item, bool isMax)
{
    const auto check = HeroLogic::IsCanUpgradeHeroSkill(item, sid);
    // With 3 points below the highest level there are two buttons, for one level and for all
    // points. With 1 point only the first remains, centred and with another text.
    const bool canLearn = !isMax && check.ok, several = !isMax && item.skillPoint > 1;
    lab_points->setVisible(canLearn);
    lab_points->setText(i18n("hero_skillpoint", {{"count", item.skillPoint}}));
    lab_cond->setText(whatIsMissing(check));
    btn_study->setText(i18n(several ? "btn_lv_one" : "btn_title_study_skill"));
    btn_study->setPosition(several ? beside.x : btn_study->parent()->width() / 2, beside.y);
    // Both buttons can be seen while a condition is unmet; they are disabled then, and lab_cond
    // tells why.
    btn_study->setEnabled(canLearn);
    btn_once->setVisible(several);
    btn_once->setEnabled(canLearn);
}

void HeroTechPopLayer::learn(const Button &button, bool allPoints) const
{
    // The waiting view covers the time until an answer, so it starts only if a request went out.
    if (heroMgr().UpgradeSkill(hero, sid, allPoints))
        WaitingView::startWaiting(&button);
}
