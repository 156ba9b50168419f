/*
 * Decides once a second, and on three events, whether a building has something to offer, and shows
 * it as a balloon. refresh asks whatWaits for a name, a picture and an action; without a picture
 * nothing waits and the balloon is hidden. Work that can be finished for nothing goes before what
 * the kind of building offers, so a balloon stands for one thing at a time.
 */
#include "game/screens/city/scene/BuildingIcon.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"

using Kind = Build_Cate;

BuildingIcon::BuildingIcon(ObjectId building) : building(building)
{
    every(1, [this] { refresh(); }); // most of it is a matter of time
    gViewEvent().on(this, {event_get_buy_hero_time, event_dust_itemList_back, event_growup_plan_refresh},
                    [this] { refresh(); });
    // Asks for the growth plans once, on creation. The timer and event_growup_plan_refresh then
    // pick up the result.
    if (building.ObjectID == Kind::Build_GoblinShop)
        shopMgr().GetGrowUpPlanContent();
}

void BuildingIcon::refresh()
{
    Waiting waiting = whatWaits();
    setVisible(waiting.picture);
    setName(waiting.name);
    if (!waiting.picture)
        return stopAction();
    // Two buildings of one kind pass different numbers as long as their PrivateID differs: 5 ^ 1
    // is 4, 5 ^ 2 is 7.
    playAction(building.ObjectID ^ building.PrivateID);
    setIcon(waiting.picture);
    onTap(std::move(waiting.action));
}

BuildingIcon::Waiting BuildingIcon::whatWaits()
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    if (!item)
        return {};
    // timeInfo is dereferenced only after isBusy has said yes, so the order of the two tests
    // matters.
    if (item->isBusy() && QueueLogic::CheckQueueIsFree(*item->timeInfo))
        return {"freeHarvest", "Icon_harvest_free.png", [this] { clickFreeBuildingsBtn(); }};
    switch (building.ObjectID) {
    case Kind::Build_HeroExpAltar:
        // One of the two timers at zero is enough.
        if (buyHeroMgr().getSilverRemainingTime() == 0 || buyHeroMgr().getGoldRemainingTime() == 0)
            return {"heroHarvest", "Icon_harvest_hero.png", [this] { openPage(); }};
        return {};
    case Kind::Build_Smithy:
        if (dustMgr().GetCanItem() > 0)
            return {"SmithyHarvest", "Icon_harvest_material.png", [] { pushPage(DustPage); }};
        return {};
    case Kind::Build_Gold:
        return goldMine();
    case Kind::Build_GoblinShop:
        return growthFund();
    default:
        return {};
    }
}

BuildingIcon::Waiting BuildingIcon::goldMine() const
{
    const GoldOreItem &mine = cityMgr().GetCurrentCityItem()->getGoldOreItem();
    // whatWaits has already found this building, so the result is dereferenced directly.
    const BuildingItem &item = *cityMgr().GetBuilding(building);
    const auto open = [this] { openPage(); };
    // Finished gold is tested before a mine that isn't collecting, so it wins when both hold.
    if (mine.getProductTime() == 0 && item.GetResource(GOLD) != 0)
        return {"goldHarvest", "Icon_harvest_gold2.png", open};
    if (!mine.isCollecting() && mine.getSlave() <= BuildLT::GetGoldOreNeedSlave(Kind::Build_Gold, item.Lv))
        return {"goldHarvest", "Icon_harvest_gold1.png", open};
    return {};
}

BuildingIcon::Waiting BuildingIcon::growthFund()
{
    const GrowUpData *fund = shopMgr().getGrowUpData();
    if (!fund)
        return {};
    if (!fund->isActive)
        return {"goblinShop", "Icon_harvest_cashgift.png", [] { pushPage(GrowthPage); }};
    // Just the first plan is looked at; a later one gets no balloon while another stands before
    // it.
    if (fund->growPlanList.empty() || fund->growPlanList.front().status != GrowPlanStatus::NotClaim)
        return {};
    // The plan's id is copied, because the list may have changed by the time of the tap.
    return {"goblinShop", "Icon_harvest_gold2.png",
            [plan = fund->growPlanList.front().shopID] { shopMgr().GetGrowUpPlanReward(plan); }};
}

void BuildingIcon::openPage() const
{
    const JumpPage *page = pageOf(building.ObjectID);
    // Nothing opens when the kind has no page or isViewRepeat reports its name.
    if (page && !gNavigationController()->isViewRepeat(page->name))
        page->open(building);
}

void BuildingIcon::clickFreeBuildingsBtn()
{
    WaitingView::startWaiting(this);
    cityMgr().SpeedUpUpgradeByVip(building.ObjectID, building.PrivateID);
}
