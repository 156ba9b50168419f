/*
 * Two popups that fill the base's frame with one thing each. The recruit popup asks for the kind's
 * category and shows either a troop figure or a hero, and on its cleanup it moves a waiting
 * tutorial on. The experience popup shows a potion with its amount and closes itself. Both add
 * their content in loadItem() and end with fadeContentIn(), without which they could not be
 * closed.
 */
#include "game/screens/heroes/rewards/RecruitHeroPopWindown.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/troops/TroopFigure.h"
#include "game/ui/UnlockTip.h"

namespace
{
bool isTroop(std::int64_t kind)
{
    return ItemLibClassify::GetCateIDOID(kind) == ARMY;
}
}

// For a hero the title stays empty, which makes the base take the one of HeroOne.
RecruitHeroPopWindown::RecruitHeroPopWindown(std::int64_t kind)
    : PopWindownBase(PopWindownType::HeroOne, isTroop(kind) ? i18n("army_new_name") : ""), kind(kind)
{
    shineFor(kind);
}

void RecruitHeroPopWindown::loadItem()
{
    isTroop(kind) ? addTroop() : addHero(kind);
    fadeContentIn([this] { showTip(i18n("monster_close_tip")); });
}

void RecruitHeroPopWindown::addTroop()
{
    auto figure = make<TroopFigure>(kind);
    figure->setScale(1.5);
    figure->setPosition(panel_content->width() / 2, panel_content->height() * 0.1);
    panel_content->addChild(figure);
    addNameLine(DescriptionLT::GetName(kind), White);
    stopUnlockTip(); // which says "Unlocked!", across its face
}

// Hooked to the cleanup and not to a button, so the tutorial's next step comes after the popup
// however it was closed.
void RecruitHeroPopWindown::onCleanup()
{
    if (newGuideMgr().isWaitingFor(GuidePlace::RecruitButton))
        newGuideMgr().doNextStep();
}

ConverExpPopWindown::ConverExpPopWindown(std::int64_t amount)
    : PopWindownBase(PopWindownType::HeroOne, i18n("bottom_pop_info_get_item")), amount(amount)
{
}

void ConverExpPopWindown::loadItem()
{
    auto potion = make<Sprite>("icon_exp_potion.png");
    potion->setScale(2);
    potion->setPosition(panel_content->size().center());
    panel_content->addChild(potion);
    fadeContentIn([this] {
        addNameLine("X" + convertkDecimalStyle(amount), COLOR_NEW_PurpleBg_COLOR);
        // The empty tip makes the label visible before closeAfter() is handed it.
        showTip("");
        closeAfter(5, *lab_tip);
    });
}
