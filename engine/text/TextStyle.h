#pragma once
#include "engine/base/Geometry.h"
#include <string_view>

// How a text looks. All measures are in points.
struct TextStyle {
    double size = 22;
    bool bold = true;
    Color color;
    Color shade; // what the colour is multiplied with at the foot of the letters; white for an even colour
    Color outline{11, 22, 34, 255};
    double outlineWidth = 0;
    Color shadow{0, 0, 0, 0};
    Vec2 shadowOffset{0, -2};
    double letterSpacing = 0; // joined letters stay joined
    double lineHeight = 0;    // from one baseline to the next; 0 for what suits the size

    // One of the game's styles, such as "title"; an unknown name gives "label" and is logged.
    static const TextStyle &named(std::string_view);
    TextStyle scaled(double factor) const;

    bool operator==(const TextStyle &) const = default;
};
