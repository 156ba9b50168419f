#pragma once
#include "game/core/MapPoint.h"
#include <cstdint>

// A number that belongs to the tile: nature looks the same whenever the player comes by.
constexpr std::uint32_t placeDice(MapPoint tile)
{
    std::uint32_t dice = std::uint32_t(tile.x) * 374761393u + std::uint32_t(tile.y) * 668265263u;
    dice = (dice ^ (dice >> 13)) * 1274126177u;
    return dice ^ (dice >> 16);
}
