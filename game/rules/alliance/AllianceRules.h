#pragma once
#include <cstdint>

// Prices in the alliance that no table names.
struct AllianceRules {
    // What the next slot of a rally costs that has so many.
    static std::int64_t GetOpenHelpSlotItemCount(int curCount);
    // Gold that ends the donations' cooldown.
    static std::int64_t GetRemoveCDPrice(std::int64_t seconds) { return (seconds + 59) / 60 * 7; }
};
