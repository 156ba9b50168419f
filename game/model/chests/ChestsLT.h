#pragma once
#include <optional>

// What the ranks of chests are like.
struct ChestsLT {
    struct Levels {
        int min = 0, max = 0;
    };
    // The monsters that leave chests of this rank; none does yet.
    static std::optional<Levels> GetPVELV(int /*rank*/) { return std::nullopt; }
};
