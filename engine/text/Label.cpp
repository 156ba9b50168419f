#include "engine/text/Label.h"

Label::Label(std::string_view text, std::string_view style) : Label(text, TextStyle::named(style)) {}

Label::Label(std::string_view text, const TextStyle &style) : words(text)
{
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

std::vector<TextLayout::Run> Label::runs() const
{
    return {{words, look}};
}
