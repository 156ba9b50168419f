#pragma once
#include "engine/widget/Panel.h"

// A picture that does something when it is tapped. It stands at its centre. What is put on it (its words,
// an icon) moves with it under the finger.
class Button : public Panel
{
public:
    explicit Button(std::string_view picture = "", std::function<void()> tapped = nullptr);

    // Pictures of their own for a button under the finger and a disabled one; without them the button
    // darkens and turns grey.
    void setPressedPicture(std::string_view name);
    void setDisabledPicture(std::string_view name);

protected:
    void draw(Canvas &, const Look &) override;

private:
    PicturePtr whenPressed, whenDisabled;
};
