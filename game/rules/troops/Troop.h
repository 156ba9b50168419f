#pragma once
#include "game/core/constants/StateDefine.h"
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

// Troops that share a state: at home, wounded, being healed.
struct TroopGroup {
    TroopState state = TroopState::Troop_Err;
    std::vector<Troop> troopData;

    // They can fight, eat, and count for the player's power.
    bool isReady() const { return state != TroopState::Troop_Injured && state != TroopState::Troop_Cure; }
    bool operator==(const TroopGroup &) const = default;
};

template <class List>
std::vector<TroopGroup> groupsOf(const List &sent)
{
    std::vector<TroopGroup> groups;
    for (const auto &group : sent)
        groups.push_back({TroopState(group.state()), troopsOf(group.troopdata())});
    return groups;
}

// The healthy ones of all kinds.
inline std::int64_t countOf(const std::vector<Troop> &troops)
{
    std::int64_t sum = 0;
    for (const Troop &troop : troops)
        sum += troop.count;
    return sum;
}
