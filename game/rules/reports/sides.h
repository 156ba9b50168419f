#pragma once
#include "game/core/constants/map.h"
#include "game/core/constants/objectCateID.h"
#include <cstdint>

// Who took part in a battle, by the id in its report.

// Smaller ids name monsters and buildings.
constexpr bool isPlayerSide(std::int64_t id)
{
    return id > 1000000;
}
// The throne or one of its barracks, which players can hold.
constexpr bool isThroneBuilding(std::int64_t id)
{
    return id >= Throne && id <= NorthBarrack;
}
// One of the camps that guard it.
constexpr bool isThroneGuardian(std::int64_t id)
{
    return id >= EastGuardian && id <= NorthGuardian;
}
constexpr bool isThroneComplex(std::int64_t id)
{
    return isThroneBuilding(id) || isThroneGuardian(id);
}
