#pragma once
#include "game/core/tables/TableCell.h"
#include <cstdint>

class World;

// The city of this player or settler has fallen a short while ago.
bool isBurning(const World &, std::int64_t ruler);
// What can be taken from it.
PairList stockOf(const World &, std::int64_t ruler);
