/*
 * Lists the kingdom's flags from their table, in table order, and works out the share of the dead
 * that holders of a throne building get back. The share uses the configuration that WorldMapLT
 * holds.
 */
#include "game/rules/throne/ThroneLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/map/WorldMapLT.h"
#include <algorithm>
#include <cmath>

namespace
{
struct FlagRow {
    int Index = 0;
    void read(TableReader &cell) { cell("Index", Index).once(); }
};

struct Flags {
    std::vector<int> ids;

    Flags()
    {
        for (const FlagRow &row : readTable<FlagRow>("L_ThroneFlag"))
            ids.push_back(row.Index);
    }
};
const Lookup<Flags> kingdomFlags;
}

const std::vector<int> &ThroneLT::flags()
{
    return kingdomFlags->ids;
}

double ThroneLT::getThroneResurreRate(std::int64_t secondsHeld)
{
    const ThroneWarConfig &rule = WorldMapLT::getThronefiginfo();
    // Whole intervals count, and the interval is at least 1 to avoid dividing by zero. At an
    // interval of 60, 150 seconds make 2 steps; starting from 0.1 and adding 0.05 a step gives
    // 0.2, so 20 percent, unless the maximum is lower.
    const double steps = std::floor(double(secondsHeld) / std::max(1.0, rule.AddResurrectionRateInterval));
    return 100 *
           std::min(rule.MaxResurrectionRate, rule.InitResurrectionRate + steps * rule.AddResurrectionRate);
}
