#pragma once
#include <algorithm>
#include <iterator>
#include <type_traits>

// Look things up without a word about iterators. The pointers are nullptr when nothing is there, and const
// when what they look in is.

// What a map holds under a key:  BuildingItem *farm = findIn(buildings, id);
template <class Map, class Key = typename Map::key_type>
auto findIn(Map &map, const Key &key) -> decltype(&map.find(key)->second)
{
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// A copy of it, and 0 or what is empty without it.
template <class Map, class Key = typename Map::key_type>
auto valueIn(const Map &map, const Key &key)
{
    const auto *found = findIn(map, key);
    return found ? *found : std::remove_cvref_t<decltype(*found)>();
}

// The first of a list whose member has this value:  Army *army = findBy(armies, armyID, &Army::id);
template <class List, class Value, class Member>
auto findBy(List &list, const Value &value, Member member) -> decltype(&*std::begin(list))
{
    const auto found = std::ranges::find(list, value, member);
    return found == std::end(list) ? nullptr : &*found;
}
