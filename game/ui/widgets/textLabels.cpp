/*
 * Makes labels from a scaled look, or as paragraphs of a fixed width.
 */
#include "game/ui/widgets/textLabels.h"

Ref<Label> newTextBMFont(const LabelLook &look)
{
    constexpr double FullSize = 40, Outline = 4;
    TextStyle style;
    // A scale of 0.45 gives a size of 18 and an outline of 1.8.
    style.size = FullSize * look.scale;
    style.outlineWidth = look.isOutline ? Outline * look.scale : 0;
    auto label = make<Label>(look.text, style);
    label->setColor(look.color);
    label->setAlignment(look.alignment);
    // A limit of 400 at a scale of 0.5 wraps at 200.
    label->setWidth(look.maxLineWidth * look.scale);
    return label;
}

Ref<Label> paragraph(std::string_view text, std::string_view style, double width)
{
    auto words = make<Label>(text, style);
    words->setWidth(width);
    words->setSize(width, words->height()); // else it is as wide as its widest line
    return words;
}
