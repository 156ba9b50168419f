/*
 * Shows one hero at a time above a table of the bonuses for a type of troops. The list of heroes
 * is fixed on construction; turn moves the index, then redraws the hero and the bonuses and
 * reports the new height. The list must not be empty, since the first hero is read without a
 * check, so callers ask heroesFor beforehand.
 */
#include "game/screens/troops/TroopInfoHeroLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/InfoTable.h"
#include "game/ui/widgets/tableColumns.h"
#include <algorithm>

std::vector<ObjectId> TroopInfoHeroLayer::heroesFor(TroopType type)
{
    std::vector<ObjectId> heroes;
    // Commanders come before vindicators in the result, and for traps the commanders are skipped.
    for (const City_Position post : {City_Position::Commander, City_Position::Vindicator})
        if (type != TroopType::Trap || post == City_Position::Vindicator)
            std::ranges::copy(cityMgr().city().GetHeroListByPosition(post), std::back_inserter(heroes));
    return heroes;
}

TroopInfoHeroLayer::TroopInfoHeroLayer(TroopType type, double width, std::function<void()> resized)
    : type(type),
      heroList(heroesFor(type)),
      resized(std::move(resized)),
      head(layouts().make("xin_zeng.csb", Size{width, 0}))
{
    addChild(head);
    addChild(table);
    // Connects the labels and buttons to the loaded head, so it has to come before their first use
    // below.
    bind(*head);
    for (Button *arrow : {&*btn_left, &*btn_right}) {
        arrow->setVisible(heroList.size() > 1);
        // The arrow in the left half of the width is mirrored, so both can share one picture.
        arrow->part<Sprite>("img_arrow").setFlipped(arrow->position().x < width / 2);
    }
    btn_left->onTap([this] { turn(1); });
    btn_right->onTap([this] { turn(-1); });
    showHero();
    showBonuses();
}

void TroopInfoHeroLayer::turn(int by)
{
    // Adding the size first keeps the unsigned index from going below zero. With 3 heroes, a step
    // of -1 from index 0 gives (0 + 3 - 1) % 3 = 2, and a step of 1 from index 2 gives 0.
    curHeroIndex = (curHeroIndex + heroList.size() + by) % heroList.size();
    showHero();
    showBonuses();
    // Comes last, because showBonuses has only now set the new size that the owner's list arranges
    // by.
    resized();
}

void TroopInfoHeroLayer::showHero()
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(heroList[curHeroIndex]);
    if (!hero)
        return;
    lab_hero_name->setText(hero->GetName());
    lab_hero_name->setColor(getHeroQualityColor(HeroLT::GetHeroQuality(hero->id.ObjectID)));
    lab_position->setText(
        i18n(hero->GetPosition() == City_Position::Commander ? "position_commander" : "position_vindicator"));
    lab_hero_lv->setText(i18n("prison_lv", {{"lv", hero->lv}}));
    auto icon = make<HeroIconCell>();
    icon->setData({hero->id.ObjectID, hero->lv, hero->star});
    // The old icon is taken out first, or the icons would pile up with each turn.
    panel_icon->removeAllChildren();
    fitInto(*panel_icon, icon);
}

void TroopInfoHeroLayer::showBonuses()
{
    const double wide = head->width();
    double top = 0;
    table->removeAllChildren();
    for (const InfoSection &bonuses : MoreInfoLogic::GetTroopAdditionInfo(type, heroList[curHeroIndex])) {
        const auto columns = besidePictures(wide);
        auto form =
            make<NewForm>(bonuses.tbData, NewForm::Look{.viewWidth = wide, .isProperty = true}, columns);
        auto titles = make<MoreInfoTab>(wide, bonuses.tbHead, columns);
        titles->setPosition(0, form->height());
        top = form->height() + titles->height();
        table->addChild(form);
        table->addChild(titles);
    }
    // Heights count from the bottom, so the head sits on top of the table: a table of 300 and a
    // head of 120 make the layer 420 high.
    head->setPosition(0, top);
    setSize(wide, top + head->height());
}
