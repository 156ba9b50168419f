#pragma once
#include "game/core/constants/objectCateID.h"
#include <cstdint>

// The colours that tell how good an item is, from white to black.
enum class Colors {
    WHITE = 210,
    GREEN = 211,
    BLUE = 212,
    PURPLE = 213,
    ORANGE = 214,
    RED = 215,
    YELLOW = 216,
    BLACK = 217,
};

// What the city's storehouses hold.
constexpr bool isResource(std::int64_t id)
{
    return id == SILVER || (id >= FOOD && id <= ORE);
}
// That and gold.
inline constexpr int ResTypeID[] = {SILVER, GOLD, FOOD, WOOD, STONE, ORE};

// The items that the code names, with their places in the general shop if pages buy them by those. Horn,
// medal and lantern stand in objectCateID.h, the tables' names in assets/tables/core/names.py.

// What the great buildings need to grow: blueprints, and a seal that invited friends bring.
inline constexpr int designDrawingID[] = {102017, 102018, 102019}, FriendshipSeal = 102016;
inline constexpr int SecondBuilder = 42013, SHOP_BUILD = 120066;      // for a day
inline constexpr int DemolitionCharge = 102021, SHOP_CHARGE = 120033; // tears a building down at once

// They move the city anywhere or to a chosen place, and call a march back.
inline constexpr int RANDOM_PORTIAL = 102003, SENIOR_PORTIAL = 102004, SHOP_SENIOR_PORTIAL = 120015;
inline constexpr int TOWN_PORTIAL = 102025;
inline constexpr int LightBoots = 47400;    // makes a march a quarter faster
inline constexpr int HelpSlotItem = 102020; // opens a rally's slots

inline constexpr int PLAYER_CHANGE_NAME = 102005, CITY_CHANGE_NAME = 102007, ALLIANCE_CHANGE_NAME = 102010;

struct HeroItems {
    static constexpr int REGRET_PORTIAL = 102000, SHOP_REGRET_PORTIAL = 120011; // gives the skill points back
    static constexpr int RELIVE = 102015, SHOP_RELIVE = 120027;
};
inline constexpr int Tongs[] = {102011, 102012, 102013}, SHOP_TONGS[] = {120024, 120025, 120026}; // for gems

// More of a resource for a day.
inline constexpr int MoreFood = 42007, MoreStone = 42008, MoreWood = 42009, MoreOre = 42010,
                     MoreSilver = 42011;

inline constexpr int SpeedUpMinute = 46000, SpeedUp15Minutes = 46005, SpeedUpHour = 46200,
                     SpeedUp8Hours = 46401;
inline constexpr int GemBox = 96500;
inline constexpr int GIGOT = 74001; // what the festival's monsters leave
