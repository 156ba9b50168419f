#pragma once
#include <cstdint>
#include <vector>

// So many of a kind of troops, or of a resource that an army carries.
struct KindCount {
    std::int64_t key = 0, value = 0;
    bool operator==(const KindCount &) const = default;
};
using TroopList = std::vector<KindCount>;

// 0 for a kind that the list doesn't name.
inline std::int64_t countOf(const TroopList &list, std::int64_t kind)
{
    for (const KindCount &entry : list)
        if (entry.key == kind)
            return entry.value;
    return 0;
}
