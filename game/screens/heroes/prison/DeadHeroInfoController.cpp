/*
 * Builds a dead hero's page once from the hero's record and offers its details and its revival.
 * News doesn't refill the labels: on a skill update the page checks whether the hero is still
 * dead, and leaves if not.
 */
#include "game/screens/heroes/prison/DeadHeroInfoController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/Countdown.h"

void DeadHeroInfoController::loadView()
{
    setTitle(i18n("cemetery_title"));
    load("mu_di.csb");
    bottom->setButtons({{i18n("prison_btn_hero_detail"), [this] { pushPage(HeroInfoPage, HeroNo(hero)); }},
                        {i18n("cemetery_btn_relive"), [this] { offerRevival(hero); }}});
    // Buttons count from 1, so this is the revival, the one with a price.
    bottom->button(2).setPrice(true);
    gViewEvent().on(this, event_heroSkill_Update, [this] { // by itself, or on its details
        const HeroItem *now = heroMgr().GetHeroItemByID(hero);
        if (!now || now->state != HeroState::Dead)
            closePage(*this);
    });
    // The buttons and the listener are in place before this lookup, so they work even if it finds
    // nothing; all that follows needs the record.
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return;

    SpineAnimationCreate::standIn(*panel_hero_node, hero.ObjectID).setGrey(true);
    showHeroTitle(*lab_name, *item);
    lab_desc1->setText(convertPercent(HeroLogic::inheritedShare()));
    lab_desc2->setText(std::to_string(item->lv));
    // The empty time leaves just the words, as the running time has a label of its own.
    lab_title_time->setText(i18n("auto_relive_time", {{"time", ""}}));
    panel_time->setVisible(item->reviveTime->interval > 0);
    follow(*lab_time, item->reviveTime);
}
