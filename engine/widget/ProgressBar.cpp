/*
 * Keeps how full a bar is and draws that part of its fill picture. setPercent() changes the value
 * at once or over time, fillBox() turns it into a rectangle, and head() and draw() work from that.
 * draw() stretches the picture when its borders fit, and otherwise clips it.
 */
#include "engine/widget/ProgressBar.h"
#include "engine/draw/Pictures.h"
#include "engine/tree/Action.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr int RunTag = 0x626172;
}

ProgressBar::ProgressBar(std::string_view fill, std::string_view back) : Panel(back)
{
    setAnchor(0.5, 0.5);
    setFill(fill);
}

void ProgressBar::setFill(std::string_view picture)
{
    fill = picture.empty() ? nullptr : pictures().get(picture);
}

void ProgressBar::setPercent(double now)
{
    // A run still going would overwrite the new value.
    stopActions(RunTag);
    filled = std::isfinite(now) ? std::clamp(now, 0.0, 100.0) : 0;
}

void ProgressBar::setPercent(double target, double seconds)
{
    stopActions(RunTag);
    // Starts from the value shown now, so a run broken off half-way goes on without a jump.
    run(ease(Ease::SineOut, during(seconds, [this, from = filled, to = std::clamp(target, 0.0, 100.0)](
                                                double part) { filled = from + (to - from) * part; })),
        RunTag);
}

Rect ProgressBar::fillBox() const
{
    const double part = filled / 100;
    const Rect room{padding, padding, std::max(0.0, width() - 2 * padding),
                    std::max(0.0, height() - 2 * padding)};
    if (vertical)
        return {room.x, room.y + room.height * midpoint * (1 - part), room.width, room.height * part};
    const double from = isMirrored() ? 1 - midpoint : midpoint;
    // A room 100 wide at 2, 40 percent full with midpoint 0.5, gives 2 + 100 * 0.5 * 0.6 = 32: 30
    // points stay free on each side.
    return {room.x + room.width * from * (1 - part), room.y, room.width * part, room.height};
}

Vec2 ProgressBar::head() const
{
    const Rect box = fillBox();
    // With a midpoint of 1 the far end stands still and the other edge is the one that moves.
    const bool atEnd = midpoint < 1;
    if (vertical)
        return {box.center().x, atEnd ? box.y + box.height : box.y};
    return {atEnd != isMirrored() ? box.x + box.width : box.x, box.center().y};
}

void ProgressBar::draw(Canvas &canvas, const Look &look)
{
    Panel::draw(canvas, look);
    // Whole points, so that the picture's parts meet without a seam.
    Rect box = fillBox();
    const double left = std::round(box.x), foot = std::round(box.y);
    box = {left, foot, std::round(box.x + box.width) - left, std::round(box.y + box.height) - foot};
    if (!fill || box.width <= 0 || box.height <= 0)
        return;
    const Insets &border = fill->slice;
    const Size least{border.left + border.right, border.top + border.bottom};
    if (!border.empty() && box.width >= least.width && box.height >= least.height)
        return drawPicture(canvas, felt(look), *fill, box);

    // A picture without borders is uncovered bit by bit, and so are the ends of a bar that has no room for
    // them.
    Rect whole{padding, padding, width() - 2 * padding, height() - 2 * padding};
    // The picture keeps at least the width of its borders, if the room has it. With borders of 10
    // and 10 and a fill 6 wide, 20 points are laid against the end away from the head, and the
    // clip shows 6 of them.
    if (!border.empty() && !vertical) {
        whole.width = std::min(std::max(least.width, box.width), whole.width);
        if (head().x < box.center().x)
            whole.x = box.x + box.width - whole.width;
        else
            whole.x = box.x;
    }
    const Vec2 low{box.x, box.y}, high{box.x + box.width, box.y + box.height};
    canvas.pushClip(look.at, {low, {high.x, low.y}, high, {low.x, high.y}});
    drawPicture(canvas, felt(look), *fill, whole);
    canvas.popClip();
}
