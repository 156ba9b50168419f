#include "game/screens/heroes/prison/DeadHeroInfoController.h"

#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/ui/pages.h"

DeadHeroInfoController::DeadHeroInfoController(ObjectId hero) : hero(hero)
{
    setTitle(i18n("cemetery_title"));
}

void DeadHeroInfoController::loadView()
{
    load("mu_di.csb");
    bottom->setButtons({{i18n("prison_btn_hero_detail"), [this] { pushPage("HeroInfoController", hero); }},
                        {i18n("cemetery_btn_relive"), [this] { offerRevival(hero); }, "btn_gold.png"}});
    gViewEvent().on(this, event_relive_hero_success, [this] { leavePage(*this); });
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return;

    auto figure = make<SpineAnimationCreate>(hero.ObjectID);
    figure->fitInto(panel_hero_node->height());
    figure->setGrey(true);
    figure->setPosition(panel_hero_node->width() / 2, 0);
    panel_hero_node->addChild(figure);
    showHeroTitle(*lab_name, *item);
    lab_desc1->setText(convertPercent(HeroLogic::inheritedShare()));
    lab_desc2->setText(std::to_string(item->lv));
    lab_title_time->setText(i18n("auto_relive_time", {{"time", ""}}));
    showCountdown();
    every(1, [this] { showCountdown(); });
}

void DeadHeroInfoController::showCountdown()
{
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    panel_time->setVisible(item && item->reviveTime->interval > 0);
    if (panel_time->isVisible())
        lab_time->setText(getTimeStringBySeconds(double(item->reviveTime->remaining())));
}
