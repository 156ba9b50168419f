#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

// A number with a fraction as a whole one. A message may hold any number, and what happens to one that is too
// large isn't defined: it becomes the largest there is.
inline std::int64_t whole(double number)
{
    constexpr double Largest = 9.2e18;
    return std::isnan(number) ? 0 : std::int64_t(std::clamp(number, -Largest, Largest));
}
