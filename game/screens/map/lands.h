#pragma once
#include "engine/base/Geometry.h"
#include "game/core/MapPoint.h"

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
