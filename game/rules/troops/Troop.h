#pragma once
#include <cstdint>
#include <vector>

// The troops of a kind and level in a group, an army or a garrison.
struct Troop {
    std::int64_t troopID = 0;
    int lv = 0;
    std::int64_t count = 0, cureCount = 0; // healthy, and in an army wounded

    bool operator==(const Troop &) const = default;
};

// From the list of a message.
template <class List>
std::vector<Troop> troopsOf(const List &sent)
{
    std::vector<Troop> troops;
    for (const auto &entry : sent)
        troops.push_back({entry.troopid(), entry.lv(), entry.count()});
    return troops;
}

// The healthy ones of all kinds.
inline std::int64_t countOf(const std::vector<Troop> &troops)
{
    std::int64_t sum = 0;
    for (const Troop &troop : troops)
        sum += troop.count;
    return sum;
}
