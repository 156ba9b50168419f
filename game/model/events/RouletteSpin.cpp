/*
 * Moves a light round a circle of cells in timed steps. advance turns elapsed seconds into steps;
 * the first phase goes on at full speed until stopOn has chosen the cell to brake from, and the
 * slow phases then take a fixed number of steps.
 */
#include "game/model/events/RouletteSpin.h"
#include "game/core/constants/rules.h"
#include <iterator>

namespace
{
struct Phase {
    double interval;
    int steps;
};
constexpr Phase actionConfig[] = {{0.02, 7}, {0.01, 6}, {0.02, 5}, {0.03, 4}, {0.09, 3}, {0.5, 2}, {0.5, 1}};
constexpr std::size_t Phases = std::size(actionConfig);
constexpr double Rest = 1;
}

RouletteSpin::RouletteSpin(int from) : lit(cellOf(from)) {}

int RouletteSpin::cellOf(int index)
{
    return index >= 1 && index <= RouletteItemCount ? index : 1;
}

void RouletteSpin::stopOn(int won)
{
    int slowSteps = 0;
    for (std::size_t slow = 1; slow < Phases; ++slow)
        slowSteps += actionConfig[slow].steps;
    // The slow phases take 21 steps. Were there 12 cells, 21 % 12 is 9, so stopping on 3 gives -6,
    // wrapped to 6.
    const int before = cellOf(won) - slowSteps % RouletteItemCount;
    brakeCell = before > 0 ? before : before + RouletteItemCount;
}

void RouletteSpin::advance(double seconds)
{
    waited += seconds;
    while (phase < Phases && waited >= actionConfig[phase].interval) {
        waited -= actionConfig[phase].interval;
        step();
    }
}

void RouletteSpin::step()
{
    lit = lit % RouletteItemCount + 1;
    if (++steps < actionConfig[phase].steps || (phase == 0 && lit != brakeCell))
        return;
    ++phase;
    steps = 0;
}

bool RouletteSpin::makesLastStep() const
{
    return phase >= Phases - 1;
}

bool RouletteSpin::isOver() const
{
    return phase == Phases && waited >= Rest;
}
