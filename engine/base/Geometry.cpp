#include "engine/base/Geometry.h"
#include <cstdio>

double Vec2::length() const
{
    return std::hypot(x, y);
}

Affine Affine::inverse() const
{
    const double area = a * d - b * c;
    if (area == 0)
        return {0, 0, 0, 0, 0, 0};
    return {d / area, -b / area, -c / area, a / area, (c * y - d * x) / area, (b * x - a * y) / area};
}

Rect Affine::bounds(const Rect &r) const
{
    const Vec2 corners[] = {*this * Vec2{r.x, r.y}, *this * Vec2{r.x + r.width, r.y},
                            *this * Vec2{r.x, r.y + r.height}, *this * Vec2{r.x + r.width, r.y + r.height}};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 p : corners) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Color Color::parse(const char *text)
{
    unsigned r, g, b, a = 255;
    if (std::sscanf(text, "#%2x%2x%2x%2x", &r, &g, &b, &a) < 3)
        return White;
    return {std::uint8_t(r), std::uint8_t(g), std::uint8_t(b), std::uint8_t(a)};
}
