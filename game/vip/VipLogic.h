#pragma once
#include <cstdint>

// What the player's VIP level allows.
struct VipLogic {
    // Buildings that need no more than these seconds are finished for nothing.
    static std::int64_t GetBuildingSpeedUpTime();
};
