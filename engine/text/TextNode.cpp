/*
 * Keeps a layout of what runs() gives and lays it out anew in update() when something changes.
 * Without a box the node takes the text's size; with one, the text is aligned in it and, if asked,
 * made smaller until it fits.
 */
#include "engine/text/TextNode.h"
#include "engine/text/Fonts.h"
#include <algorithm>

TextNode::TextNode()
{
    setAnchor(0.5, 0.5);
}

void TextNode::setSize(Size size)
{
    if (boxed && size == this->size())
        return;
    boxed = true;
    Node::setSize(size);
    if (shrinking)
        update();
}

void TextNode::releaseSize()
{
    boxed = false;
    update();
}

void TextNode::update()
{
    laidOut = TextLayout(runs(), room);
    if (!boxed)
        return Node::setSize(laidOut.size());
    if (!shrinking)
        return;
    const auto fits = [this] {
        return laidOut.size().width <= width() + 0.01 && laidOut.size().height <= height() + 0.01;
    };
    // Wrapped lines break elsewhere when the letters shrink, so it takes some steps.
    constexpr double smallest = 0.4;
    // Each step scales the original runs, so part is the whole factor. Unwrapped text shrinks by
    // what is missing, wrapped text by 3 to 10 percent: if half the size would fit, 0.9 comes
    // first, then 0.81. The 0.999 keeps the loop from standing still.
    for (double part = 1; !fits() && part > smallest;) {
        const double fit = std::min(width() / laidOut.size().width, height() / laidOut.size().height);
        part *= room.width > 0 ? std::clamp(fit, 0.9, 0.97) : std::min(fit, 0.999);
        part = std::max(part, smallest);
        std::vector<TextLayout::Run> smaller = runs();
        for (TextLayout::Run &run : smaller)
            run.scale(part);
        laidOut = TextLayout(std::move(smaller), room);
    }
    if (!fits()) {
        // At the smallest size the text is cut instead: a box 50 high takes two lines of 20, and
        // even a very low one takes one.
        const int fitting = std::max(1, int(height() / laidOut.lines().front().height));
        const int lines = room.lines > 0 ? std::min(room.lines, fitting) : fitting;
        laidOut = TextLayout(std::vector(laidOut.runs()), {width(), lines, room.align});
    }
}

Vec2 TextNode::textOrigin() const
{
    // Negative when the text is larger than its box; centred, it then sticks out evenly.
    const Size free{width() - laidOut.size().width, height() - laidOut.size().height};
    const TextAlign side = sideOf(room.align);
    return {free.width * (side == TextAlign::Left    ? 0
                          : side == TextAlign::Right ? 1
                                                     : 0.5),
            free.height * vertical};
}

void TextNode::draw(Canvas &canvas, const Look &look)
{
    painter.draw(canvas, look, laidOut, textOrigin());
}
