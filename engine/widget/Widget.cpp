/*
 * Turns touches into taps and shows the finger's mark while it is down. touch() tracks whether the
 * finger is on the widget and passes a lift there to tapped(), which asks the game's rule before
 * it runs the callback. setPressed() only notes the moment and the pressure so far; pressure()
 * works out the rest from the clock at each drawing, and felt() makes growth and shade of it.
 */
#include "engine/widget/Widget.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include <algorithm>

namespace
{

constexpr double PressTime = 0.05, ReleaseTime = 0.15; // in seconds
constexpr double Growth = 0.05, Shade = 0.2;
constexpr Color DisabledTint{170, 170, 170};
constexpr double LeastPressure = 0.7; // so that the quickest tap is seen

std::function<bool(Widget &, Vec2)> tapRule;

}

void Widget::onTap(std::function<void()> callback)
{
    tapCallback = std::move(callback);
    setTouchEnabled(true);
}

void Widget::setTapRule(std::function<bool(Widget &, Vec2)> rule)
{
    tapRule = std::move(rule);
}

void Widget::setEnabled(bool on)
{
    enabled = on;
    if (!on)
        setPressed(false);
}

bool Widget::touch(TouchPhase phase, const Touch &touch)
{
    if (!enabled) {
        if (phase == TouchPhase::Ended)
            logLine("tap " + name() + " doesn't count: it is grey");
        return !passesTouches();
    }
    const bool inside = covers(touch.point);
    if (phase == TouchPhase::Ended && !inside)
        phase = TouchPhase::Cancelled;
    if (!Node::touch(phase, touch))
        return false;
    const bool down = phase == TouchPhase::Began || phase == TouchPhase::Moved;
    setPressed(down && inside);
    if (phase == TouchPhase::Ended && enabled)
        tapped(touch);
    return true;
}

bool Widget::maySendTap(const Touch &touch)
{
    return !tapRule || tapRule(*this, touch.point);
}

void Widget::tapped(const Touch &touch)
{
    const auto callback = tapCallback; // it may be replaced by its own call
    if (callback && maySendTap(touch))
        callback();
}

void Widget::setPressed(bool now)
{
    if (pressed == now)
        return;
    // The new movement starts from the present pressure, so a press during the release doesn't
    // jump. A lift starts from at least 0.7, even if the finger was down for only 0.01 seconds.
    pressureBefore = now ? pressure() : std::max(pressure(), LeastPressure);
    changedAt = scheduler().now();
    pressed = now;
}

double Widget::pressure() const
{
    if (changedAt < 0)
        return 0;
    const double passed = scheduler().now() - changedAt;
    if (pressed)
        return std::min(1.0, pressureBefore + passed / PressTime);
    // The mark fades fast at first: halfway through the release a quarter is left.
    const double left = std::max(0.0, 1 - passed / ReleaseTime);
    return pressureBefore * left * left;
}

Look Widget::felt(Look look) const
{
    if (!enabled) {
        look.grey = true;
        look.color = look.color * DisabledTint;
    }
    const double force = feedback ? pressure() : 0;
    if (force == 0)
        return look;
    const double growth = 1 + Growth * force;
    const Vec2 center = size().center();
    // The shift keeps the centre in place: at full pressure a width of 100 reaches from -2.5 to
    // 102.5.
    look.at = look.at * Affine{growth, 0, 0, growth, center.x * (1 - growth), center.y * (1 - growth)};
    const auto shade = std::uint8_t(255 * (1 - Shade * force));
    look.color = look.color * Color{shade, shade, shade, 255};
    return look;
}

void Widget::drawChildren(Canvas &canvas, const Look &look)
{
    Node::drawChildren(canvas, felt(look));
}
