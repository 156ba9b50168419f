/*
 * Small helpers that write to widgets handed in by the caller and keep no state. Titles go through
 * showHeroName too, so the colour is chosen in one place.
 */
#include "game/screens/heroes/heroLooks.h"
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/HeroRecord.h"
#include "game/rules/heroes/heroRules.h"

std::string characterOf(std::int64_t kind)
{
    return "(" + DescriptionLT::GetMoreInfo(kind) + ")";
}

void showHeroName(Label &label, std::int64_t kind, const std::string &name)
{
    label.setText(name);
    label.setColor(getHeroQualityColor(HeroLT::GetHeroQuality(kind)));
}

void showHeroTitle(Label &label, const HeroRecord &hero)
{
    showHeroName(label, hero.id.ObjectID, hero.GetName() + " " + characterOf(hero.id.ObjectID));
}

std::string heroLevelText(int level)
{
    return "LV." + std::to_string(level);
}

void lightHall(Node &layout)
{
    layout.part<Armature>("ani_fire").gotoFrame(10);
}

void showStars(Node &panel, int stars)
{
    panel.setVisible(stars > 0);
    for (int star = 1; star <= MaxStarNum; ++star)
        if (Node *picture = panel.find("img_star_" + std::to_string(star)))
            picture->setVisible(star <= stars);
}
