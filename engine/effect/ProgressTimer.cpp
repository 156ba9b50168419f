/*
 * Draws the sprite through a clip that lets only the shown share through: nothing at 0, the plain
 * sprite at 100, one box for a bar and up to four slices for a circle.
 */
#include "engine/effect/ProgressTimer.h"
#include <numbers>

ProgressTimer::ProgressTimer(std::string_view picture, Kind kind) : Sprite(picture), kind(kind) {}

void ProgressTimer::draw(Canvas &canvas, const Look &look)
{
    const double part = percentShown / 100;
    if (part <= 0)
        return;
    if (part >= 1)
        return Sprite::draw(canvas, look);
    const auto within = [&](const std::vector<Vec2> &shape) {
        canvas.pushClip(look.at, shape);
        Sprite::draw(canvas, look);
        canvas.popClip();
    };
    if (kind == Kind::Bar) {
        // The shown part keeps the midpoint where it is.
        const Size shown{growsAcross ? width() * part : width(), growsUp ? height() * part : height()};
        // A bar 100 wide at 30 percent with its midpoint at 0.5 runs from 35 to 65.
        const double x = midpoint.x * (width() - shown.width), y = midpoint.y * (height() - shown.height);
        return within(
            {{x, y}, {x + shown.width, y}, {x + shown.width, y + shown.height}, {x, y + shown.height}});
    }
    // Slices of a quarter at most, which have no dents.
    const Vec2 middle = size().center();
    // Long enough for the straight outer edge of a quarter slice to stay beyond the picture's
    // corners.
    const double reach = width() + height();
    const auto rim = [&](double turn) {
        const double angle = (reversed ? 1 : -1) * turn * 2 * std::numbers::pi + std::numbers::pi / 2;
        return middle + Vec2{std::cos(angle), std::sin(angle)} * reach;
    };
    for (double from = 0; from < part; from += 0.25)
        within({middle, rim(from), rim(std::min(part, from + 0.25))});
}
