#pragma once
#include "engine/base/Geometry.h"
#include "engine/draw/Texture.h"
#include <memory>
#include <optional>
#include <string>

// The borders of a picture that keep their size when it is stretched.
struct Insets {
    double left = 0, top = 0, right = 0, bottom = 0;
    bool empty() const { return left == 0 && top == 0 && right == 0 && bottom == 0; }
};

// A named part of a texture. Whoever shows it holds it, so it never vanishes from a screen.
struct Picture {
    std::string name;
    Ref<Texture> texture;
    Rect part;        // of the texture, in pixels from its upper left corner
    Size size;        // in points
    Rect inner;       // where the part lies in it, as its transparent margin was cut off
    double scale = 1; // pixels a point
    Insets slice;
    std::optional<Vec2> pivot; // the joint that it turns about, in points from the lower left corner
};
using PicturePtr = std::shared_ptr<const Picture>;
