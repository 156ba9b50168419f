#pragma once
#include "game/core/tables/TableCell.h"

class Player;

// A victory over a monster or a city of this level brings a chest, if the player has room for it, and fills
// the points chest, the more the stronger the beaten one was. The chest is part of the spoils.
PairList winChest(Player &, int level, bool overCity = false);
