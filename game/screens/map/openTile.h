#pragma once
#include "game/model/map/BlockData.h"

// A tap on the map: the popup of what stands on the tile. A city's needs its records first.
void openTile(const BlockPtr &);
