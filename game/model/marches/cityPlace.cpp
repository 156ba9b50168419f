#include "game/model/marches/cityPlace.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include <array>

namespace
{
bool isFree(MapPoint point)
{
    if (!point.isOnMap() || point.isInThroneZone() || WorldMapLT::throneBuildingAt(point))
        return false;
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    return !tile || tile->cate == Block_Ldle || tile->playerID == playerMgr().GetPlayerid();
}

// The way from the anchor to the first of the city's tiles that is taken.
std::optional<MapPoint> obstacleOf(MapPoint anchor)
{
    for (const MapPoint way : CityTiles)
        if (!isFree(anchor + way))
            return way;
    return std::nullopt;
}

// Away from the obstacle: first to the other side across, then along.
std::array<MapPoint, 5> waysAround(MapPoint obstacle)
{
    const int x = obstacle.x < 0 ? 1 : -1, y = obstacle.y < 0 ? 1 : -1;
    return {{{x, -1}, {x, 0}, {x, 1}, {obstacle.x, y}, {obstacle.x + 1, y}}};
}
}

std::optional<MapPoint> findCityPlace(MapPoint tapped)
{
    const auto obstacle = obstacleOf(tapped);
    if (!obstacle)
        return tapped;
    for (const MapPoint way : waysAround(*obstacle))
        if (!obstacleOf(tapped + way))
            return tapped + way;
    return std::nullopt;
}
