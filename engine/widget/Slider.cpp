/*
 * Draws a bar, its fill and a knob, and turns the finger's place into a whole percentage. touch()
 * notes at the start whether the finger is on the knob, claims() sets the pressed state once it
 * has gone far enough along the bar, and touch() then slides the value while pressed or at the end
 * of a tap. knobPlace() and percentAt() are each other's inverse and have to change together,
 * mirroring included.
 */
#include "engine/widget/Slider.h"
#include "engine/draw/Pictures.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr double FillPadding = 2;
constexpr double KnobSlack = 3; // it moves sooner than a list does
constexpr double PressedKnob = 1.15;
}

Slider::Slider(std::string_view back, std::string_view fill, std::string_view knob)
{
    setAnchor(0.5, 0.5);
    setTouchEnabled(true);
    setTapSound("-");
    setPictures(back, fill, knob);
}

void Slider::setPictures(std::string_view barName, std::string_view fillName, std::string_view knobName)
{
    bar = pictures().get(barName);
    fill = pictures().get(fillName);
    knob = pictures().get(knobName);
    if (size() == Size{})
        setSize(4 * knob->size.width, knob->size.height);
}

void Slider::setPercent(int now)
{
    value = std::clamp(now, 0, 100);
}

void Slider::slideTo(int percent)
{
    if (percent == value)
        return;
    setPercent(percent);
    if (const auto callback = changed)
        callback(value);
}

// Half a knob stays free at both ends, so it doesn't stick out: on a bar 200 wide with a knob of
// 40, 25 percent stands at 20 + 160 * 0.25 = 60, or at 140 when mirrored.
double Slider::knobPlace() const
{
    const double edge = std::min(knob->size.width, width()) / 2, part = value / 100.0;
    return edge + (width() - 2 * edge) * (isMirrored() ? 1 - part : part);
}

int Slider::percentAt(double x) const
{
    const double edge = std::min(knob->size.width, width()) / 2, way = width() - 2 * edge;
    const double part = way > 0 ? std::clamp((x - edge) / way, 0.0, 1.0) : 0;
    return int(std::lround(100 * (isMirrored() ? 1 - part : part)));
}

bool Slider::claims(TouchPhase phase, const Touch &touch)
{
    if (phase != TouchPhase::Moved || !isEnabled())
        return false;
    const Vec2 way = touch.point - touch.start;
    // Once pressed it stays so while the finger moves, even if that leaves the bar's line.
    if (std::abs(way.x) >= (grip ? KnobSlack : Touch::Slack) && std::abs(way.x) >= std::abs(way.y))
        setPressed(true);
    return isPressed();
}

bool Slider::touch(TouchPhase phase, const Touch &touch)
{
    if (!isEnabled() || !Node::touch(phase, touch))
        return !isEnabled();
    const Vec2 point = ownPoint(touch.point);
    if (phase == TouchPhase::Began) {
        // A finger on the knob takes hold of it, wherever on it; one beside it calls it there.
        const double way = knobPlace() - point.x;
        // With the knob at 60 and the finger at 70 the grip is -10, so the knob stays 10 behind
        // the finger and doesn't jump to it.
        grip = std::abs(way) <= knob->size.width / 2 ? std::optional(way) : std::nullopt;
        return true;
    }
    // Read before setPressed(false) below, since the release is also reported for a drag that
    // finished without TouchPhase::Ended.
    const bool dragged = isPressed();
    if (!dragged && phase == TouchPhase::Ended && !maySendTap(touch))
        return true;
    if (dragged || phase == TouchPhase::Ended)
        slideTo(percentAt(point.x + grip.value_or(0)));
    if (phase == TouchPhase::Moved)
        return true;
    setPressed(false);
    // A list that took the finger away left the knob alone.
    if (const auto callback = released; callback && (dragged || phase == TouchPhase::Ended))
        callback(value);
    return true;
}

void Slider::draw(Canvas &canvas, const Look &look)
{
    Panel::draw(canvas, look);
    Look shown = felt(look);
    shown.at = look.at; // only the knob grows
    const double high = std::min(bar->size.height, height()), low = (height() - high) / 2;
    drawPicture(canvas, shown, *bar, {0, low, width(), high});
    const double end = std::round(knobPlace()), left = FillPadding, right = width() - FillPadding;
    const double from = isMirrored() ? right : left;
    const double to = value < 100 ? end : left + right - from; // a full one shows no gap behind the knob
    if (value > 0)
        drawPicture(canvas, shown, *fill,
                    {std::min(from, to), low + FillPadding, std::abs(to - from), high - 2 * FillPadding});

    const double size = isPressed() ? PressedKnob : 1;
    const Size area{knob->size.width * size, knob->size.height * size};
    drawPicture(canvas, shown, *knob,
                {end - area.width / 2, (height() - area.height) / 2, area.width, area.height});
}
