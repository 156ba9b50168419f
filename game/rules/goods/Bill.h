#pragma once
#include "game/core/tables/TableCell.h"

class Realm;

// What work costs that takes time, or gold in its place.
struct Bill {
    PairList cost;
    std::int64_t seconds = 0;
    PairList listPrice = cost; // before discounts: gold stands in for what is missing of this

    // That has it done at once, what is missing included.
    std::int64_t goldAtOnce(const Realm &) const;
};

// How long work takes by a player's bonus for its speed: with 0.25 of it, a quarter more is done in a time.
std::int64_t secondsOf(const Realm &, double work, int speed);
