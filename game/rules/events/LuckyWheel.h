#pragma once
#include "game/core/tables/TableCell.h"
#include <vector>

class TableReader;

// A prize of the goblin's lucky wheel.
struct LuckyPrize {
    IdValue BaseReward;
    int Rate = 0; // of a hundred spins
    int Rank = 0; // how loud it is cheered

    void read(TableReader &);
};
// In their order on the wheel.
const std::vector<LuckyPrize> &luckyWheel();

// Of a hundred spins for gold, how many bring the prize once, twice, three and four times.
inline constexpr int LuckyCards[] = {70, 20, 7, 3};
