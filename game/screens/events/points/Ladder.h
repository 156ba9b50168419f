#pragma once
#include "engine/widget/ProgressBar.h"
#include <string>
#include <vector>

// A bar with a mark at each threshold.
class Ladder : public ProgressBar
{
public:
    enum Steps {
        ToScale, // where their points lie, from left to right in every language; the numbers stand
                 // under and over it by turns
        Even     // as far from each other as there is room, from where the language begins
    };
    // Across the middle of its place. The unit stands before each number.
    Ladder(const Node &place, std::vector<std::int64_t> thresholds, Steps, std::string unit = "");

    void setPoints(std::int64_t);
    // How far from the left end so many points lie.
    double placeOf(std::int64_t points) const;

private:
    double partOf(std::int64_t points) const; // of the whole way
    void addNumber(std::int64_t points, bool above);

    const std::vector<std::int64_t> thresholds;
    const Steps steps;
    const std::string unit;
};
