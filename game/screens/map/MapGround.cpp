#include "game/screens/map/MapGround.h"
#include "engine/draw/Pictures.h"
#include "game/model/map/WorldMapLT.h"
#include "game/model/map/placeDice.h"
#include "game/screens/map/tileGeometry.h"
#include "game/screens/throne/throneGrounds.h"

namespace
{
constexpr int Side = 52, Step = 9; // tiles of the piece, and how far the player gets before it is laid anew

std::vector<PicturePtr> named(std::initializer_list<const char *> names)
{
    std::vector<PicturePtr> list;
    for (const char *name : names)
        list.push_back(pictures().get(name));
    return list;
}
}

MapGround::MapGround()
    : grass(named({"ground_grass1.png", "ground_grass2.png", "ground_grass3.png", "ground_grass1.png",
                   "ground_meadow.png", "ground_dark.png"})),
      water(named({"ground_water1.png", "ground_water2.png"})),
      piece(make<TileMap>(Side, Side, TileSize))
{
    addChild(piece);
}

void MapGround::follow(MapPoint centre)
{
    const MapPoint way = middle ? centre - *middle : MapPoint(Side, Side);
    if (std::abs(way.x) < Step && std::abs(way.y) < Step)
        return;
    middle = centre;
    const MapPoint corner = centre - MapPoint(Side / 2, Side / 2);
    for (int row = 0; row < Side; ++row)
        for (int column = 0; column < Side; ++column)
            piece->setTile(column, row, floorOf(corner + MapPoint(row, column)));
    piece->setPosition(mapPosFromTilePos(corner) - piece->tileCentre(0, 0));
}

PicturePtr MapGround::floorOf(MapPoint tile) const
{
    if (const char *gardens = throneFloorAt(tile))
        return pictures().get(gardens);
    const auto &kinds = WorldMapLT::isPosCanBuild(tile) ? grass : water;
    return kinds[placeDice(tile) % kinds.size()];
}
