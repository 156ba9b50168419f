#pragma once
#include "engine/draw/Picture.h"
#include "engine/widget/Widget.h"
#include <string_view>

// A box that others stand in, with a picture or a plain colour behind them, if it is given one. It can cut
// off what sticks out. It takes no touches unless told to.
class Panel : public Widget
{
public:
    explicit Panel(std::string_view picture = "");

    // Fills the panel; one without a size takes the picture's. "" shows none.
    void setPicture(std::string_view name);
    void setPicture(PicturePtr);
    const PicturePtr &picture() const { return back; }
    void setBackColor(Color color) { backColor = color; }
    void setClipping(bool on) { clipping = on; }
    bool clips() const override { return clipping; }
    // Shows the picture, but not the children, turned round: for right-to-left screens.
    void setMirrored(bool on) { mirrored = on; }
    bool isMirrored() const { return mirrored; }

    void setSize(Size) override;
    using Node::setSize;

protected:
    void draw(Canvas &, const Look &) override;
    void drawPicture(Canvas &, const Look &, const Picture &, const Rect &box) const;

private:
    PicturePtr back;
    Color backColor{0, 0, 0, 0};
    bool clipping = false, mirrored = false, sized = false;
};
