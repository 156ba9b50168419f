/*
 * Fills a layer with one colour except where its holes are. Drawing snaps the box round all holes
 * to whole pixels, keeps it inside the layer, fills the four boxes around it unclipped and then
 * the middle one with the holes cut away.
 */
#include "engine/effect/CutOut.h"
#include <algorithm>
#include <cmath>

namespace
{
// Boxes that meet within a pixel leave a seam.
Vec2 onWholePixels(Vec2 point, const Affine &toPixels)
{
    const Vec2 pixel = toPixels * point;
    return toPixels.inverse() * Vec2{std::round(pixel.x), std::round(pixel.y)};
}
}

CutOut::CutOut(Size size, Color color)
{
    setSize(size);
    setColor(color);
}

// Only the box round the holes is cut: splinters that reach across the screen would leave hairlines.
void CutOut::draw(Canvas &canvas, const Look &look)
{
    // The bounds start inside out: without holes, left stays at the full width and right at 0, so
    // the whole layer is filled in one go below.
    double left = width(), right = 0, bottom = height(), top = 0;
    for (const auto &hole : holes)
        for (const Vec2 point : hole) {
            const Vec2 corner = onWholePixels(point, look.at);
            left = std::min(left, std::max(0.0, corner.x));
            right = std::max(right, std::min(width(), corner.x));
            bottom = std::min(bottom, std::max(0.0, corner.y));
            top = std::max(top, std::min(height(), corner.y));
        }
    const auto fill = [&](const Rect &box) { canvas.box(look, nullptr, {}, box); };
    if (left >= right || bottom >= top)
        return fill({0, 0, width(), height()});

    fill({0, 0, width(), bottom});
    fill({0, top, width(), height() - top});
    fill({0, bottom, left, top - bottom});
    fill({right, bottom, width() - right, top - bottom});
    for (const auto &hole : holes)
        canvas.pushClip(look.at, hole, true);
    fill({left, bottom, right - left, top - bottom});
    for (std::size_t i = 0; i < holes.size(); ++i)
        canvas.popClip();
}
