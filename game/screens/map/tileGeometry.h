#pragma once
#include "game/core/MapPoint.h"
#include <optional>

// Where the kingdom's tiles lie on the plane that the player drags: in points, from its lower left corner.
inline constexpr Size TileSize{204, 102};
inline constexpr Size MapPlane{(MapMaxX + 1) * TileSize.width, (MapMaxY + 1) * TileSize.height};

// The middle of a tile, which may lie beyond the kingdom's edge.
Vec2 mapPosFromTilePos(Vec2 tile);
// The tile there; nothing beyond the edge.
std::optional<MapPoint> tilePosFromLocation(Vec2 point);
MapPoint tilePosFromLocationWithOutFilter(Vec2 point);
