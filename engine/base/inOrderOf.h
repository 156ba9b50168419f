#pragma once
#include <algorithm>
#include <functional>
#include <iterator>

// A list that has come anew, in the order in which the player saw it. What is new joins at the end:
//     troops = inOrderOf(troops, troopsAtHome(), &Troop::id);
template <class List, class Member>
List inOrderOf(const List &seen, List now, Member member)
{
    std::ranges::stable_sort(now, {}, [&](const auto &each) {
        return std::ranges::find(seen, std::invoke(member, each), member) - std::begin(seen);
    });
    return now;
}
