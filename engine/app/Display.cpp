/*
 * Fits the 640-wide design screen to a frame, then lets the pixel scale follow the window's size.
 */
#include "engine/app/Display.h"
#include <algorithm>

Display &display()
{
    static Display instance;
    return instance;
}

void Display::fit(Size frame)
{
    constexpr Size design{640, 960};
    // A frame of 1000 by 2000 gives 640 by 1280; a square one stays at 960.
    size = {design.width, std::max(design.height, design.width * frame.height / frame.width)};
    width = size.width, height = size.height;
    cx = width / 2, cy = height / 2;
    resize(frame);
}

void Display::resize(Size frame)
{
    sizeInPixels = frame;
    contentScaleFactor = std::min(frame.width / width, frame.height / height);
}

Affine Display::toPixels() const
{
    // "foot" is the pixel row of y = 0.
    const double side = (sizeInPixels.width - width * contentScaleFactor) / 2,
                 foot = (sizeInPixels.height + height * contentScaleFactor) / 2;
    return {contentScaleFactor, 0, 0, -contentScaleFactor, side, foot};
}
