/*
 * Fills the head of the details page and the rows of its talent list. The head has one method for
 * own heroes, which need a HeroItem for their power, and one for others, where a plain record is
 * enough.
 */
#include "game/screens/heroes/details/HeroInfoHeadLayer.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroItem.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroLooks.h"

void HeroInfoHeadLayer::showOwn(const HeroItem &hero)
{
    icon->setData(hero);
    showHeroTitle(*lab_name, hero);
    lab_power->setText(convertSousandToK(double(hero.getHeroAttackValue())));
    loading_exp->show(hero);
    // Captures the id by value, as the tap comes after the reference has ended.
    btn_add_exp->onTap([id = hero.id] { openExperiencePage(id); });
}

void HeroInfoHeadLayer::showOther(const HeroRecord &hero)
{
    icon->setData(hero);
    showHeroTitle(*lab_name, hero);
    lab_power->setText("????");
    loading_exp->showUnknown();
    btn_add_exp->setVisible(false);
}

void HeroInfoTalentCell::setData(const TalentRow &row)
{
    const std::int64_t talent = row.talent.talent;
    icon->setData(row.talent, row.isUnlocked);
    lab_name->setText(DescriptionLT::GetName(talent));
    lab_desc->setText(DescriptionLT::GetDes(talent));
    lab_locked->setVisible(!row.isUnlocked);
    // Only an unlocked talent gets a mark: yes.png if it counts at the row's post, no.png if not.
    img_effective->setVisible(row.isUnlocked);
    img_effective->setPicture(HeroLT::talentCountsAt(talent, row.post) ? "yes.png" : "no.png");
}
