#pragma once
#include "engine/base/Geometry.h"
#include "game/core/constants/map.h"
#include <compare>
#include <cstddef>
#include <functional>

// A tile of the kingdom. (0, 0) is the top corner; x grows to the lower left, y to the lower right.
struct MapPoint {
    int x = 0, y = 0;

    MapPoint() = default;
    constexpr MapPoint(int x, int y) : x(x), y(y) {}
    explicit MapPoint(Vec2 tile) : x(int(tile.x)), y(int(tile.y)) {}
    // From a message.
    template <class Message>
    requires requires(const Message &m) { m.x() + m.y(); }
    explicit MapPoint(const Message &message) : MapPoint(message.x(), message.y()) {}

    auto operator<=>(const MapPoint &) const = default;
    MapPoint operator+(MapPoint o) const { return {x + o.x, y + o.y}; }
    MapPoint operator-(MapPoint o) const { return {x - o.x, y - o.y}; }
    operator Vec2() const { return {double(x), double(y)}; }

    bool isOnMap() const { return x >= MapMinX && y >= MapMinY && x < MapMaxX && y < MapMaxY; }
    // The throne and what belongs to it.
    bool isInThroneZone() const
    {
        return x >= ThroneMin && y >= ThroneMin && x <= ThroneMax && y <= ThroneMax;
    }
};

// The four tiles of a city in their order, from the one that bears it.
inline constexpr MapPoint CityTiles[] = {{0, 0}, {0, -1}, {-1, -1}, {-1, 0}};

template <>
struct std::hash<MapPoint> {
    std::size_t operator()(MapPoint p) const { return std::size_t(p.x) * 1021 + std::size_t(p.y); }
};
