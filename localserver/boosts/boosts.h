#pragma once
#include <cstdint>

class Player;

// A boost from an item begins, and lasts as long as so many of them. One that runs goes on for longer if it
// is as strong, and is replaced if not.
void startBuff(Player &, std::int64_t item, std::int64_t count = 1);
// The phone never drops a boost by itself: it always gets the whole list.
void sendBuffs(Player &);
// A boost with this bonus runs.
bool enjoys(const Player &, int bonus);
