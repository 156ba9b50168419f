#pragma once
#include "game/core/constants/queues.h"
#include "game/core/tables/TableCell.h"

class Player;

// What work costs that takes time, or gold in its place.
struct Bill {
    PairList cost;
    std::int64_t seconds = 0;
    PairList listPrice = cost; // before discounts: gold stands in for what is missing of this
};
// How long work takes by a player's bonus for its speed: with 0.25 of it, a quarter more is done in a time.
std::int64_t secondsOf(const Player &, double work, int speed);
// Takes the cost; for work that is done at once, what there is of it and gold. An ErrDefine code.
int charge(Player &, const Bill &, ProductionMode);
