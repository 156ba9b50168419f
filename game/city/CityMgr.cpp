/*
 * Keeps the player's one city in step with the server and sends the orders that concern it.
 * AddData creates the city; after that the notices registered in the constructor change its
 * buildings and resources, and such notices for another city, or before there is one, are dropped.
 * A running construction is a TimeInfo that a building shares with the orders handed out by
 * GetQueueOrders, so news of the same timer is written into that object and doesn't replace it.
 * Data is changed first and listeners are told afterwards, because they may read it back at once.
 */
#include "game/city/CityMgr.h"
#include "game/city/BuildLT.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimeQueueMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/player/OtherMgr.h"
#include "game/player/PlayerMgr.h"
#include "game/profile/LvUpMgr.h"
#include "game/text/I18n.h"
#include "proto/BuildPB.pb.h"
#include "proto/NamePB.pb.h"

namespace
{
BuildingItem itemOf(const tutorial::BuildingPB &building)
{
    BuildingItem item{ObjectId(building.buildingid()), building.mapblock().lv(),
                      BlockState(building.mapblock().blockstate())};
    // A timeid of 0 means that no work runs. The pointer then stays null, and that is how the code
    // below tells an idle building from one in the queue.
    if (building.timeinfo().timeid())
        item.timeInfo = std::make_shared<TimeInfo>(building.timeinfo());
    return item;
}

void celebrate(const BuildingItem &before, const BuildingItem &now)
{
    // Only the altar has leaders to show. Level 0, and a level for which the table gives no
    // number, count as 0.
    const auto leaders = [&](int level) {
        return now.id.ObjectID == Build_Cate::Build_HeroExpAltar && level > 0
                   ? int(BuildLT::GetLeadAmryNum(now.id.ObjectID, level).value_or(0))
                   : 0;
    };
    lvUpMgr().addLvUpLayer({now.id, before.Lv, now.Lv, leaders(before.Lv), leaders(now.Lv)});
}
}

CityMgr &cityMgr()
{
    return sharedMgr<CityMgr>();
}

CityMgr::CityMgr() : QueueOwner{BuildingProQue}
{
    on(CMD_CITY_MODULE, STC_BUING_SPEED_UP_BY_VIP_BACK, &CityMgr::finishedByVip);
    on(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, &CityMgr::finishedByVip);
    on(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, &CityMgr::buildingsChanged);
    on(CMD_CITY_MODULE, STC_CHANGE_CITY_NAME_BACK, &CityMgr::renamed);
    on(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, &CityMgr::resourcesChanged);
}

void CityMgr::SpeedUpUpgradeByVip(std::int64_t ObjectID, std::int64_t PrivateID)
{
    tutorial::BuildingDataPB order;
    order.mutable_buildingid()->set_objectid(int(ObjectID));
    order.mutable_buildingid()->set_privateid(PrivateID);
    send(CMD_CITY_MODULE, CTS_BUING_SPEED_UP_BY_VIP, order);
}

void CityMgr::sendGetBuildingResource(std::int64_t kind, std::int64_t PrivateID)
{
    tutorial::BuildingDataPB order;
    order.mutable_buildingid()->set_objectid(int(kind));
    order.mutable_buildingid()->set_privateid(PrivateID);
    send(CMD_CITY_MODULE, CTS_COLLECT_GOLD, order);
}

// The building itself comes with its own notice.
void CityMgr::finishedByVip()
{
    screens().stopWaiting();
}

void CityMgr::ChangeCityName(ObjectId id, const std::string &name)
{
    tutorial::NamePB order;
    order.mutable_objectid()->set_objectid(int(id.ObjectID));
    order.mutable_objectid()->set_privateid(id.PrivateID);
    order.set_namestr(name);
    send(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, order);
}

void CityMgr::renamed(const tutorial::NamePB &reply)
{
    // Stands before the check of err, so that a refusal ends the waiting as well.
    screens().stopWaiting();
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    otherMgr().updateCityName(playerMgr().GetPlayerid(), ObjectId(reply.objectid()), reply.namestr());
    gViewEvent().dispatch(event_change_name_success, NewCityName{reply.namestr()});
    screens().showToast(i18n("bottom_pop_info_change_name"),
                        i18n("bottom_pop_info_new_city_name", {{"name", reply.namestr()}}));
}

void CityMgr::AddData(const tutorial::CityDataPB &data)
{
    // The first city to arrive stays the current one until Refresh. When its data comes again, the
    // assignment below replaces the whole item, so that buildings aren't listed twice.
    if (city && city->PrivateID != data.cityid().privateid())
        return;
    city = {data.cityid().objectid(), data.cityid().privateid(), data.mapblock().posinfo().x(),
            data.mapblock().posinfo().y()};
    for (const auto &building : data.buildinglist())
        city->buildings.push_back(itemOf(building));
    // take() writes through city, so it can only run once the city is set.
    take(data.cityresource());
}

void CityMgr::buildingsChanged(const tutorial::CityDataPB &notice)
{
    if (!city || city->PrivateID != notice.cityid().privateid())
        return;
    for (const auto &changed : notice.buildinglist())
        take(changed);
    // Sent once after the whole list, so that listeners of the module don't see half of a notice.
    dispatchModuleEvent();
}

