#pragma once
#include "engine/base/Geometry.h"

class Widget;

// Who taps twice means what stood there at the first tap. So nothing that has only just come to the same spot
// takes the second one, and what costs gold, as golden buttons do, takes none for twice as long.
class HastyFinger
{
public:
    // To be asked once for each tap.
    bool means(const Widget &);

private:
    const Widget *last = nullptr; // perhaps gone
    Rect place;
    double time = 0;
};
