#pragma once
#include <cstdint>

// The sum of counts that came from outside; it stops at the limits of its type.
inline std::int64_t addCounts(std::int64_t one, std::int64_t other)
{
    std::int64_t sum = 0;
    return !__builtin_add_overflow(one, other, &sum) ? sum : other > 0 ? INT64_MAX : INT64_MIN;
}
