/*
 * Turns the three buttons of the upgrade page into orders to the city and then leaves the page. A
 * normal order first checks that a hired second builder stays long enough, while both gold orders
 * pass through payGold and reach order() from its callback. leave() decides between closing this
 * page and going back to the main one by the level that follows the present one. openUpgradePage
 * is the guarded way in, since it turns away buildings with no next level.
 */
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/BuyBuildingQueuePopWin.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/payGold.h"
#include "game/ui/screenJumps.h"
#include <algorithm>

BuildingUpgradeViewController::BuildingUpgradeViewController(ObjectId building)
    : BuildingUpgradeBaseController(building, {"building_btn_upgrade", "instant_upgrade", "upgrade_now"})
{
    setTitle(DescriptionLT::GetName(building.ObjectID));
}

// Reads retData without a test, as the panel that holds this button is hidden while retData is
// empty.
void BuildingUpgradeViewController::btnNormalCallback()
{
    const auto running = QueueLogic::GetTimeQueue(BuildingProQue);
    if (!running.empty()) {
        // The second builder must stay as long as both have work.
        const Buff *builder = buffMgr().GetBuff(PropertyAdditionID::ExConstructQue);
        // Both builders work until the shorter job ends. With 7200 seconds left on the running job
        // and 3600 for the new one, the second builder is needed for 3600.
        const std::int64_t both = std::min(running.front().timeInfo->remaining(), retData->RealTime);
        if (!builder)
            return;
        // A permanent builder passes at once. One with 3000 seconds left for 3600 of work doesn't:
        // nothing is ordered, and the window offers more time over the page beneath.
        if (!builder->timeInfo->permanent() && builder->timeInfo->remaining() < both) {
            leave();
            make<BuyBuildingQueuePopWin>(both)->open();
            return;
        }
    }
    WaitingView::startWaiting(&*btn_upgrade, 0.5);
    order(PM_Resources);
}

void BuildingUpgradeViewController::payWithGold(ProductionMode mode)
{
    const BuildingItem *building = cityMgr().GetBuilding(id);
    // The price is handed over as a function, so that it can be read from the latest retData; it
    // gives 0 if a refresh has emptied that in the meantime. Nothing happens when the building or
    // the data is gone already.
    if (retData && building)
        payGold([this] { return retData ? retData->InstantCraft : 0; },
                atLevel(building->Lv + 1, DescriptionLT::GetName(id.ObjectID)), this,
                [this, mode] { order(mode); });
}

void BuildingUpgradeViewController::order(ProductionMode mode)
{
    cityMgr().UpgradeBuilding(id.ObjectID, id.PrivateID, mode);
    leave();
}

// After the last level there is nothing more to do here.
void BuildingUpgradeViewController::leave()
{
    // With a highest level of 30, a building at 29 gives begun 30 and the player returns to the
    // main page. At 28 only this page closes, and the check below asks about level 30.
    const BuildingItem *building = cityMgr().GetBuilding(id);
    const int begun = building ? building->Lv + 1 : 0;
    if (begun >= BuildLT::GetBuildingMaxLevel(id.ObjectID))
        return popToMain();
    closePage(*this);
    if (!BuildingLogic::HasPreposition(id.ObjectID, begun + 1))
        gViewEvent().dispatch(event_Update_AllResource_back); // the city looks at its hints again
}

// A building that the city doesn't have gets the same message as one at its highest level.
void openUpgradePage(ObjectId building)
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    if (!item || item->Lv >= BuildLT::GetBuildingMaxLevel(building.ObjectID))
        return say(i18n("tip_error_building_is_maxlevel"));
    openOver<BuildingUpgradeViewController>(building);
}
