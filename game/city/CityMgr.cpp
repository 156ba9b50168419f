#include "game/city/CityMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/screens.h"
#include "proto/BuildPB.pb.h"

CityMgr &cityMgr()
{
    return sharedMgr<CityMgr>();
}

CityMgr::CityMgr() : QueueOwner{BuildingProQue}
{
    on(CMD_CITY_MODULE, STC_BUING_SPEED_UP_BY_VIP_BACK, &CityMgr::finishedByVip);
}

void CityMgr::SpeedUpUpgradeByVip(std::int64_t ObjectID, std::int64_t PrivateID)
{
    tutorial::BuildingDataPB order;
    order.mutable_buildingid()->set_objectid(int(ObjectID));
    order.mutable_buildingid()->set_privateid(PrivateID);
    send(CMD_CITY_MODULE, CTS_BUING_SPEED_UP_BY_VIP, order);
}

// The building itself comes with its own notice.
void CityMgr::finishedByVip()
{
    screens().stopWaiting();
}

void CityMgr::AddData(const tutorial::CityDataPB &data)
{
    if (city && city->PrivateID != data.cityid().privateid())
        return;
    city = {data.cityid().objectid(), data.cityid().privateid(), data.mapblock().posinfo().x(),
            data.mapblock().posinfo().y()};
    for (const auto &resource : data.cityresource().resourcelist())
        city->resources[resource.key()] = double(resource.value());
    for (const auto &building : data.buildinglist())
        city->buildings.push_back({ObjectId(building.buildingid()), building.mapblock().lv(),
                                   BlockState(building.mapblock().blockstate())});
}

const BuildingItem *CityItem::GetBuildingLessThanLv(std::int64_t kind, int level) const
{
    const BuildingItem *best = nullptr;
    for (const BuildingItem &building : buildings)
        if (building.id.ObjectID == kind && (building.Lv < level || level >= TopLevel) &&
            (!best || building.Lv > best->Lv))
            best = &building;
    return best;
}

double CityItem::GetResourceCount(std::int64_t resource) const
{
    const auto found = resources.find(resource);
    return found == resources.end() ? 0 : found->second;
}
