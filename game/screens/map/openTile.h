#pragma once
#include "game/model/map/BlockData.h"

// A tap on the map: tells what stands on the tile or marches there, and who it belongs to.
void openTile(const BlockPtr &);
void openMarch(const MarchRecord &);
