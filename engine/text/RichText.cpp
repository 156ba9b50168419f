/*
 * Keeps the pieces of a text and their taps in two lists of equal length, so that a run number
 * from the layout also finds its tap. A finger that lands on a piece with a tap is held in pressed
 * until it ends or is cancelled.
 */
#include "engine/text/RichText.h"
#include "engine/base/Log.h"

RichText &RichText::add(std::string_view text, const TextStyle &style, Tap tap)
{
    return add(TextLayout::Run{std::string(text), style}, std::move(tap));
}

RichText &RichText::add(std::string_view text, std::string_view style, Tap tap)
{
    return add(text, TextStyle::named(style), std::move(tap));
}

RichText &RichText::add(PicturePtr picture, double height, Tap tap)
{
    // The picture takes the look of the piece before it, whose letter size decides how high it
    // stands on the line.
    const TextStyle &beside = parts.empty() ? TextStyle::named("text") : parts.back().style;
    return add(TextLayout::Run{"", beside, std::move(picture), height}, std::move(tap));
}

RichText &RichText::add(TextLayout::Run run, Tap tap)
{
    if (tap)
        setTouchEnabled(true);
    parts.push_back(std::move(run));
    taps.push_back(std::move(tap));
    update();
    return *this;
}

void RichText::clear()
{
    parts.clear();
    taps.clear();
    // A finger may still be down, and its number would point past the emptied taps.
    pressed = -1;
    update();
}

int RichText::linkAt(Vec2 world) const
{
    const int run = layout().runAt(ownPoint(world) - textOrigin());
    return run >= 0 && taps[std::size_t(run)] ? run : -1;
}

bool RichText::touch(TouchPhase phase, const Touch &finger)
{
    if (phase == TouchPhase::Began) {
        pressed = linkAt(finger.point);
        return pressed >= 0 || Node::touch(phase, finger);
    }
    if (pressed < 0)
        return Node::touch(phase, finger);
    // A copy runs, since the tap may call clear() or add() and so destroy or move the stored one.
    if (phase == TouchPhase::Ended && !finger.dragged() && linkAt(finger.point) == pressed)
        guarded(Tap(taps[std::size_t(pressed)]));
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled)
        pressed = -1;
    return true;
}

std::string RichText::text() const
{
    std::string words;
    for (const TextLayout::Run &part : parts)
        words += part.text;
    return words;
}
