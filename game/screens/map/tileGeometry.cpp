/*
 * Turns tiles into points on the plane and back; x grows to the lower left, y to the lower right.
 */
#include "game/screens/map/tileGeometry.h"
#include <cmath>

Vec2 mapPosFromTilePos(Vec2 tile)
{
    return {MapPlane.width / 2 - (tile.x - tile.y) / 2 * TileSize.width,
            MapPlane.height - (tile.x + tile.y) / 2 * TileSize.height};
}

MapPoint tilePosFromLocationWithOutFilter(Vec2 point)
{
    // These are (x - y) / 2 and (x + y) / 2, so their sum is x and their difference y: 1 and 2
    // give tile (3, 1).
    const double across = (MapPlane.width / 2 - point.x) / TileSize.width,
                 down = (MapPlane.height - point.y) / TileSize.height;
    return {int(std::lround(down + across)), int(std::lround(down - across))};
}

std::optional<MapPoint> tilePosFromLocation(Vec2 point)
{
    const MapPoint tile = tilePosFromLocationWithOutFilter(point);
    return tile.isOnMap() ? std::optional(tile) : std::nullopt;
}
