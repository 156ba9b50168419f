#pragma once
#include <cstdint>

struct SpecialIDSegmentLT {
    // Items that no shop sells.
    static bool CheckObjectIDInObjectNotForSale(std::int64_t ObjectID);

    // Came with the game's design; nothing depends on it today.
    // Technologies whose levels unlock something instead of adding a bonus.
    static bool CheckObjectIDInUnlockTechID(std::int64_t technologyID);
};
