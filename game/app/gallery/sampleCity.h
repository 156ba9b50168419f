#pragma once
#include "game/screens/city/scene/MainCityLayer.h"
#include "proto/BuildPB.pb.h"

// What the server says about the sample player's city. The caller adds what it is about.
tutorial::CityDataPB sampleCity();
// Its private id is its kind, too.
tutorial::BuildingPB &addBuilding(tutorial::CityDataPB &, std::int64_t kind, int level);
// As the sample player's was when he was new.
void giveSmallCastle();
// As on the main screen, between bars.
Ref<MainCityLayer> makeSampleCity();
