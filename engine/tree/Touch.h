#pragma once
#include "engine/base/Geometry.h"

enum class TouchPhase { Began, Moved, Ended, Cancelled };

// One finger from down to up, in the scene's points.
struct Touch {
    int finger = 0;
    Vec2 start, previous, point;
    int moves = 0; // move events so far

    // A finger that went further than this drags and doesn't tap.
    static constexpr double Slack = 10;
    bool dragged() const { return (point - start).length() >= Slack; }
};
