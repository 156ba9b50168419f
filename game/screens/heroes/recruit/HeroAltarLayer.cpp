/*
 * Shows the bonus to hero experience, and what the altar's level gives besides. fill() reads all
 * the figures anew, once at the start and again when resources or boosts change.
 */
#include "game/screens/heroes/recruit/HeroAltarLayer.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/rules/city/BuildLT.h"

HeroAltarLayer::HeroAltarLayer(ObjectId altar, Size size) : altar(altar)
{
    UseCSBFile("yin_xiong_ji_tan.csb", size);
    gViewEvent().on(this, {event_Update_AllResource_back, event_call_buff_back}, [this] { fill(); });
    fill();
}

void HeroAltarLayer::fill()
{
    // An altar that isn't found counts as level 0. If the table has no row for the level, the last
    // two labels show 0.
    const BuildingItem *building = cityMgr().GetBuilding(altar);
    const BuildingLevel *level = BuildLT::GetBaseInfo(altar.ObjectID, building ? building->Lv : 0);
    lab_add->setText(convertPercent(ownRealm().bonus(PropertyAdditionID::HeroExpAdd), 2));
    lab_obj->setText(convertPercent(level ? level->InheritExp : 0));
    lab_get->setText(convertkDecimalStyle(level ? std::int64_t(valueOf(level->ProductReward, HERO_EXP)) : 0));
}
