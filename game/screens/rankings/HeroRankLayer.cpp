/*
 * Shows the selected hero of the power ranking. Power, name and level come from the ranking row,
 * the stars from the hero manager's record, and the equipment is looked up by player and hero ID.
 */
#include "game/screens/rankings/HeroRankLayer.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/forge/wear/HeroEquipSlots.h"
#include "game/screens/heroes/heroLooks.h"
#include <cmath>

HeroRankLayer::HeroRankLayer(Rows best)
    : Showcase(RL_HeroPowerRank, std::move(best)), equipment(make<HeroEquipSlots>())
{
}

// Defined here, where HeroEquipSlots is a complete type; the header only declares it.
HeroRankLayer::~HeroRankLayer() = default;

void HeroRankLayer::loadView()
{
    Showcase::loadView();
    part("panel_equip").addChild(equipment);
}

void HeroRankLayer::showSelected()
{
    Showcase::showSelected();
    const tutorial::RankingPB &row = selected();
    const ObjectId id(row.heroobject());
    const OtherHero *hero = heroMgr().GetOtherPlayerHeroByID(row.id(), id);
    lab_power->setText(convertkDecimalStyle(std::llround(row.score())));
    showHeroName(*lab_title, id.ObjectID,
                 ofLevel(heroLevelText(row.herolv()),
                         DescriptionLT::GetName(id.ObjectID) + " " + characterOf(id.ObjectID)));
    // Without the hero's record no stars are shown.
    showStars(part("panel_star"), hero ? hero->star : 0);
    equipment->setOther(row.id(), id);
}
