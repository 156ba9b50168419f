/*
 * Builds the runs of a text with an optional picture and note; the setters store their part, then
 * update() asks runs() for the whole list again.
 */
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
    // look holds White instead of the colour, so the node's goes back in and the result can be
    // given to setStyle() again.
    TextStyle result = look;
    result.color = color();
    return result;
}

void Label::setIcon(std::string_view picture)
{
    icon = picture.empty() ? nullptr : pictures().get(picture);
    update();
}

void Label::setNote(std::string_view text)
{
    if (note == text)
        return;
    note = text;
    update();
}

std::vector<TextLayout::Run> Label::runs() const
{
    constexpr double IconHeight = 1.4; // of the letters' size
    std::vector<TextLayout::Run> all{{words, look}};
    // Without words the picture is left out too, though a note still shows.
    if (icon && !words.empty())
        all = {{"", look, icon, look.size * IconHeight}, {" " + words, look}};
    if (!note.empty()) {
        all.push_back({"\n" + note, TextStyle::named("note")});
        // White leaves the colour to the node, as with the words.
        all.back().style.color = White;
    }
    return all;
}
