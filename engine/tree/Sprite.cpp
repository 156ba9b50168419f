/*
 * Draws a picture or a plain box in the size of its node, tinted, placed and faded by the Look
 * that it is given.
 */
#include "engine/tree/Sprite.h"
#include "engine/draw/Pictures.h"

Sprite::Sprite(std::string_view picture)
{
    setAnchor(0.5, 0.5);
    setPicture(picture);
}

Sprite::Sprite(PicturePtr picture) : Sprite()
{
    setPicture(std::move(picture));
}

void Sprite::setPicture(std::string_view name)
{
    setPicture(name.empty() ? nullptr : pictures().get(name));
}

void Sprite::setPicture(PicturePtr picture)
{
    shown = std::move(picture);
    // Node's own setSize() leaves stretched alone, so the next picture can bring its size too;
    // without a picture the last size stays.
    if (shown && !stretched)
        Node::setSize(shown->size);
}

void Sprite::setSize(Size size)
{
    stretched = true;
    Node::setSize(size);
}

void Sprite::setFlipped(bool leftToRight, bool upsideDown)
{
    flipX = leftToRight;
    flipY = upsideDown;
}

void Sprite::draw(Canvas &canvas, const Look &look)
{
    if (!shown)
        return;
    if (!flipX && !flipY)
        return canvas.picture(look, *shown, size());
    Look turned = look;
    // Mirrors within the node's own box: at a width of 100 the point 0 goes to 100 and 100 to 0.
    turned.at =
        look.at * Affine{flipX ? -1.0 : 1, 0, 0, flipY ? -1.0 : 1, flipX ? width() : 0, flipY ? height() : 0};
    canvas.picture(turned, *shown, size());
}

ColorBox::ColorBox(Color color, Size size)
{
    setColor(color);
    setSize(size);
}

void ColorBox::draw(Canvas &canvas, const Look &look)
{
    canvas.box(look, nullptr, {}, {0, 0, width(), height()});
}
