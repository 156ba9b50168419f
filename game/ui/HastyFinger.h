#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Subscription.h"

class Widget;

// Who taps twice means what stood there at the first tap. So nothing that has only just come to the same spot
// takes the second one. Neither does what costs gold, as golden buttons do, though it be the same button:
// whoever taps on and on pays once, also when some of his taps meet only a veil or a popup that leaves.
class HastyFinger
{
public:
    HastyFinger();
    // To be asked once for each tap.
    bool means(const Widget &, Vec2 point);

private:
    struct Tap {
        Vec2 place;
        double time = 0;
        bool isJustBefore(Vec2 point) const;
    };
    Tap meant, latest;
    const Widget *last = nullptr; // that was meant; perhaps gone
    const Subscription lifts;
};
