#pragma once
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/Wish.h"
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class Widget;

// Keeps the player from hitting what he hasn't seen, and from paying twice. Its rules stand in refusal(),
// each with an example. A button shakes its head at most taps that don't count.
class HastyFinger
{
public:
    // The name of the rule by which a tap doesn't count, or nothing. To be asked once for each tap.
    const char *refusal(Widget &, Vec2 point);

private:
    // What he sees at one moment.
    struct View {
        // He knows a button by its look, and anything else is only itself.
        using Look = std::pair<std::string, Weak<Node>>;
        struct Thing {
            Look look;
            std::int64_t takes = 0; // from him
            bool operator==(const Thing &) const = default;
        };
        std::vector<std::pair<Rect, Thing>> things; // that take touches, the foremost first
        double time = scheduler().now();

        View();
        Thing at(Vec2) const;
    };
    struct Tap {
        Vec2 point;
        double time = -1;

        bool isNear(Vec2 other) const { return (other - point).length() < 80; } // of the design's points
    };
    struct Payment : Tap {
        std::shared_ptr<Wish> order;
    };
    void watch();
    void touched(TouchPhase, const Touch &);
    bool isAnswerUnread(const Payment &) const;

    static constexpr int LooksASecond = 10;
    std::deque<View> lately; // in the last seconds, or since the latest tap that counted
    View met;                // by this touch, or by the first of quick taps
    double pressed = 0;      // when this touch began
    Tap latest, before;      // and the tap before it
    std::vector<Payment> paid;
    Weak<Widget> freeButton;    // that he has hit last; none if that cost gold
    std::optional<double> told; // since when he knows that something else lies where he taps on
    const Subscription touches =
        stage().onTouch([this](const auto &each) { touched(each.first, each.second); });
    const Subscription glances = scheduler().every(1.0 / LooksASecond, [this] { watch(); });
};
