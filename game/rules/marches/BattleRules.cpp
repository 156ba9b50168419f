#include "game/rules/marches/BattleRules.h"
#include <cmath>

std::int64_t BattleRules::GetDistance(MapPoint from, MapPoint to)
{
    const double x = double(to.x) - from.x, y = double(to.y) - from.y;
    return std::int64_t(std::ceil(std::sqrt(x * x + y * y)));
}
