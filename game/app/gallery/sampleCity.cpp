#include "game/app/gallery/sampleCity.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"

tutorial::CityDataPB sampleCity()
{
    tutorial::CityDataPB city;
    write(*city.mutable_cityid(), cityMgr().GetCurrentCityID());
    return city;
}

tutorial::BuildingPB &addBuilding(tutorial::CityDataPB &city, std::int64_t kind, int level)
{
    auto &building = *city.add_buildinglist();
    building.set_operation("ADD");
    write(*building.mutable_buildingid(), {kind, kind});
    building.mutable_mapblock()->set_lv(level);
    return building;
}
