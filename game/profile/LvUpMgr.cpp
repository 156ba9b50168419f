/*
 * Picks the level changes worth celebrating and shows them, and stacks bands for rises of power.
 * addLvUpLayer puts a record into dataList and shows the front one unless a troop window is on the
 * scene; updateLvUpLayer then takes one waiting record per call. Troop windows go straight onto
 * the scene under lvUpTag, the others through popupQueue(). The bands have their own list,
 * powerList, and don't wait for the windows.
 */
#include "game/profile/LvUpMgr.h"

#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "game/city/Build_Cate.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/core/popWinManagerController.h"
#include "game/profile/LvUpWindows.h"
#include "game/profile/PowerUpWindown.h"
#include "game/tables/ItemLibClassify.h"

namespace
{

constexpr int TroopDepth = 108, PowerDepth = 109, lvUpTag = 8797;

bool isHome()
{
    return global().gameStatus == gameStatusEnum::Home && stage().scene();
}

bool deservesCelebration(const LvUp &record)
{
    switch (record.type) {
    case LvUpType::Hero:
        return record.position != City_Position::Civilian && record.lv.risen();
    case LvUpType::Build:
        // The altar counts by its leaders, not its level: from level 4 to 5 with 2 leaders before
        // and after, nothing is shown; with 2 and then 3, it is.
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

Ref<Node> makeWindow(const LvUp &record)
{
    if (record.type == LvUpType::Hero)
        return make<HeroLvUpWindown>(record);
    if (record.id.ObjectID == Build_Cate::Build_Castle)
        return make<BuildLvUpWindown>(record);
    return make<HeroAltarPopView>(record);
}

Vec2 placeOfBand(std::size_t number, const Node &band)
{
    // Number 0 lies at 0.7 of the height, and each further one a band's height less: on 1000 with
    // bands of 60, that is 700, 640, 580.
    return {display().cx, 0.7 * display().height - double(number) * band.height()};
}

}

LvUpMgr &lvUpMgr()
{
    return sharedMgr<LvUpMgr>();
}

void LvUpMgr::Refresh()
{
    oldPower = newPower = 0;
    dataList.clear();
    powerList.clear();
}

void LvUpMgr::addLvUpLayer(const LvUp &record)
{
    if (!isHome() || !deservesCelebration(record))
        return;
    dataList.push_back(record);
    if (!stage().scene()->childByTag(lvUpTag))
        popLvUpLayer();
}

void LvUpMgr::addLvUpLayer(const BuildingRise &building)
{
    addLvUpLayer(LvUp{.type = LvUpType::Build,
                      .id = building.id,
                      .lv = {building.oldLv, building.newLv},
                      .curLeaderNum = {building.oldLeaders, building.newLeaders}});
}

void LvUpMgr::updateLvUpLayer()
{
    if (!dataList.empty() && isHome())
        popLvUpLayer();
}

void LvUpMgr::popLvUpLayer()
{
    // A copy, because pop_front destroys the entry; the lambda below copies it again, as it may
    // run after this method has returned.
    const LvUp record = dataList.front();
    dataList.pop_front();
    if (record.type != LvUpType::Troop)
        return popupQueue().addToWindow([record] { return makeWindow(record); });
    auto window = make<TroopLvUpWindown>(record);
    window->setTag(lvUpTag);
    stage().scene()->addChild(window, TroopDepth);
}

bool LvUpMgr::addPowerUpLayer(const std::function<void(std::int64_t power, Vec2 from)> &played)
{
    if (!isHome() || oldPower >= newPower)
        return false;
    auto band = make<PowerUpWindown>(newPower - oldPower,
                                     [played, power = newPower](Vec2 from) { played(power, from); });
    // Read the size before adding the band, so that the first one gets place 0.
    band->setPosition(placeOfBand(powerList.size(), *band));
    powerList.emplace_back(band.get());
    stage().scene()->addChild(band, PowerDepth);
    return true;
}

void LvUpMgr::removePowerUpLayer()
{
    if (!isHome() || powerList.empty())
        return;
    powerList.pop_front();
    // The remaining bands move up one place, the former number 1 to place 0. The list holds them
    // weakly, so one that is already gone is skipped.
    for (std::size_t i = 0; i < powerList.size(); ++i)
        if (const Ref<Node> band = powerList[i].lock())
            band->run(moveTo(0.5, placeOfBand(i, *band)));
}
