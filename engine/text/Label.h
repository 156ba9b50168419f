#pragma once
#include "engine/text/TextLayout.h"
#include "engine/text/TextPainter.h"
#include "engine/tree/Node.h"

// A text on the screen. It stands at its centre unless told otherwise, and its size is the text's own until
// setSize() gives it a box; then the text is aligned in the box.
class Label : public Node
{
public:
    explicit Label(std::string_view text = "", std::string_view style = "label");
    Label(std::string_view text, const TextStyle &);

    void setText(std::string_view);
    const std::string &text() const { return words; }
    void setStyle(std::string_view name) { setStyle(TextStyle::named(name)); }
    void setStyle(const TextStyle &);
    TextStyle style() const;

    // Wraps lines that are longer; 0 keeps the text in one line.
    void setWidth(double);
    // Ends a longer text with " ..."; 0 shows all lines.
    void setMaxLines(int);
    void setAlignment(TextAlign);
    // In a box that is higher than the text: 0 at its foot, 0.5 in its middle, 1 at its top.
    void setVerticalAlignment(double);
    // Makes the letters smaller until the text fits into its box.
    void setShrink(bool);

    void setSize(Size) override;
    using Node::setSize;
    // The box follows the text again.
    void releaseSize();

    const TextLayout &layout() const { return laidOut; }
    // Where the text's lower left corner stands in the label.
    Vec2 textOrigin() const;

protected:
    void draw(Canvas &, const Look &) override;

private:
    void update();

    std::string words;
    TextStyle look;
    TextRoom room;
    double vertical = 0.5;
    bool boxed = false, shrinking = false;
    TextLayout laidOut;
    TextPainter painter;
};
