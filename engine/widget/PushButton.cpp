/*
 * Animates a button's picture when it is pressed and puts its tap off. The animations write
 * growth, shade and opacity, which draw() works into the look it passes on. touch() starts those
 * for press and release, tapped() only sets a timer, and onCleanup() ends the timer and resets the
 * values.
 */
#include "engine/widget/PushButton.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include <cmath>

namespace
{
constexpr double StepTime = 0.1, ClickDelay = 0.2; // in seconds
constexpr double PressScale = 1.1;
constexpr Color PressTint{192, 192, 192};

// From what it is when its turn comes.
ActionPtr change(double &value, double to)
{
    // The start is read at the first step, not when the action is made: the second change in
    // flashButtonImg() is made before the first has run, yet begins where that one ends.
    return during(StepTime, [&value, to, from = std::optional<double>()](double part) mutable {
        value = std::lerp(from ? *from : from.emplace(value), to, part);
    });
}
}

PushButton::PushButton(std::string_view picture, std::function<void()> tapped)
    : Button(picture, std::move(tapped))
{
    setPressFeedback(false); // it has its own
}

void PushButton::setPressImageScale(double scale, Color color)
{
    if (!enableScale)
        return;
    const auto tint = [this, color, from = std::optional<Color>()](double part) mutable {
        shade = mix(from ? *from : from.emplace(shade), color, part);
    };
    run(sequence(change(growth, scale), during(StepTime, tint)));
}

void PushButton::flashButtonImg()
{
    run(sequence(change(shown, 0), change(shown, 1)));
}

bool PushButton::touch(TouchPhase phase, const Touch &touch)
{
    if (isEnabled() && phase == TouchPhase::Began)
        setPressImageScale(PressScale, PressTint);
    else if (isEnabled() && phase != TouchPhase::Moved)
        setPressImageScale(1, White);
    return Button::touch(phase, touch);
}

void PushButton::tapped(const Touch &touch)
{
    // Further taps during the delay are dropped.
    if (!pending.active())
        pending = scheduler().after(ClickDelay, [self = Weak<PushButton>(this), touch] {
            // The timer doesn't keep the button alive. Naming Button's version passes by this
            // class's own, which would only set a timer again.
            if (const auto button = self.lock())
                button->Button::tapped(touch);
        });
}

void PushButton::onCleanup()
{
    Button::onCleanup();
    pending.end();
    growth = shown = 1;
    shade = White;
}

void PushButton::draw(Canvas &canvas, const Look &look)
{
    const Vec2 middle = size().center();
    Look own = look;
    // Grows about the middle: at 1.1, a width of 100 reaches from -5 to 105.
    own.at =
        look.at * Affine::moved(middle) * Affine::turned(0, {growth, growth}) * Affine::moved(middle * -1);
    own.color = look.color * shade;
    own.color.a = std::uint8_t(own.color.a * shown + 0.5);
    Button::draw(canvas, own);
}
