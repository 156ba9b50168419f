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

// The blueprints without which the great buildings can't grow.
inline constexpr int designDrawingID[] = {102017, 102018, 102019};

// What keeps a second builder for a week, and its place in the general shop.
inline constexpr int SecondBuilder = 42013, SHOP_BUILD = 120066;
