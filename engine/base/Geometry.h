#pragma once
#include <cstdint>

// Coordinates grow to the right and upwards. The world is large, so they are doubles.
struct Vec2 {
    double x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(double k) const { return {x * k, y * k}; }
    Vec2 &operator+=(Vec2 o) { return *this = *this + o; }
    bool operator==(const Vec2 &) const = default;
    double length() const;
};

struct Size {
    double width = 0, height = 0;

    Vec2 center() const { return {width / 2, height / 2}; }
    bool operator==(const Size &) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x <= x + width && p.y <= y + height; }
    bool meets(const Rect &o) const
    {
        return x < o.x + o.width && o.x < x + width && y < o.y + o.height && o.y < y + height;
    }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    Size size() const { return {width, height}; }
    bool operator==(const Rect &) const = default;
};

// A place, turn and stretch: maps a point of one space to another.
struct Affine {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // First the right one, then the left one.
    Affine operator*(const Affine &o) const
    {
        return {a * o.a + c * o.b, b * o.a + d * o.b,     a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.x + c * o.y + x, b * o.x + d * o.y + y};
    }
    Affine inverse() const;
    Rect bounds(const Rect &) const;

    static Affine moved(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }
    // Clockwise, about the origin.
    static Affine turned(double degrees, Vec2 stretch = {1, 1});
};

struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    // "#rrggbb" or "#rrggbbaa"; white when it is neither.
    static Color parse(const char *text);
    Color operator*(Color o) const
    {
        const auto times = [](int a, int b) { return std::uint8_t((a * b + 127) / 255); };
        return {times(r, o.r), times(g, o.g), times(b, o.b), times(a, o.a)};
    }
    Color withAlpha(std::uint8_t alpha) const { return {r, g, b, alpha}; }
    // As bright, without its colour.
    Color grey() const
    {
        const auto shade = std::uint8_t((r * 77 + g * 151 + b * 28) >> 8);
        return {shade, shade, shade, a};
    }
    bool operator==(const Color &) const = default;
};

// From the one (0) to the other (1).
Color mix(Color, Color, double part);

inline constexpr Color White{};
inline constexpr Color Black{0, 0, 0, 255};
