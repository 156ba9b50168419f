#pragma once
#include "game/model/map/BlockData.h"

// A tap on the throne, on one of its barracks or on a camp of its guardians.
void openThroneTile(const BlockPtr &);
