/*
 * Shows a talent with its picture on a coloured ground once it is unlocked, and before that a
 * lock; the star's number is set in both cases.
 */
#include "game/screens/heroes/TalentIcon.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/goods/frames.h"

void TalentIcon::setData(const HeroLT::Talent &talent, bool isUnlocked)
{
    img_bg->setPicture(isUnlocked ? GetHeroTalentBgColor(talent.talent) : "icon_hero_lock.png");
    img_icon->setPicture(DescriptionLT::GetIcon(talent.talent));
    img_icon->setVisible(isUnlocked);
    panel_lock->setVisible(!isUnlocked);
    lab_star->setText(std::to_string(talent.star));
}

std::string talentText(std::int64_t talent)
{
    return DescriptionLT::GetName(talent) + "\n" + DescriptionLT::GetDes(talent);
}
