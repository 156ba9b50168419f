#pragma once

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
