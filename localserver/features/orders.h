#pragma once
#include "game/core/tables/TableCell.h"

class Player;

// Work that begins now; when it is over, the phone learns what has come of it.
void beginUpgrade(Player &, int building, std::int64_t seconds);
// The farms, mines and houses have made something since then, and go on.
void beginHarvests(Player &, double since);
// Who calls it off gets back what was paid.
void beginResearch(Player &, int technology, std::int64_t seconds, PairList paid = {});
void beginTraining(Player &, int troop, std::int64_t count, std::int64_t seconds);
