/*
 * Picks a portrait by guessing from the first word of a name, then letting the player's id choose
 * among those that fit, so the same name and id give the same portrait.
 */
#include "game/samples/portraits.h"
#include <algorithm>

namespace
{
bool isWoman(std::string_view name)
{
    constexpr std::string_view others[] = {
        "Birgit", "Celine",   "Esther", "Hanan",  "Ingrid", "Isolde", "Jorunn", "Maeve", "Noor",
        "Odette", "Rosalind", "Sigrid", "Theres", "Yasmin", "Yvette", "زينب",   "ليلى",  "سلمى",
        "هند",    "ريم",      "木兰",   "花木兰", "红玉",   "小乔",   "昭君",   "采薇"};
    // Without a space find gives npos, and substr then keeps the whole name.
    const std::string_view first = name.substr(0, name.find(' '));
    return first.ends_with("a") || first.ends_with("wen") || std::ranges::count(others, first) > 0;
}
}

std::span<const int> portraitsFor(std::string_view name)
{
    // Static, because the returned span points into these arrays.
    static constexpr int ladies[] = {3, 6, 7}, men[] = {1, 2, 4, 5, 8, 9, 10};
    return isWoman(name) ? std::span<const int>(ladies) : men;
}

int portraitFor(std::string_view name, std::int64_t playerID)
{
    const std::span<const int> fitting = portraitsFor(name);
    // Id 8 takes 8 % 3 = 2, portrait 7, among the ladies, and 8 % 7 = 1, portrait 2, among the
    // men.
    return fitting[std::size_t(playerID) % fitting.size()];
}