// Puts one building's news into the list and tells the time queue what became of its timer. If
// timer 7 ran before and the news has 7, the queue hears CHANGE 7; with 9 it hears REMOVE 7, then
// ADD 9; with none, just REMOVE 7. A building that isn't known yet is added.
void CityMgr::take(const tutorial::BuildingPB &changed)
{
    BuildingItem news = itemOf(changed);
    const auto known = std::ranges::find(city->buildings, news.id, &BuildingItem::id);
    std::shared_ptr<TimeInfo> before;
    if (known == city->buildings.end())
        city->buildings.push_back(news);
    else {
        before = known->timeInfo;
        // Needs the old level, so it has to run before *known is overwritten.
        if (changed.operation() == "CHANGE")
            celebrate(*known, news);
        // The same timer with new times: they are copied into the old object, so that whoever
        // holds the pointer sees them. Sharing it again also makes the comparison of pointers
        // below yield CHANGE.
        if (before && news.timeInfo && before->timeID == news.timeInfo->timeID) {
            *before = *news.timeInfo;
            news.timeInfo = before;
        }
        if (changed.operation() == "REMOVE")
            city->buildings.erase(known);
        else
            *known = news;
    }
    // The list is already up to date here, so a listener that calls GetQueueOrders gets the new
    // state. The pointer in before keeps the old timer alive even when its building was erased.
    if (before && before != news.timeInfo)
        timeQueueMgr().dispatchQueueEvent(OperateType::REMOVE, BuildingProQue, before->timeID);
    if (news.timeInfo)
        timeQueueMgr().dispatchQueueEvent(before == news.timeInfo ? OperateType::CHANGE : OperateType::ADD,
                                          BuildingProQue, news.timeInfo->timeID);
}

// Lists the buildings whose timer runs, with the level they are heading for: one at level 4 gives
// 5. Without a city the list is empty.
std::vector<QueueOrder> CityMgr::GetQueueOrders(QueueType) const
{
    std::vector<QueueOrder> orders;
    if (city)
        for (const BuildingItem &building : city->buildings)
            if (building.timeInfo)
                orders.push_back({.timeInfo = building.timeInfo,
                                  .ObjectID = building.id.ObjectID,
                                  .PrivateID = building.id.PrivateID,
                                  .level = building.Lv + 1,
                                  .demolishing = building.state == BlockState::Demolishing});
    return orders;
}

// The orders are copies, but their timeInfo points to the buildings' own objects, so writing
// through it changes the city itself.
void CityMgr::UpdateTimeQueue(const TimeInfo &time)
{
    for (const QueueOrder &order : GetQueueOrders(BuildingProQue))
        if (order.timeInfo->timeID == time.timeID)
            *order.timeInfo = time;
    timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, BuildingProQue, time.timeID);
}

// The values are totals that replace the stored ones, not differences. The caller makes sure that
// there is a city. Each event follows its store, so a listener reads the new amount.
void CityMgr::take(const tutorial::ResourceListPB &amounts)
{
    for (const auto &resource : amounts.resourcelist()) {
        city->resources[resource.key()] = double(resource.value());
        playerMgr().dispatchIDEvent(resource.key());
    }
}

void CityMgr::resourcesChanged(const tutorial::CityDataListPB &notice)
{
    if (!city)
        return;
    for (const auto &changed : notice.citydatalist())
        if (changed.cityid().privateid() == city->PrivateID)
            take(changed.cityresource());
    if (notice.systemcate() == int(ResourceGet))
        return; // a harvest flies into the bar and counts it up
    std::vector<Screens::Gain> gains;
    for (const auto &part : notice.addresourcelist()) {
        // Parts of the same resource are added up: 100 and 50 of one key are shown as a single
        // gain of 150.
        const auto same = std::find_if(gains.begin(), gains.end(), [&](const Screens::Gain &gain) {
            return gain.objectid == part.key();
        });
        if (same == gains.end())
            gains.push_back({part.key(), part.value(), notice.systemcate()});
        else
            same->count += part.value();
    }
    if (!gains.empty())
        screens().showGains(gains);
    gViewEvent().dispatch(event_Update_AllResource_back);
}

// With buildings of levels 7 and 12, a limit of 10 gives the one of level 7, and a limit of 30
// gives level 12, since TopLevel lifts the bound. Of equals the first is kept. The pointer leads
// into buildings and is no longer valid once that list changes.
const BuildingItem *CityItem::GetBuildingLessThanLv(std::int64_t kind, int level) const
{
    const BuildingItem *best = nullptr;
    for (const BuildingItem &building : buildings)
        if (building.id.ObjectID == kind && (building.Lv < level || level >= TopLevel) &&
            (!best || building.Lv > best->Lv))
            best = &building;
    return best;
}

// A resource that was never sent counts as 0, and asking for it doesn't create an entry.
double CityItem::GetResourceCount(std::int64_t resource) const
{
    const auto found = resources.find(resource);
    return found == resources.end() ? 0 : found->second;
}
