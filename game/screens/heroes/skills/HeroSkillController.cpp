/*
 * The page of a hero's skills: three tabs, each with a tree, and below them the details of the
 * skill that was tapped. showTree() builds the view for a tab, the view reports taps into chosen,
 * and showChosen() writes the texts and picks the button for it. Learning is left to
 * HeroTechPopLayer, and a reset goes through the bottom button. Neither changes the page directly:
 * the hero skill event makes the view and the details read the hero again.
 */
#include "game/screens/heroes/skills/HeroSkillController.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skills.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/heroes/skills/HeroTechPopLayer.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>
#include <numeric>

namespace
{
struct SkillTree {
    const char *labTip, *json;
    std::vector<std::int64_t> techIDs; // in the order of the layout's places
};

// Counts up from the first id, so numbered(BattleCry, 13) gives BattleCry to BattleCry + 12. It
// only suits skills whose ids follow each other without a gap.
std::vector<std::int64_t> numbered(std::int64_t first, std::size_t count)
{
    std::vector<std::int64_t> ids(count);
    std::iota(ids.begin(), ids.end(), first);
    return ids;
}

// The tabs are numbered as the posts are.
SkillTree treeOf(City_Position post)
{
    // The order of the ids decides which place of the layout a skill gets, so a list must change
    // together with its layout. A post that is neither of the two tested ones gets the commander's
    // tree.
    if (post == City_Position::Aediles)
        return {"tech_aediles_tip", "tech_cheng_xiang.csb", numbered(Foreman, 21)};
    if (post == City_Position::Vindicator)
        return {"tech_vindicator_tip",
                "tech_shou_wei.csb",
                {DrillYard, Barbs, Camouflage, Sappers, Sally, Battlements, FullGranary, Muster,
                 GuestQuarters, VeteranTrainers, BurningPitch, IronStakes, LastBastion}};
    return {"tech_commander_tip", "tech_jiang_jun.csb", numbered(BattleCry, 13)};
}

TechNode nodeOf(ObjectId hero, std::int64_t id)
{
    // The hero is looked up at each call, so a node shows his present levels. If he is not found,
    // the node is built from a default skill.
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    const HeroRecord::Skill skill = item ? item->GetHeroSkill(id) : HeroRecord::Skill();
    TechNode node{.id = id, .lv = skill.lv, .MaxLv = skill.MaxLv, .UnLock = skill.UnLock};
    // Only the ids of the conditions are kept, as the skills that this one comes after; their
    // values are dropped.
    for (const IdValue &condition : HeroLT::GetHeroSkillResearchCond(id, 0))
        node.after.push_back(condition.id);
    return node;
}
}

void HeroSkillController::loadView()
{
    setTitle(i18n("hero_skill_title"));
    load("hero_skills.csb");
    // Both buttons open the same popup. The skill is read at the tap and not now, so it is the one
    // chosen last.
    for (Button *button : {&*btn_upgrade, &*btn_look})
        button->onTap([this] { make<HeroTechPopLayer>(hero, chosen)->open(Layer::UpperWindows); });
    addGlow(*btn_upgrade, "chongzhi_AnNu_short", 4);
    bottom->setButtons({{i18n("btn_title_reset_skill"), [this] { resetSkills(); }}});
    bottom->button(1).setPrice(true);
    showTaken(bottom->button(1), REGRET_PORTIAL);
    tabs->setTitle({i18n("hero_skill_type_atk"), i18n("hero_skill_type_res"), i18n("hero_skill_type_def")},
                   [this](int tab) { showTree(tab); });

    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    // Tabs count from 1. A hero at position 0, or one who isn't found, opens the first tab; one at
    // position 3 opens the third.
    const int first = std::max(item ? int(item->GetPosition()) : 0, 1);
    tabs->switchTab(first, true);
    showTree(first);
    // Subscribed after the first showTree(), because the handler uses view without a test.
    gViewEvent().on(this, event_heroSkill_Update, [this] {
        view->initData();
        showChosen();
    });
}

void HeroSkillController::showTree(int tab)
{
    const SkillTree tree = treeOf(City_Position(tab));
    lab_tip->setText(i18n(tree.labTip));
    // The old tree leaves before the new one is built in the same panel. The choice is kept across
    // tabs until a skill of the new tree is tapped.
    panel_tree->removeAllChildren();
    view = make<TechContentView>(
        TechContentView::Tree{HERO_TECH, tree.json, tree.techIDs,
                              [id = hero](std::int64_t skill) { return nodeOf(id, skill); }},
        panel_tree->size(), [this](std::int64_t skill) {
            chosen = skill;
            showChosen();
        });
    panel_tree->addChild(view);
}

void HeroSkillController::showChosen()
{
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    const TechNode skill = nodeOf(hero, chosen);
    lab_points->setText(labelled(i18n("skill_point_num"), item ? item->skillPoint : 0));
    lab_title->setText(DescriptionLT::GetName(chosen));
    lab_desc->setText(DescriptionLT::GetDes(chosen));
    // Exactly one of the two buttons shows: at level 3 of 5 the one to upgrade, at 5 of 5 the one
    // to look.
    btn_upgrade->setVisible(skill.lv < skill.MaxLv);
    btn_look->setVisible(skill.lv >= skill.MaxLv);
}

void HeroSkillController::resetSkills() const
{
    constexpr int Item = REGRET_PORTIAL;
    // A hero who has learned nothing ends here, before an item is spent on him.
    if (const HeroItem *item = heroMgr().GetHeroItemByID(hero); item && !item->hasLearned())
        return popUnlockTip(i18n("hero_no_skills"));
    // With an item in the bag the reset is asked for at once. The button only starts waiting if
    // the request was accepted.
    if (bagMgr().GetCountByOID(Item) >= 1) {
        if (heroMgr().ResetSkillPoint(hero))
            WaitingView::startWaiting(&bottom->button(1));
        return;
    }
    // Both callbacks hold the hero's id and not this page, so they don't depend on the page while
    // the window is open. For the same reason no button is passed to the waiting view.
    const auto use = [id = hero] {
        if (heroMgr().ResetSkillPoint(id))
            WaitingView::startWaiting();
    };
    const auto buy = [id = hero] { heroMgr().BuyUseResetSkillPoint(id, SHOP_REGRET_PORTIAL); };
    make<PropWindow>(
        PropWindow::Prop{
            .objID = Item, .title = DescriptionLT::GetName(Item), .useCallback = use, .funUse = buy})
        ->open();
}
