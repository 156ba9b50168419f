/*
 * Draws a plain colour and then a picture over it, and takes its size from the picture until
 * somebody sets one.
 */
#include "engine/widget/Panel.h"
#include "engine/draw/Pictures.h"

Panel::Panel(std::string_view picture)
{
    setPressFeedback(false);
    if (!picture.empty())
        setPicture(picture);
}

void Panel::setPicture(std::string_view name)
{
    setPicture(name.empty() ? nullptr : pictures().get(name));
}

void Panel::setPicture(PicturePtr picture)
{
    back = std::move(picture);
    if (!back || sized)
        return;
    setSize(back->size);
    // setSize() has just marked the size as set; taking that back lets the next picture change it
    // again.
    sized = false;
}

void Panel::setSize(Size size)
{
    sized = true;
    Node::setSize(size);
}

void Panel::draw(Canvas &canvas, const Look &look)
{
    if (backColor.a) {
        Look colored = felt(look);
        colored.color = colored.color * backColor;
        canvas.box(colored, nullptr, {}, {0, 0, width(), height()});
    }
    if (back)
        drawPicture(canvas, felt(look), *back, {0, 0, width(), height()});
}

void Panel::drawPicture(Canvas &canvas, const Look &look, const Picture &picture, const Rect &box) const
{
    Look placed = look;
    // Mirrored, x runs back from the right edge: in a box 100 wide at 10, 0 lands at 110 and 100
    // at 10.
    placed.at = look.at *
                (mirrored ? Affine{-1, 0, 0, 1, box.x + box.width, box.y} : Affine{1, 0, 0, 1, box.x, box.y});
    canvas.picture(placed, picture, box.size());
}
