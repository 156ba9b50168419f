/*
 * Does the arithmetic of points, affine maps and colours. It keeps no state.
 */
#include "engine/base/Geometry.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>

double Vec2::length() const
{
    return std::hypot(x, y);
}

Affine Affine::inverse() const
{
    const double area = a * d - b * c;
    // A map that flattens everything can't be undone: all points then go to the origin, and
    // nothing is divided by zero.
    if (area == 0)
        return {0, 0, 0, 0, 0, 0};
    return {d / area, -b / area, -c / area, a / area, (c * y - d * x) / area, (b * x - a * y) / area};
}

Affine Affine::turned(double degrees, Vec2 stretch)
{
    if (degrees == 0) // as nearly everything stands
        return {stretch.x, 0, 0, stretch.y, 0, 0};
    const double angle = degrees * std::numbers::pi / 180, c = std::cos(angle), s = std::sin(angle);
    // By 90 degrees (1, 0) goes to (0, -1), which is clockwise because y grows upwards.
    return {c * stretch.x, -s * stretch.x, s * stretch.y, c * stretch.y, 0, 0};
}

Rect Affine::bounds(const Rect &r) const
{
    // After a turn any corner may be the lowest, so all four are compared.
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
    // Three numbers are enough: the alpha then stays 255.
    if (std::sscanf(text, "#%2x%2x%2x%2x", &r, &g, &b, &a) < 3)
        return White;
    return {std::uint8_t(r), std::uint8_t(g), std::uint8_t(b), std::uint8_t(a)};
}

Color mix(Color from, Color to, double part)
{
    const auto channel = [part](int low, int high) { // the part of a springing action goes beyond both
        // From 0 to 255 with a part of 1.1 gives 281, held at 255; the 0.5 rounds.
        return std::uint8_t(std::clamp(std::lerp(low, high, part) + 0.5, 0.0, 255.0));
    };
    return {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b), channel(from.a, to.a)};
}
