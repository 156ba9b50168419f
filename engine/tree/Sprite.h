#pragma once
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"
#include <string_view>

// A picture on the screen. It stands at its centre unless told otherwise.
class Sprite : public Node
{
public:
    explicit Sprite(std::string_view picture = "");
    explicit Sprite(PicturePtr);

    // Takes the picture's size unless the sprite was stretched with setSize(). "" shows none.
    void setPicture(std::string_view name);
    void setPicture(PicturePtr);
    const PicturePtr &picture() const { return shown; }
    void setSize(Size) override;
    using Node::setSize;
    // Turned round in itself, not in its place.
    void setFlipped(bool leftToRight, bool upsideDown = false);

protected:
    void draw(Canvas &, const Look &) override;

private:
    PicturePtr shown;
    bool stretched = false, flipX = false, flipY = false;
};

// A plain coloured box.
class ColorBox : public Node
{
public:
    ColorBox(Color, Size);

protected:
    void draw(Canvas &, const Look &) override;
};
