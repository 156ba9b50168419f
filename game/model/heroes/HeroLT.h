#pragma once
#include <cstdint>

// What the kinds of heroes are like.
struct HeroLT {
    // A HeroQuality.
    static int GetHeroQuality(std::int64_t /*hero*/) { return 1; }
    // Of the hero whose fragment it is.
    static int GetDebrisQuality(std::int64_t /*fragment*/) { return 1; }
};
