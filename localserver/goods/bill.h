#pragma once
#include "game/core/constants/queues.h"
#include "game/rules/goods/Bill.h"

class Player;

// Takes the cost; for work that is done at once, what there is of it and gold. An ErrDefine code.
int charge(Player &, const Bill &, ProductionMode);
