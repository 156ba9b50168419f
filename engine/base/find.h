#pragma once
#include <algorithm>
#include <iterator>

// Look things up without a word about iterators. The pointers are nullptr when nothing is there, and const
// when what they look in is.

// What a map holds under a key:  BuildingItem *farm = findIn(buildings, id);
template <class Map, class Key = typename Map::key_type>
auto findIn(Map &map, const Key &key) -> decltype(&map.find(key)->second)
{
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

// What a map holds under a key, and 0 or what is empty where it holds nothing. Good as long as the map is:
//     int level = valueIn(levels, id);
template <class Map, class Key = typename Map::key_type>
const typename Map::mapped_type &valueIn(const Map &map, const Key &key)
{
    static const typename Map::mapped_type none{};
    const auto *found = findIn(map, key);
    return found ? *found : none;
}

// The first of a list whose member has this value:  Army *army = findBy(armies, armyID, &Army::id);
template <class List, class Value, class Member>
constexpr auto findBy(List &list, const Value &value, Member member) -> decltype(&*std::begin(list))
{
    const auto found = std::ranges::find(list, value, member);
    return found == std::end(list) ? nullptr : &*found;
}
