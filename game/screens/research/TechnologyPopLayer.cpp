/*
 * Fills a small window with a technology's picture, description and level, then with either the
 * bonus of the last level or the bonuses of this level and the next. The constructor loads the
 * layout before it touches the parts, wires the buttons and fills the window once; no listener
 * refreshes it later. The study button closes the window and hands over to the upgrade page.
 */
#include "game/screens/research/TechnologyPopLayer.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/research/TechnologyLogic.h"
#include "game/screens/research/TechnologyUpgradeViewController.h"
#include "game/screens/research/technologyTexts.h"
#include "game/ui/UINavigationController.h"

TechnologyPopLayer::TechnologyPopLayer(std::int64_t technology)
    : WindowBase({.title = DescriptionLT::GetName(technology), .wType = WindowType::Custom, .Cheight = 400}),
      technology(technology)
{
    load("layer_tech_pop.csb");
    for (Button *button : {&*btn_more_info, &*btn_more_info_max})
        button->onTap([technology] { showTechnologyInfo(technology); });
    btn_study->onTap([this] { btnStudyCheck(); });
    initData();
}

void TechnologyPopLayer::initData()
{
    const TechnologyItem *item = researchInstituteMgr().find(technology);
    if (!item)
        return;
    lab_desc->setText(DescriptionLT::GetDes(technology));
    img_icon->setPicture(DescriptionLT::GetIcon(technology));
    lab_level->setText(i18n("city_level", {{"level", outOf(item->lv, item->MaxLv)}}));
    layer_not_max->setVisible(!item->isMax());
    layer_max->setVisible(item->isMax());

    const std::string now = technologyShare(technology, item->lv);
    if (item->isMax()) {
        lab_max_level->setText(now.empty() ? i18n("tech_max_level") : labelled(i18n("tech_curr_buff"), now));
        return;
    }
    // Reached only below the last level, so there is a next one to ask for.
    const std::string next = technologyShare(technology, item->lv + 1);
    lab_curr_buff->setVisible(!next.empty());
    lab_next_buff->setVisible(!next.empty());
    // An empty share reads as "0%", so that the next level's line has something to be compared
    // with.
    lab_curr_buff->setText(labelled(i18n("tech_curr_buff"), now.empty() ? "0%" : now));
    lab_next_buff->setText(labelled(i18n("tech_next_buff"), next));
    btn_more_info->setVisible(item->MaxLv > 1);
    // NotCond means that nothing stands in the way. In any other state the button turns red, yet
    // it still opens the page, which shows what is lacking.
    if (TechnologyLogic::IsCanResearchTechnology(technology).state != OperateState::NotCond)
        btn_study->setPicture("btn_red_normal.png");
}

void TechnologyPopLayer::btnStudyCheck()
{
    closeWindow();
    openOver<TechnologyUpgradeViewController>(technology);
}
