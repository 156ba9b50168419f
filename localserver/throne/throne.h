#pragma once

#include <cstdint>

class Player;
class World;

// 0 while there is none.
std::int64_t kingOf(const World &);

// The king may write to everybody a few times in his reign: takes one of them. False for others.
bool spendThroneMail(Player &);
