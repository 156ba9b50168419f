#pragma once
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/Wish.h"

class Widget;

// Keeps the player from hitting what he hasn't seen. Where he taps on quickly, a button that has only just
// come or changed takes no tap. A price takes none before he has had a second to read it and, where he has
// paid, a late answer. Quick taps pay once. A price shakes its head at a tap that comes too soon.
class HastyFinger
{
public:
    // To be asked once for each tap.
    bool means(Widget &, Vec2 point);
    // What costs gold is golden. The asset builder sees to it that a golden style has such a picture.
    static bool showsPrice(const Widget &);

private:
    // What he sees at one moment.
    struct View {
        // He knows a button by its look, and anything else is only itself.
        using Thing = std::pair<std::string, Weak<Node>>;
        std::vector<std::pair<Rect, Thing>> things; // that take touches, the foremost first
        std::int64_t gold;                          // that he has

        View();
        Thing at(Vec2) const;
    };
    struct Tap {
        Vec2 point;
        double time = -1;

        bool isNear(Vec2 other) const { return (other - point).length() < 80; } // of the design's points
    };
    void watch();
    void touched(TouchPhase, const Touch &);
    bool isAnswerUnread(Vec2 point) const;

    static constexpr int LooksASecond = 10;
    std::deque<View> lately; // in the last second, or since the latest tap that counted
    View met;                // by the first of the quick taps
    Tap latest, paid;
    std::shared_ptr<Wish> order = std::make_shared<Wish>(); // that he has paid for
    double answered = 0;                                    // and when its answer came
    bool stays = false, isQuick = false;                    // he taps where he did before, and at once
    const Subscription touches =
        stage().onTouch([this](const auto &each) { touched(each.first, each.second); });
    const Subscription glances = scheduler().every(1.0 / LooksASecond, [this] { watch(); });
};
