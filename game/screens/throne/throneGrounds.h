#pragma once
#include "game/core/MapPoint.h"

// The gardens of the throne: a marble court, carpets that lead to the four camps, and paths between lawns
// and pools to the barracks.

// The picture of a tile's floor; nothing outside the gardens.
const char *throneFloorAt(MapPoint);
// What stands on it for show, such as a fountain; "" for nothing.
const char *throneOrnamentAt(MapPoint);
