#pragma once
#include <cstdint>

class Player;

// Takes the items from the player and gives what they hold, or begins their boost. An ErrDefine code.
int useItems(Player &, std::int64_t item, std::int64_t count);
