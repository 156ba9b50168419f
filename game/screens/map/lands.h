#pragma once
#include "engine/base/Geometry.h"
#include "game/core/MapPoint.h"
#include <string>

// The kingdom's land, from the meadows at the coast to the fires around the throne.
struct Floor {
    const char *picture;
    bool isFlipped = false;
};
Floor groundAt(MapPoint);
// Wide parts of it lie in a softer light than others.
Color lightAt(MapPoint);
// What grows on free land, or only the flowers there; empty for most of it.
const char *plantsAt(MapPoint, bool low);
// Of bare earth there.
Color earthAt(MapPoint);
// The picture of a field in the dress of its land: no green wood stands in the snow.
std::string fieldAt(MapPoint, const std::string &picture);
