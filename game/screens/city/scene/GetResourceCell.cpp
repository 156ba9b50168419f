/*
 * Shows the balloon while its building has something to collect, sends the request for it and lets
 * coins fly when the answer comes. Whether the cover takes touches is also the record of whether
 * the balloon is ready: isAt() and refreshBuildResource() both go by it. Every balloon hears every
 * answer and picks out its own by the building's id.
 */
#include "game/screens/city/scene/GetResourceCell.h"
#include "engine/base/dice.h"
#include "engine/base/whole.h"
#include "engine/tree/Action.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/ResourceBarLayer.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include <cmath>
#include <random>

namespace
{
// Must differ from the tag of the swinging in HarvestIcon, which runs on the same node; otherwise
// stopping one would stop the other.
constexpr int Fading = 2;
constexpr double FadeTime = 0.5, LookEvery = 10;

double about(double spread)
{
    return std::uniform_real_distribution(-spread, spread)(dice());
}

// The fuller the building was, the more coins.
void rollCoins(int resource, std::int64_t amount, std::int64_t capacity, Vec2 from)
{
    constexpr double Fewest = 3, Most = 8, Apart = 0.3;
    if (!gMainLayer())
        return;
    // Without a capacity the building counts as full. 500 of 1000 gives 4 coins in steps of 125,
    // with totals 125, 250, 375 and 500. 10 of 1000 gives the least, 3 coins in steps of 4, with
    // totals 4, 8 and 10, the last cut to the amount.
    const double share = capacity > 0 ? double(amount) / double(capacity) : 1;
    const int coins = int(std::clamp(std::ceil(Most * share), Fewest, Most));
    const auto step = std::int64_t(std::ceil(double(amount) / coins));
    gMainLayer()->resources().holdCounts(coins * Apart);
    for (int i = 0; i < coins; ++i) {
        auto coin = make<ResourceRollCell>(
            ResourceRollCell::Harvest{resource, amount, std::min(amount, (i + 1) * step)});
        coin->setName("coin");
        coin->setPosition(from + Vec2{about(50), about(10)});
        coin->setVisible(i == 0);
        // A plain pointer, as a Ref in the coin's own timer would have the coin hold itself.
        coin->after(i * Apart, [coin = coin.get()] {
            coin->setVisible(true);
            coin->playMoveAction();
        });
        letSee(*coin);
        addWidgetToCurWindow(coin, Layer::Topmost);
    }
}
}

GetResourceCell::GetResourceCell(ObjectId building)
    : building(building), resource(BuildingLogic::BuildToResource(building.ObjectID))
{
    setName("resourceArmature");
    setIcon(resourcePicture(resource));
    cover->setSize(size());
    cover->setTouchEnabled(BuildingLogic::isCanReceiveRes(building.ObjectID, building.PrivateID));
    addChild(cover);
    setOpacity(cover->isTouchEnabled() ? 255 : 0);
    every(LookEvery, [this] { refreshBuildResource(); });
    gViewEvent().on(this, event_Update_Resource_back, [this](const ObjectId &changed) {
        // The member needs `this->` here, because the constructor's parameter of the same name
        // hides it and isn't captured.
        if (changed != this->building)
            return;
        setHaveMove(false);
        refreshBuildResource();
    });
    gViewEvent().on(this, event_get_resource, [this](const Harvest &answer) { answered(answer); });
    if (building.ObjectID != Build_Cate::Build_Farm)
        return;
    newGuideMgr().SetGuideWidget(GuidePlace::FirstHarvest, *this, [this] { sendGetRes(); });
    if (newGuideMgr().isGuideing()) // it waits for the first harvest, a step later
        after(FadeTime, [this] { refreshBuildResource(); });
}

void GetResourceCell::refreshBuildResource()
{
    const bool isReady = BuildingLogic::isCanReceiveRes(building.ObjectID, building.PrivateID);
    // Fades only on a change, and stops a fade still running the other way.
    if (cover->isTouchEnabled() != isReady) {
        cover->setTouchEnabled(isReady);
        stopActions(Fading);
        run(fadeTo(FadeTime, isReady ? 255 : 0), Fading);
    }
    if (!isReady)
        return stopAction();
    // Called at each look, but a swing under way isn't started again. The two ids together give
    // the building its own lasting seed.
    playAction(building.ObjectID ^ building.PrivateID);
    if (newGuideMgr().isWaitingFor(GuidePlace::FreeFinish))
        newGuideMgr().doNextStep();
}

void GetResourceCell::getResourceEvent()
{
    // Pressed even if nothing is sent, so the finger is always answered. The room is checked only
    // when no request is under way.
    setHaveMove(true);
    if (!isSending() && !BuildingLogic::CheckResourceCapacity(resource, true))
        sendGetRes();
}

void GetResourceCell::fingerLifted() const
{
    if (!isSending())
        BuildingLogic::CheckResourceCapacity(resource);
}

void GetResourceCell::sendGetRes()
{
    Wish::beginNext(); // one finger may harvest many, and each waits for itself
    cityMgr().sendGetBuildingResource(building.ObjectID, building.PrivateID);
    // isSending() asks this one, so sweeping over the balloon again sends nothing until it is
    // done.
    order = Wish::now();
}

void GetResourceCell::answered(const Harvest &answer)
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    if (answer.build != building || !answer.res || !item)
        return;
    playSoundDeffect(Sound::ShowGood);
    if (looksAtCity()) // else neither the building nor the bar is in view
        rollCoins(int(answer.res->id), whole(answer.res->value), item->getCapacity(), worldBox().center());
}
