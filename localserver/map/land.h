#pragma once
#include "game/core/MapPoint.h"
#include "proto/WorldMapPB.pb.h"
#include <optional>

class Player;
class World;

// What happens to the kingdom's fields and monsters. After a while each tile is again as its seed has it, and
// everybody's map hears of both.

// The monster is beaten.
void clearTile(World &, MapPoint);
// What a field has left; with nothing it is gone.
void setStock(World &, MapPoint, std::int64_t left);
// A field or monster for so many seconds. False unless the tile is free land.
bool placeOnTile(World &, MapPoint, int blockID, std::int64_t seconds);
// The first hunt is watched from the city: near it, on the widest meadow, a boar waits with room for a
// battle. Nothing where cities stand too close.
std::optional<MapPoint> placeFirstPrey(Player &);
// The share of its life that such a monster has left.
void setLife(World &, MapPoint, double share);

// Makes the tile as it is now.
void applyChanges(const World &, tutorial::MapBlockRecord &);
// Makes it a field with all its stock, or a monster; 0 is free land.
void setBlock(tutorial::MapBlockRecord &, int blockID);
