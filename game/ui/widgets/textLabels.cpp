#include "game/ui/widgets/textLabels.h"
#include "engine/widget/Button.h"

Ref<Label> newTextBMFont(const LabelLook &look)
{
    constexpr double FullSize = 40, Outline = 4;
    TextStyle style;
    style.size = FullSize * look.scale;
    style.outlineWidth = look.isOutline ? Outline * look.scale : 0;
    auto label = make<Label>(look.text, style);
    label->setColor(look.color);
    label->setAlignment(look.alignment);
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

void setNote(Button &button, const std::string &text)
{
    constexpr const char *Name = "note";
    if (Node *former = button.find(Name))
        former->removeFromParent();
    if (Label *words = button.label())
        words->setPosition(button.size().center() + Vec2{0, text.empty() ? 0.0 : 8.0});
    if (text.empty())
        return;
    auto note = make<Label>(text, "note");
    note->setName(Name);
    note->setAlignment(TextAlign::Center);
    note->setShrink(true);
    note->setSize(button.width() - 28, 20);
    note->setPosition(button.width() / 2, 17);
    button.addChild(std::move(note), 1);
}
