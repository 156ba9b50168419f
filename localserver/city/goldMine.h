#pragma once
#include <cstdint>

class Player;

// The mine and its slaves, as they stand.
void tellMine(const Player &);
// The player has given so many slaves to an ally, and his own mine learns by it.
void learnByGiving(Player &, std::int64_t slaves);
// Seconds; 0 while it rests.
std::int64_t miningTimeLeft(const Player &);
