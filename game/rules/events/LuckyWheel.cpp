/*
 * Reads the wheel's prizes from their table and hands out that one shared list, in the order of
 * its rows.
 */
#include "game/rules/events/LuckyWheel.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"

namespace
{
const Lookup<std::vector<LuckyPrize>> prizes([] { return readTable<LuckyPrize>("L_Roulette"); });
}

void LuckyPrize::read(TableReader &cell)
{
    cell("BaseReward", BaseReward)("Rate", Rate)("Rank", Rank);
}

const std::vector<LuckyPrize> &luckyWheel()
{
    return *prizes;
}
