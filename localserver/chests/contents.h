#pragma once
#include "game/core/tables/TableCell.h"

class World;

// What this chest turns out to hold.
PairList contentsOf(World &, std::int64_t chest);
