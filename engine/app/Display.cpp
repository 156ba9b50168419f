#include "engine/app/Display.h"

Display &display()
{
    static Display instance;
    return instance;
}

void Display::fit(Size frame)
{
    constexpr Size design{640, 960};
    sizeInPixels = frame;
    const bool wide = frame.height / frame.width < design.height / design.width;
    contentScaleFactor = wide ? frame.height / design.height : frame.width / design.width;
    size = wide ? design : Size{design.width, frame.height / contentScaleFactor};
    width = size.width, height = size.height;
    cx = width / 2, cy = height / 2;
}

Affine Display::toPixels() const
{
    const double border = (sizeInPixels.width - width * contentScaleFactor) / 2;
    return {contentScaleFactor, 0, 0, -contentScaleFactor, border, sizeInPixels.height};
}
