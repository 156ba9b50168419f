#pragma once
#include "engine/layout/Layouts.h"
#include <algorithm>

// Where people stand on a replay's field: the viewer's side at the screen's beginning, the enemy's at its
// end.
struct ReplayGround {
    Size size;

    // A depth of 1 is in front, 0 where the last lines stand.
    Vec2 at(bool isOpponent, double fromMiddle, double depth) const
    {
        return {size.width / 2 + outwards(isOpponent) * fromMiddle,
                size.height * (0.05 + 0.35 * (1 - depth))};
    }
    static int outwards(bool isOpponent) { return isOpponent != layouts().isRightToLeft() ? 1 : -1; }
    // Of somebody who stands at this height of the picture.
    double scaleAt(double y) const
    {
        return std::clamp(size.height / 540, 0.5, 0.72) * (1 - 0.45 * y / size.height);
    }
};
