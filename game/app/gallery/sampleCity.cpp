/*
 * Builds city messages and a city scene for the samples. A caller starts from sampleCity, adds
 * buildings and delivers the result, as giveSmallCastle does with a castle of level 4.
 */
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/Samples.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/city/scene/CityMap.h"
#include "proto/globalcmd.h"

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
    // With the kind as private id, two buildings of one kind in a city would share their id.
    write(*building.mutable_buildingid(), {kind, kind});
    building.mutable_mapblock()->set_lv(level);
    return building;
}

void giveSmallCastle()
{
    tutorial::CityDataPB notice = sampleCity();
    addBuilding(notice, Build_Cate::Build_Castle, 4);
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
}

Ref<MainCityLayer> makeSampleCity()
{
    const auto city = make<MainCityLayer>();
    // The bars fill what the map leaves free: one from 0 to its foot, the other from its head to
    // the top.
    const double foot = city->map().position().y, head = foot + city->map().height();
    const auto addBar = [&](const char *picture, double y, double height) {
        const auto bar = make<Panel>(picture);
        bar->setSize(city->width(), height);
        bar->setPosition(0, y);
        city->addChild(bar);
    };
    addBar("bottombar.png", 0, foot);
    addBar("topbar.png", head, city->height() - head);
    return city;
}
