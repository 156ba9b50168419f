#pragma once
#include "engine/tree/Node.h"
#include <vector>

// A node drawn into memory on black, to look at single points of it: y grows upwards, a point a pixel.
class Drawn
{
public:
    Drawn(const Ref<Node> &, int width, int height);

    Color at(int x, int y) const { return pixels[std::size_t((height - 1 - y) * width + x)]; }

    bool operator==(const Drawn &) const = default;

private:
    int width, height;
    std::vector<Color> pixels;
};

inline void PrintTo(Color c, std::ostream *out)
{
    *out << '(' << int(c.r) << ' ' << int(c.g) << ' ' << int(c.b) << ')';
}
