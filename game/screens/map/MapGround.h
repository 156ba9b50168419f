#pragma once
#include "engine/effect/TileMap.h"
#include "game/core/MapPoint.h"
#include <optional>
#include <unordered_map>

// The kingdom's floor: meadows, lakes and the gardens around the throne. Only a piece of it exists, around
// the place that the player looks at, and it is laid anew as he goes on.
class MapGround : public Node
{
public:
    MapGround();

    void follow(MapPoint centre);

private:
    PicturePtr floorOf(MapPoint);

    std::unordered_map<const char *, PicturePtr> floors;
    Ref<TileMap> piece;
    std::optional<MapPoint> middle;
};
