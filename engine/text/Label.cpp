#include "engine/text/Label.h"
#include "engine/draw/Pictures.h"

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

void Label::setIcon(std::string_view picture)
{
    icon = picture.empty() ? nullptr : pictures().get(picture);
    update();
}

std::vector<TextLayout::Run> Label::runs() const
{
    constexpr double IconHeight = 1.4; // of the letters' size
    if (icon && !words.empty())
        return {{"", look, icon, look.size * IconHeight}, {" " + words, look}};
    return {{words, look}};
}
