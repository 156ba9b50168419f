#pragma once
#include "game/core/MapPoint.h"
#include <optional>

// Where the player's city has room at or next to a tile, as far as the map is known: the tile that would bear
// it, which is the one of its four with the largest x and y.
std::optional<MapPoint> findCityPlace(MapPoint tapped);
