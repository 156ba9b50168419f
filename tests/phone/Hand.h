#pragma once
#include "engine/draw/Pictures.h"
#include "engine/tree/Stage.h"
#include "phone/ScreenTest.h"

// The player's fingers on an empty screen, point by point.
struct Hand : ScreenTest {
    Hand() { pictures().load("ui"); }

    void down(Vec2 point, int finger = 0) { stage().touch(TouchPhase::Began, finger, point); }
    void move(Vec2 point, int finger = 0) { stage().touch(TouchPhase::Moved, finger, point); }
    void up(Vec2 point, int finger = 0) { stage().touch(TouchPhase::Ended, finger, point); }
    void tap(Vec2 point)
    {
        down(point);
        up(point);
    }
    // Rests at the end, so that nothing coasts.
    void drag(std::initializer_list<Vec2> way)
    {
        down(*way.begin());
        for (const Vec2 *point = way.begin() + 1; point != way.end(); ++point)
            move(*point);
        advance(0.2);
        up(*(way.end() - 1));
    }
    // A step every frame, lifted at full speed.
    void flick(Vec2 point, Vec2 step, int steps)
    {
        down(point);
        for (int i = 0; i < steps; ++i) {
            advance(1 / 60.0);
            move(point = point + step);
        }
        up(point);
    }
};
