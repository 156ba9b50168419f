#pragma once
#include "game/core/constants/troops.h"
#include <cstdint>
#include <map>
#include <vector>

// Some of the troops that stand on the drill ground.
struct ParadeSquad {
    TroopType type = TroopType::Infantry;
    int figures = 0;         // up to 4; of engines there is one
    std::int64_t troops = 0; // for which they stand
    bool operator==(const ParadeSquad &) const = default;
};
inline constexpr std::size_t ParadePlaces = 16;

// Four full squads of a type are three marches; the last one counts all who don't fit. Without any troops,
// each type has four empty ones.
std::vector<ParadeSquad> paradeSquads(const std::map<TroopType, std::int64_t> &idle, std::int64_t marchSize);
// Those of the player's city.
std::vector<ParadeSquad> paradeSquads();
