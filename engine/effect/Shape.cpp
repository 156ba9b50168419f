/*
 * Builds boxes, polygons and borders out of convex pieces, which are kept and drawn in the order
 * they were added, so a border lies over its fill. polygon() first brings its points into
 * counter-clockwise order, because the border works out from that order which side is outside.
 */
#include "engine/effect/Shape.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{

// Positive when the points run counter-clockwise with y upwards, negative the other way round; the
// square (0,0), (1,0), (1,1), (0,1) gives 1.
double area(const std::vector<Vec2> &points)
{
    double sum = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vec2 p = points[i], q = points[(i + 1) % points.size()];
        sum += p.x * q.y - q.x * p.y;
    }
    return sum / 2;
}
}

std::vector<Vec2> Shape::roundBox(const Rect &rect, double radius)
{
    constexpr int steps = 20; // a corner
    const double r = std::clamp(radius, 0.0, std::min(rect.width, rect.height) / 2);
    // Without a radius the arcs would put 21 equal points on each corner.
    if (r == 0)
        return {{rect.x, rect.y},
                {rect.x + rect.width, rect.y},
                {rect.x + rect.width, rect.y + rect.height},
                {rect.x, rect.y + rect.height}};
    std::vector<Vec2> points;
    const Vec2 centres[] = {{rect.x + rect.width - r, rect.y + rect.height - r},
                            {rect.x + r, rect.y + rect.height - r},
                            {rect.x + r, rect.y + r},
                            {rect.x + rect.width - r, rect.y + r}};
    for (int corner = 0; corner < 4; ++corner)
        for (int i = 0; i <= steps; ++i) {
            // The arcs go round counter-clockwise from the right side; the straight edges come
            // from joining the end of one to the start of the next.
            const double angle = (corner + double(i) / steps) * std::numbers::pi / 2;
            points.push_back(centres[corner] + Vec2{std::cos(angle), std::sin(angle)} * r);
        }
    return points;
}

void Shape::add(const std::vector<Vec2> &convex, Color color)
{
    std::vector<Canvas::Corner> piece;
    for (const Vec2 point : convex)
        piece.push_back({point, {}, color});
    pieces.push_back(std::move(piece));
}

void Shape::polygon(std::vector<Vec2> points, Color fill, Stroke border)
{
    if (area(points) < 0)
        std::ranges::reverse(points);
    if (fill.a)
        add(points, fill);
    outline(points, border);
}

// A closed band whose pieces meet at the corners, so that it may be half transparent.
void Shape::outline(const std::vector<Vec2> &points, const Stroke &border)
{
    if (border.width <= 0 || !border.color.a)
        return;
    std::vector<Vec2> corners;
    // Equal neighbours, as a round box has them when its radius is half a side, would make a side
    // of length 0 to divide by.
    for (const Vec2 point : points)
        if (corners.empty() || (point - corners.back()).length() > 1e-6)
            corners.push_back(point);
    if (corners.size() > 1 && (corners.front() - corners.back()).length() <= 1e-6)
        corners.pop_back();
    const std::size_t count = corners.size();
    const auto outwards = [&](std::size_t from) {
        const Vec2 side = corners[(from + 1) % count] - corners[from % count];
        return Vec2{side.y, -side.x} * (1 / side.length());
    };
    std::vector<Vec2> reach;
    for (std::size_t i = 0; i < count; ++i) {
        // Dividing by the squared length moves both neighbouring sides by half the width: at a
        // square corner the sum is (1, -1), its squared length 2, and a width of 4 reaches (2,
        // -2).
        const Vec2 sum = outwards(i + count - 1) + outwards(i);
        const double length = sum.length();
        // A very sharp corner is cut short.
        reach.push_back(sum * (border.width / std::max(length * length, 0.25)));
    }
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t next = (i + 1) % count;
        add({corners[i] - reach[i], corners[i] + reach[i], corners[next] + reach[next],
             corners[next] - reach[next]},
            border.color);
    }
}

void Shape::box(const Rect &rect, double radius, Color fill, Stroke border)
{
    polygon(roundBox(rect, radius), fill, border);
}

void Shape::draw(Canvas &canvas, const Look &look)
{
    for (const auto &piece : pieces)
        canvas.shape(look, piece);
}
