#pragma once
#include "engine/tree/Node.h"
#include <functional>
#include <optional>

// The kingdom's map, as the main screen needs it: it is made when the player leaves the city and goes when
// the player returns.
class MapView : public Node
{
public:
    virtual void jumpToHome() = 0;
    // A jump from the chat marks the tile.
    virtual void jumpToTilePos(Vec2 tile, bool isChatJump) = 0;
    virtual void gotoArmyPos(std::int64_t queueID) = 0;

    // The map at a tile, or at the player's own city. Until there is one, the kingdom isn't open to players.
    inline static std::function<Ref<MapView>(std::optional<Vec2> tile, bool isChatJump)> make;
};
