#pragma once
#include "engine/text/TextLayout.h"
#include "engine/text/TextPainter.h"
#include "engine/tree/Node.h"
#include <utility>
#include <vector>

// What all texts on the screen have in common. A text stands at its centre unless told otherwise, and its
// size is its own until setSize() gives it a box; then it is aligned in the box.
class TextNode : public Node
{
public:
    // Wraps lines that are longer; 0 keeps the text in one line.
    void setWidth(double width) { change(room.width, width); }
    // Ends a longer text with " ..."; 0 shows all lines.
    void setMaxLines(int lines) { change(room.lines, lines); }
    void setAlignment(TextAlign align) { change(room.align, align); }
    // In a box that is higher than the text: 0 at its foot, 0.5 in its middle, 1 at its top.
    void setVerticalAlignment(double part) { vertical = part; }
    // Makes the letters smaller until the text fits into its box.
    void setShrink(bool on) { change(shrinking, on); }

    void setSize(Size) override;
    using Node::setSize;
    // The size follows the text again.
    void releaseSize();

    const TextLayout &layout() const { return laidOut; }
    // Where the layout's lower left corner stands in the node.
    Vec2 textOrigin() const;

protected:
    TextNode();

    virtual std::vector<TextLayout::Run> runs() const = 0;
    void update();
    void draw(Canvas &, const Look &) override;

private:
    template <class Value>
    void change(Value &value, Value now)
    {
        if (std::exchange(value, now) != now)
            update();
    }

    TextRoom room;
    double vertical = 0.5;
    bool boxed = false, shrinking = false;
    TextLayout laidOut;
    TextPainter painter;
};
