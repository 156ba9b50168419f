#pragma once
#include <cstdint>

class Player;

// Work that begins now; when it is over, the phone learns what has come of it.
void beginUpgrade(Player &, int building, std::int64_t seconds);
// The farms, mines and houses have made something since then, and go on.
void beginHarvests(Player &, double since);
void beginResearch(Player &, int technology, std::int64_t seconds);
void beginTraining(Player &, int troop, std::int64_t count, std::int64_t seconds);
