/*
 * Draws a picture that reacts to taps and carries an optional label. The label is made by the
 * first setText() and is then laid out by setSize(), which setText() calls again. At each draw,
 * the button's state picks a picture of its own or leaves the work to Panel.
 */
#include "engine/widget/Button.h"
#include "engine/draw/Pictures.h"
#include "engine/text/Label.h"
#include <algorithm>

namespace
{
constexpr double TextMargin = 14;
}

Button::Button(std::string_view picture, std::function<void()> tapped) : Panel(picture)
{
    setAnchor(0.5, 0.5);
    setPressFeedback(true);
    setTouchEnabled(true);
    if (tapped)
        onTap(std::move(tapped));
}

// Defined here, where Label is a complete type; the header only declares it.
Button::~Button() = default;

void Button::setText(std::string_view text, std::string_view style)
{
    if (!words) {
        words = make<Label>();
        words->setAlignment(TextAlign::Center);
        words->setShrink(true);
        words->setName("text");
        addChild(words, 1);
    }
    words->setStyle(style.empty() ? "button" : style);
    words->setText(text);
    setSize(size());
}

std::string Button::text() const
{
    return words ? words->text() : "";
}

void Button::setSize(Size size)
{
    Panel::setSize(size);
    if (!words)
        return;
    words->setPosition(size.center());
    // 100 points of width leave the words 72; below 28 they get 0, not a negative width.
    words->setSize(std::max(0.0, size.width - 2 * TextMargin), size.height);
}

void Button::setPrice(bool on, std::string_view otherwise)
{
    price = on;
    setPicture(on ? "btn_gold.png" : otherwise);
}

void Button::setPressedPicture(std::string_view name)
{
    whenPressed = name.empty() ? nullptr : pictures().get(name);
}

void Button::setDisabledPicture(std::string_view name)
{
    whenDisabled = name.empty() ? nullptr : pictures().get(name);
}

void Button::draw(Canvas &canvas, const Look &look)
{
    // Disabled wins over pressed; a state without its own picture gives null.
    const PicturePtr &other = !isEnabled() ? whenDisabled : isPressed() ? whenPressed : nullptr;
    if (!other)
        return Panel::draw(canvas, look);
    // The picture has its own shades; only the growth is left to add.
    Look shown = look;
    shown.at = felt(look).at;
    drawPicture(canvas, shown, *other, {0, 0, width(), height()});
}
