#pragma once
#include "engine/base/Geometry.h"
#include "game/core/MapPoint.h"
#include <array>
#include <string>

// The kingdom's land, from the meadows at the coast to the fires around the throne.
const char *groundAt(MapPoint);
// Shade of its woods, depth of its lakes: the tints of a tile's corners, clockwise from the upper left.
std::array<Color, 4> lightAt(MapPoint);
// What grows on free land, or only the flowers there; empty for most of it.
const char *plantsAt(MapPoint, bool low);
// Of bare earth there.
Color earthAt(MapPoint);
// The picture of a field in the dress of its land: no green wood stands in the snow.
std::string fieldAt(MapPoint, const std::string &picture);
