/*
 * Finds the march that a hero leads by matching each march's army to its hero, then adds a title
 * and an icon chosen by the march's category.
 */
#include "game/screens/heroes/posts/heroMarch.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/screens/marches/armies/ArmyListCell.h"

namespace
{
std::string iconOf(const MarchRecord &march)
{
    if (march.cate == BattleQueue_BeStationed)
        return "icon_hero_stationed.png";
    if (march.cate == BattleQueue_AllianceBattle)
        return "icon_alliance_help.png";
    // Gathering without a resource id falls through to the last icon, as do the remaining
    // categories.
    if (march.cate == BattleQueue_GatherResource && march.lastResource.id)
        return DescriptionLT::GetIcon(march.lastResource.id);
    return "icon_hero_back.png";
}
}

std::optional<HeroMarch> marchOf(ObjectId hero)
{
    // The first match wins, and a march whose army isn't known is passed over. The record is
    // copied into the result.
    for (const MarchRecord &march : worldMapMgr().GetArmyList())
        if (const ArmyData *army = armyMgr().GetArmyData(march.armyInfo.armyID);
            army && army->GetHeroID() == hero)
            return HeroMarch{march, marchTitle(march), iconOf(march)};
    return std::nullopt;
}
