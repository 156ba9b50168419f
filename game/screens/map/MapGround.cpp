/*
 * Lays a square of 52 by 52 tiles around the centre, and all of it anew once the centre is 9 or
 * more tiles off along either axis.
 */
#include "game/screens/map/MapGround.h"
#include "engine/draw/Pictures.h"
#include "game/screens/map/lands.h"
#include "game/screens/map/tileGeometry.h"

namespace
{
constexpr int Side = 52, Step = 9; // tiles of the piece, and how far the player gets before it is laid anew
}

MapGround::MapGround() : piece(make<TileMap>(Side, Side, TileSize))
{
    addChild(piece);
}

void MapGround::follow(MapPoint centre)
{
    // Without a middle yet, a way of 52 passes the test below, so the first call lays the floor.
    const MapPoint way = middle ? centre - *middle : MapPoint(Side, Side);
    if (std::abs(way.x) < Step && std::abs(way.y) < Step)
        return;
    middle = centre;
    const MapPoint corner = centre - MapPoint(Side / 2, Side / 2);
    for (int row = 0; row < Side; ++row)
        for (int column = 0; column < Side; ++column) {
            const MapPoint tile = corner + MapPoint(row, column);
            piece->setTile(column, row, floorOf(tile), lightAt(tile));
        }
    piece->setPosition(mapPosFromTilePos(corner) - piece->tileCentre(0, 0));
}

PicturePtr MapGround::floorOf(MapPoint tile)
{
    const char *name = groundAt(tile);
    // The key is the pointer, not its text.
    PicturePtr &floor = floors[name];
    if (!floor)
        floor = pictures().get(name);
    return floor;
}
