#pragma once
#include "engine/base/Geometry.h"

// The design screen, which every page places its parts by: 640 points wide, 960 high or more, fitted once
// to the phone's frame. Phones that are wider than 2 to 3 show it whole, with borders at their sides.
struct Display {
    Size sizeInPixels{640, 960};
    double contentScaleFactor = 1; // pixels a point
    Size size{640, 960};
    double width = 640, height = 960;
    double cx = 320, cy = 480;

    void fit(Size frameInPixels);
    // The player made the window larger or smaller: so is the same screen, with borders where it doesn't fill
    // it.
    void resize(Size frameInPixels);
    // From the scene's points to the frame's pixels, and back for a finger.
    Affine toPixels() const;
};

Display &display();
