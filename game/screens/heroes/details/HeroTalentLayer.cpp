/*
 * Fills a fixed row of talent icons, one for each possible star, from a hero's record and post.
 * setData() also remembers the hero, which the button to the talent page reads when it is tapped.
 */
#include "game/screens/heroes/details/HeroTalentLayer.h"
#include "game/core/text/I18n.h"
#include "game/rules/heroes/HeroRecord.h"
#include "game/rules/heroes/heroRules.h"
#include "game/screens/heroes/TalentIcon.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/pages.h"

HeroTalentLayer::HeroTalentLayer(bool isSelfHero)
{
    UseCSBFile("hero_talent.csb");
    btn_talent->setVisible(isSelfHero);
    btn_talent->onTap([this] { pushPage(HeroTalentPage, HeroNo(shown)); });
}

void HeroTalentLayer::setData(const HeroRecord &hero, City_Position post)
{
    shown = hero.id;
    const auto talents = HeroLT::GetHeroTalentID(hero.id.ObjectID);
    btn_talent->setEnabled(!talents.empty());
    for (int slot = 1; slot <= MaxStarNum; ++slot) {
        TalentIcon &icon = part<TalentIcon>("talent_" + std::to_string(slot));
        // A hero with three talents uses slots 1 to 3 and hides the rest; the test also guards the
        // index below, where slot 3 reads talents[2].
        icon.setVisible(slot <= std::ssize(talents));
        if (!icon.isVisible())
            continue;
        const HeroLT::Talent talent = talents[slot - 1];
        const bool unlocked = hero.isTalentIdUnlock(talent.talent);
        icon.setData(talent, unlocked);
        // Grey is kept for unlocked talents; a locked one already shows its lock.
        icon.setGrey(unlocked && !HeroLT::talentCountsAt(talent.talent, post));
        // Copies talent, lock state and slot, which are locals of this loop.
        icon.onTap([=] {
            popUnlockTip(unlocked ? talentText(talent.talent)
                                  : i18n("hero_open_skill", {{"value", talent.star}}),
                         {slot, 0});
        });
    }
}
