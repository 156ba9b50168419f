#include "game/city/CityMgr.h"
#include "game/core/ModuleMgr.h"
#include "proto/BuildPB.pb.h"

CityMgr &cityMgr()
{
    return sharedMgr<CityMgr>();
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
