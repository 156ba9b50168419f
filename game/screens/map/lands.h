#pragma once
#include "game/core/MapPoint.h"

// The kingdom's land, from the meadows at the coast to the fires around the throne.
const char *groundAt(MapPoint);
// What grows on free land, or only the flowers there; empty for most of it.
const char *plantsAt(MapPoint, bool low);
