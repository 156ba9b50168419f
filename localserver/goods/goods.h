#pragma once
#include <cstdint>

class Player;

// Takes the items from the player and gives what they hold, or begins their boost. An ErrDefine code.
int useItems(Player &, std::int64_t item, std::int64_t count);
// The same with items that are paid for and never lay in his bag. They must be usable.
void useUp(Player &, std::int64_t item, std::int64_t count);
// The code with which it would refuse a player who has the item.
int whyNotUsable(const Player &, std::int64_t item);
