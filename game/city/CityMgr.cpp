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
}

double CityItem::GetResourceCount(std::int64_t resource) const
{
    const auto found = resources.find(resource);
    return found == resources.end() ? 0 : found->second;
}
