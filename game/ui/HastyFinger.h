#pragma once
#include "engine/base/Geometry.h"

class Widget;

// Who taps twice means what stood there at the first tap. So nothing that has only just come to the same spot
// takes the second one. Neither does what costs gold, as golden buttons do, though it be the same button:
// whoever taps on and on pays once.
class HastyFinger
{
public:
    // To be asked once for each tap.
    bool means(const Widget &, Vec2 point);

private:
    const Widget *last = nullptr; // perhaps gone
    Vec2 place;
    double time = 0;
};
