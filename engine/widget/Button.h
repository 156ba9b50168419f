#pragma once
#include "engine/widget/Panel.h"
#include <functional>
#include <string>
#include <string_view>

class Label;

// A picture that does something when it is tapped. It stands at its centre. What is put on it (its words,
// an icon) moves with it under the finger.
class Button : public Panel
{
public:
    explicit Button(std::string_view picture = "", std::function<void()> tapped = nullptr);
    ~Button() override;

    // Its words, in the middle; they shrink where they don't fit. "" takes them away.
    void setText(std::string_view, std::string_view style = "button");
    std::string text() const;
    Label *label() const { return words.get(); }

    // A price costs the player gold, or something else of his. It is golden, and whatever picture it is given
    // later, the game sees to it that he has read it. What costs nothing has the other picture.
    void setPrice(bool, std::string_view otherwise = "btn_green.png");
    bool isPrice() const { return price; }

    // Pictures of their own for a button under the finger and a disabled one; without them the button
    // darkens and turns grey.
    void setPressedPicture(std::string_view name);
    void setDisabledPicture(std::string_view name);

    void setSize(Size) override;
    using Node::setSize;

protected:
    void draw(Canvas &, const Look &) override;

private:
    PicturePtr whenPressed, whenDisabled;
    Ref<Label> words;
    bool price = false;
};
