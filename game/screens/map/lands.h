#pragma once
#include "game/core/MapPoint.h"

// The kingdom's land, from the meadows at the coast to the fires around the throne.
const char *groundAt(MapPoint);
// What grows on free land; empty for most of it. Where something stands right behind, it is no higher than
// flowers.
const char *plantsAt(MapPoint, bool low);
