#pragma once
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/Wish.h"

class Widget;

// Taps in quick succession mean what the first of them met. So a button that has come or changed since takes
// none until the finger has rested; one that looks the same does, and so does what stood beside it. But
// whoever has paid with such a tap pays no more, though he taps on and on. And a price that comes to light
// where he has tapped takes nothing until he has had a second to read it.
// While the order of one price is under way, none takes a tap, also where no sign tells him to wait. Who
// comes back to where he has paid then gets a second to read that he has it. Under a sign he sees that it
// comes, so that holds only where he has tapped on. While an order is in doubt, no price takes any tap, nor
// does a button where he has tapped: that may be the same order. Such a button shakes its head.
class HastyFinger
{
public:
    // To be asked once for each tap.
    bool means(const Widget &, Vec2 point);
    // What costs gold is golden.
    static bool showsPrice(const Widget &);

private:
    // What takes touches. The player knows a button by its look, and anything else is only itself.
    using Sight = std::pair<std::string, Weak<Node>>;
    using Sights = std::vector<std::pair<Rect, Sight>>; // the foremost first
    struct Tap {
        Vec2 point;
        double time = -1;
        std::int64_t gold = 0; // that he had

        bool isNear(Vec2 point) const;
        bool isJustBefore(Vec2 point) const;
    };
    static Sights lookAround();
    static Sight foremost(const Sights &, Vec2 point);
    static void shakeHead(const Widget &);
    void watch();
    void touched(TouchPhase, const Touch &);
    void wait();
    bool isPaying() const;

    bool stays = false; // he taps where he did before
    bool drums = false; // he taps on while a sign tells him to wait
    Sights met;         // by the first of the taps
    static constexpr int LooksASecond = 10;
    std::deque<Sights> lately;                 // in the last second, or since the latest tap that counted
    Tap latest, meant, ordered;                // the last for a price
    std::shared_ptr<Wish> order;               // what it has asked
    double answered = -1, answeredUnseen = -1; // under a sign, or without one
    const Subscription touches =
        stage().onTouch([this](const auto &each) { touched(each.first, each.second); });
    const Subscription waits = scheduler().everyFrame([this](double) { wait(); });
    const Subscription glances = scheduler().every(1.0 / LooksASecond, [this] { watch(); });
};
