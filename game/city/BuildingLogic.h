#pragma once
#include <cstdint>

// What may be built and stored in the city.
struct BuildingLogic {
    // True when the city has no room for more of a resource; the player is told so, unless asked quietly.
    static bool CheckResourceCapacity(std::int64_t /*resource*/, bool /*quiet*/ = false) { return false; }
};
