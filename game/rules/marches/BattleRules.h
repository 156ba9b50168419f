#pragma once
#include "game/core/MapPoint.h"
#include <cstdint>

// What holds for everybody's marches.
struct BattleRules {
    // In tiles, rounded up.
    static std::int64_t GetDistance(MapPoint, MapPoint);
};
