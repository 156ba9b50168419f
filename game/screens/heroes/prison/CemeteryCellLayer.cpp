#include "game/screens/heroes/prison/CemeteryCellLayer.h"

#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/TimeText.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/ui/pages.h"

CemeteryCellLayer::CemeteryCellLayer()
{
    UseCSBFile("ying_xiong_mu_di.csb");
    icon->showLV(false);
    find<Button>("btn_goto")->setMirrored(isArabLanguageVersion());
    for (const char *button : {"btn_check", "btn_goto"})
        find<Widget>(button)->onTap([this] { pushPage("DeadHeroInfoController", hero); });
    every(1, [this] { showTime(); });
}

void CemeteryCellLayer::setData(ObjectId id)
{
    hero = id;
    if (const HeroItem *item = heroMgr().GetHeroItemByID(hero)) {
        icon->setData(*item);
        showHeroName(*lab_name, hero.ObjectID, item->GetName());
        lab_level->setText(i18n("prison_lv", {{"lv", item->lv}}));
        lab_position->setText(i18n("prison_position", {{"name", City_Position_Name(item->GetPosition())}}));
    }
    showTime();
}

void CemeteryCellLayer::showTime()
{
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    lab_time->setVisible(item && item->reviveTime->interval > 0);
    if (lab_time->isVisible())
        lab_time->setText(i18n("auto_relive_time",
                               {{"time", getTimeStringBySeconds(double(item->reviveTime->remaining()))}}));
}
