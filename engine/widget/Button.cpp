#include "engine/widget/Button.h"
#include "engine/draw/Pictures.h"

Button::Button(std::string_view picture, std::function<void()> tapped) : Panel(picture)
{
    setAnchor(0.5, 0.5);
    setPressFeedback(true);
    setTouchEnabled(true);
    if (tapped)
        onTap(std::move(tapped));
}

void Button::setPressedPicture(std::string_view name)
{
    whenPressed = name.empty() ? nullptr : pictures().get(name);
}

void Button::setDisabledPicture(std::string_view name)
{
    whenDisabled = name.empty() ? nullptr : pictures().get(name);
}

void Button::draw(Canvas &canvas, const Look &look)
{
    const PicturePtr &other = !isEnabled() ? whenDisabled : isPressed() ? whenPressed : nullptr;
    if (!other)
        return Panel::draw(canvas, look);
    Look shown = felt(look);
    shown.grey = look.grey;
    drawPicture(canvas, shown, *other, {0, 0, width(), height()});
}
