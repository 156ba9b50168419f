#include "game/screens/heroes/rewards/RecruitHeroPopWindown.h"

#include "engine/tree/Sprite.h"
#include "game/core/constants/colors.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/goods/frames.h"
#include "game/model/heroes/HeroLT.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/heroLooks.h"

void RecruitHeroPopWindown::loadItem()
{
    addHero(heroID);
    fadeContentIn([this] {
        addNameLine(DescriptionLT::GetName(heroID), getHeroQualityColor(HeroLT::GetHeroQuality(heroID)),
                    characterOf(heroID));
        showTip(i18n("monster_close_tip"));
    });
}

void RecruitHeroPopWindown::onCleanup()
{
    if (newGuideMgr().isGuide(op_HeroSYN, 7))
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
        showTip("");
        closeAfter(5, *lab_tip);
    });
}
