#pragma once
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/global.h"

class Widget;

// Taps in quick succession mean what the first of them met. So a button that has come or changed since takes
// none until the finger has rested; one that looks the same does, and so does what stood beside it. But
// whoever has paid with such a tap pays no more, though he taps on and on.
class HastyFinger
{
public:
    // To be asked once for each tap.
    bool means(const Widget &, Vec2 point);

private:
    // Something that takes touches. The player knows a button by its look.
    struct Sight {
        Weak<Node> node;
        std::string look;
        Rect place;

        bool isLike(const Sight &) const;
    };
    struct Tap {
        Vec2 point;
        double time = -1;
        std::int64_t gold = 0; // that he had

        bool isJustBefore(Vec2 point) const;
    };
    static std::vector<Sight> lookAround();
    void fingerDown(Vec2 point);
    // Whether a finger still meets the same there.
    bool isUnchanged(Vec2 point) const;

    std::vector<Sight> met; // the foremost first; nothing once the finger has met anything else
    Tap latest, meant;
    double waited = -1; // until then the latest had to be answered
    const Subscription touches = stage().onFingerDown([this](Vec2 point) { fingerDown(point); });
    const Subscription waits = scheduler().everyFrame([this](double) {
        if (!global().btnStatus)
            waited = scheduler().now();
    });
};
