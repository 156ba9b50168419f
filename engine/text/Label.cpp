#include "engine/text/Label.h"
#include "engine/text/Fonts.h"
#include <algorithm>

Label::Label(std::string_view text, std::string_view style) : Label(text, TextStyle::named(style)) {}

Label::Label(std::string_view text, const TextStyle &style) : words(text)
{
    setAnchor(0.5, 0.5);
    setStyle(style);
}

void Label::setText(std::string_view text)
{
    if (words == text)
        return;
    words = text;
    update();
}

void Label::setStyle(const TextStyle &style)
{
    setColor(style.color);
    look = style;
    look.color = White; // the node's colour stands for it
    update();
}

TextStyle Label::style() const
{
    TextStyle result = look;
    result.color = color();
    return result;
}

void Label::setWidth(double width)
{
    if (room.width == width)
        return;
    room.width = width;
    update();
}

void Label::setMaxLines(int lines)
{
    if (room.lines == lines)
        return;
    room.lines = lines;
    update();
}

void Label::setAlignment(TextAlign align)
{
    if (room.align == align)
        return;
    room.align = align;
    update();
}

void Label::setVerticalAlignment(double part)
{
    vertical = part;
}

void Label::setShrink(bool on)
{
    if (shrinking == on)
        return;
    shrinking = on;
    update();
}

void Label::setSize(Size size)
{
    boxed = true;
    Node::setSize(size);
    update();
}

void Label::releaseSize()
{
    boxed = false;
    update();
}

void Label::update()
{
    laidOut = TextLayout(words, look, room);
    if (!boxed)
        return Node::setSize(laidOut.size());
    if (!shrinking)
        return;
    // Wrapped lines break elsewhere when the letters shrink, so it takes some steps.
    constexpr double smallest = 0.4;
    for (double part = 1; part > smallest;) {
        const Size needs = laidOut.size();
        if ((needs.width <= width() + 0.01 && needs.height <= height() + 0.01) || needs.width <= 0)
            return;
        const double fit = std::min(width() / needs.width, height() / needs.height);
        part *= room.width > 0 ? std::clamp(fit, 0.9, 0.97) : std::min(fit, 0.999);
        laidOut = TextLayout(words, look.sized(look.size * part), room);
    }
}

Vec2 Label::textOrigin() const
{
    const Size free{width() - laidOut.size().width, height() - laidOut.size().height};
    const bool mirrored = fonts().rightToLeft();
    double part = 0.5;
    if (room.align == TextAlign::Right || room.align == (mirrored ? TextAlign::Start : TextAlign::End))
        part = 1;
    else if (room.align != TextAlign::Center)
        part = 0;
    return {free.width * part, free.height * vertical};
}

void Label::draw(Canvas &canvas, const Look &from)
{
    painter.draw(canvas, from, laidOut, textOrigin());
}
