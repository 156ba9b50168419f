/*
 * Measures frames of a scrolling city with as many buildings as the building tables allow. The
 * sample is set up first, then one message with all the buildings goes to the city manager, and
 * only then is the layer made and shown. Townsfolk join its ground before the measured frames
 * begin.
 */
#include "engine/tree/Stage.h"
#include "game/core/constants/citySlots.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/city/scene/mapPieces.h"
#include "proto/BuildPB.pb.h"
#include "tools/benchmark/measure.h"

namespace
{
// A building at its last level on every slot.
void fillTheCity()
{
    tutorial::CityDataPB city;
    write(*city.mutable_cityid(), {30000, 2});
    const auto add = [&](std::int64_t kind, int slot) {
        auto &building = *city.add_buildinglist();
        write(*building.mutable_buildingid(), {kind, slot});
        building.mutable_mapblock()->set_lv(BuildLT::GetBuildingMaxLevel(kind));
        building.mutable_mapblock()->mutable_posinfo()->set_x(slot);
    };
    // Two running counters give out slots in the order of the kinds. The wall has a slot of its
    // own and moves neither counter, so it leaves no gap.
    int inner = CitySlot::Castle, outer = CitySlot::FirstOuter;
    for (const std::int64_t kind : BuildLT::GetBuildIDList()) {
        const BuildingPlace place = BuildLT::GetOnlyOne(kind);
        const bool isInner = place == BuildingPlace::InnerCityOne || place == BuildingPlace::InnerCityMore;
        for (int each = 0; each < BuildLT::GetMaxNumber(kind); ++each)
            add(kind, kind == Build_Cate::Build_Wall ? CitySlot::Wall : isInner ? inner++ : outer++);
    }
    cityMgr().AddData(city);
}
}

// Frames of the full city with its clouds, and 60 people more than it has itself, while it scrolls.
static void scrollTheFullCity(benchmark::State &state)
{
    showSample();
    fillTheCity();
    const auto city = make<MainCityLayer>();
    stage().show(city);
    CityMap &map = city->map();
    for (int person = 0; person < 60; ++person) {
        // Six rows 190 apart, from y 1400 to 2350, with x running from 400 to 4412.
        const Vec2 place{400.0 + 68 * person, 1400.0 + 190 * (person % 6)};
        map.ground().addChild(townsman("city_guard", place, "walk"), depthAt(place));
    }
    for (int frame = 0; frame < 60; ++frame)
        nextFrame();
    // The wanted x falls by 10 a frame from 0 to -1790, and at frame 180 it jumps back to 0.
    measureFrames(state, 1.15, [&](int frame) { map.setOffset(map.within({-10.0 * (frame % 180), -560})); });
}
BENCHMARK(scrollTheFullCity)->Unit(benchmark::kMillisecond);
