#pragma once
#include <cstdint>

class Player;

// A boost from an item begins; one of the same kind that runs is replaced.
void startBuff(Player &, std::int64_t item);
// The phone never drops a boost by itself: it always gets the whole list.
void sendBuffs(Player &);
