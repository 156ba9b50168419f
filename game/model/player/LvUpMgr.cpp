/*
 * Filters the player's level changes down to those worth a celebration. Both addLvUpLayer
 * overloads end in deservesCelebration, and a record that fails it is dropped without an event.
 */
#include "game/model/player/LvUpMgr.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"

namespace
{
bool deservesCelebration(const LvUp &record)
{
    switch (record.type) {
    case LvUpType::Hero:
        return record.position != City_Position::Civilian && record.lv.risen();
    case LvUpType::Build:
        // The altar is judged by its leaders: rising from level 4 to 5 with 2 leaders before and
        // after announces nothing.
        if (record.id.ObjectID == Build_Cate::Build_HeroExpAltar)
            return record.curLeaderNum.risen();
        return (record.id.ObjectID == Build_Cate::Build_Castle ||
                record.id.ObjectID == Build_Cate::Build_Gold) &&
               record.lv.risen();
    case LvUpType::Troop:
        return ItemLibClassify::GetCateIDOID(record.id.ObjectID) == ARMY && record.lv.risen();
    case LvUpType::hertStar:
        break;
    }
    return false;
}
}

void LvUpMgr::addLvUpLayer(const LvUp &record)
{
    if (deservesCelebration(record))
        dispatchModuleEvent(record);
}

void LvUpMgr::addLvUpLayer(const BuildingRise &building)
{
    // power and position keep their defaults, as the filter reads neither for a building.
    addLvUpLayer(LvUp{.type = LvUpType::Build,
                      .id = building.id,
                      .lv = {building.oldLv, building.newLv},
                      .curLeaderNum = {building.oldLeaders, building.newLeaders}});
}
