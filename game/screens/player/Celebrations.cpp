/*
 * Queues level-ups until they can be shown, and stacks the bands that tell of risen power. A
 * level-up passes through add into dataList; updateLvUpLayer decides whether the next may show,
 * and popLvUpLayer takes it out. Whatever shows a celebration has to call updateLvUpLayer when it
 * goes, or the rest wait for the next level-up. A band likewise reports to removePowerUpLayer, so
 * that the others move up.
 */
#include "game/screens/player/Celebrations.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/global.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/player/LvUpWindows.h"
#include "game/screens/player/PowerUpWindown.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/popWinManagerController.h"

namespace
{

constexpr int lvUpTag = 8797;

bool isHome()
{
    return global().gameStatus == gameStatusEnum::Home && stage().scene();
}

Ref<Node> makeWindow(const LvUp &record)
{
    if (record.type == LvUpType::Hero)
        return make<HeroLvUpWindown>(record);
    if (record.id.ObjectID == Build_Cate::Build_Castle)
        return make<BuildLvUpWindown>(record);
    return make<HeroAltarPopView>(record);
}

// A building has reached its next level meanwhile.
bool isOutdated(const LvUp &record)
{
    const BuildingItem *building = cityMgr().city().GetBuilding(record.id);
    // For a record of level 5, a building at 5 is still celebrated and one at 6 is not. A building
    // that can't be found doesn't count as outdated.
    return building && building->Lv > record.lv.fresh;
}

Vec2 placeOfBand(std::size_t number, const Node &band)
{
    // On a screen 1000 high with bands of 50, number 0 stands at 700, number 1 at 650 and number 2
    // at 600.
    return {display().cx, 0.7 * display().height - double(number) * band.height()};
}

}

Celebrations::Celebrations()
    : rises(lvUpMgr().addModuleEventListener([this](const LvUp &record) { add(record); }))
{
}

void Celebrations::Refresh()
{
    dataList.clear();
    powerList.clear();
}

void Celebrations::add(LvUp record)
{
    if (!isHome())
        return;
    constexpr double UntilThePowerIsKnown = 0.2; // its notice may follow the building's
    stage().scene()->after(UntilThePowerIsKnown, [this, record]() mutable {
        // Read only now, after the delay; reading it when the event arrives could give the power
        // from before this building.
        if (record.type == LvUpType::Build)
            record.power = {lvUpMgr().getBuildOldPower(), lvUpMgr().getBuildNewPower()};
        dataList.push_back(record);
        updateLvUpLayer();
    });
}

void Celebrations::updateLvUpLayer()
{
    // The records stay in the queue in these cases, for a later call to pick up.
    if (dataList.empty() || !isHome() || stage().scene()->childByTag(lvUpTag))
        return;
    // A building is finished while the player may be busy elsewhere. It waits until he is free, or reaches
    // something where he is: then both are celebrated there, the oldest first.
    if (std::ranges::any_of(dataList, [](const LvUp &record) { return record.type != LvUpType::Build; }))
        return popLvUpLayer();
    // Several calls may be waiting here at once, and an earlier one may have taken the last
    // record, so the queue is checked again.
    popupQueue().whenFree([this] {
        if (!dataList.empty())
            popLvUpLayer();
    });
}

void Celebrations::popLvUpLayer()
{
    const LvUp record = dataList.front();
    dataList.pop_front();
    // The next record gets its turn instead. This comes to an end because each round has already
    // removed one.
    if (isOutdated(record))
        return updateLvUpLayer();
    if (record.type != LvUpType::Troop)
        return popupQueue().addToWindow([record] { return makeWindow(record); });
    auto window = make<TroopLvUpWindown>(record);
    // This window doesn't go through the popup queue, so the tag is how updateLvUpLayer knows that
    // it is still up.
    window->setTag(lvUpTag);
    addWidgetToCurWindow(window, Layer::NewTroops);
}

bool Celebrations::addPowerUpLayer(std::int64_t risen, std::function<void(Vec2 from)> played)
{
    // On this path the callback is dropped without being called.
    if (!isHome() || risen <= 0)
        return false;
    auto band = make<PowerUpWindown>(risen, std::move(played));
    // The size is read before the band joins the list: with two already there, the new one gets
    // number 2.
    band->setPosition(placeOfBand(powerList.size(), *band));
    powerList.emplace_back(band.get());
    addWidgetToCurWindow(band, Layer::NewPower);
    return true;
}

void Celebrations::removePowerUpLayer(const Node &gone)
{
    // Bands that have vanished without a word are dropped along with this one, so the numbers
    // below have no gaps.
    std::erase_if(powerList,
                  [&](const Weak<Node> &band) { return !band.lock() || band.lock().get() == &gone; });
    for (std::size_t i = 0; i < powerList.size(); ++i)
        if (const Ref<Node> band = powerList[i].lock())
            band->run(moveTo(0.5, placeOfBand(i, *band)));
}
