/*
 * Fills a row for a dead hero and opens that hero's page from either of its buttons. The row keeps
 * the id alone and looks the hero up on each setData.
 */
#include "game/screens/heroes/prison/CemeteryCellLayer.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/Countdown.h"

CemeteryCellLayer::CemeteryCellLayer()
{
    UseCSBFile("ying_xiong_mu_di.csb");
    icon->showLV(false);
    // The handlers read hero at the tap, so setting them once serves whichever hero the row is
    // given later.
    for (const char *button : {"btn_check", "btn_goto"})
        part<Widget>(button).onTap([this] { pushPage(DeadHeroInfoPage, HeroNo(hero)); });
}

void CemeteryCellLayer::setData(ObjectId id)
{
    hero = id;
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    // Hidden when there is no revival to wait for. If the hero isn't found, the other labels keep
    // what they last showed.
    lab_time->setVisible(item && item->reviveTime->interval > 0);
    if (item) {
        icon->setData(*item);
        showHeroName(*lab_name, hero.ObjectID, item->GetName());
        lab_hero_level->setText(i18n("prison_lv", {{"lv", item->lv}}));
        lab_position->setText(i18n("prison_position", {{"name", City_Position_Name(item->GetPosition())}}));
        follow(*lab_time, item->reviveTime, "auto_relive_time");
    }
}
