#pragma once
#include "engine/widget/ProgressBar.h"

// A bar with a mark at each threshold. It runs from left to right in every language.
class Ladder : public ProgressBar
{
public:
    // Across the middle of its place. Staggered, the numbers stand under and over it by turns.
    Ladder(const Node &place, std::vector<std::int64_t> thresholds, bool staggered);

    void setPoints(std::int64_t);
    // How far from the left end so many points lie.
    double placeOf(std::int64_t points) const;

private:
    void addNumber(std::int64_t points, bool above);

    const std::int64_t last;
};
