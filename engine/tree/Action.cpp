/*
 * Animates nodes with actions that can be nested. step() takes the time passed and returns nothing
 * while the action runs, or the unused time once it has ended; a container hands that rest to what
 * comes next, so a chain does not lag behind at frame borders. rewind() prepares an action for
 * another pass, and length() tells how long one takes. The single movements are all Tweens, which
 * read the node's state at their first step and not when they are made.
 */
#include "engine/tree/Action.h"
#include "engine/base/Log.h"
#include "engine/tree/Node.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

using std::numbers::pi;

// Maps the part of the time passed, 0 to 1, to the part of the way. The result may leave that
// range: BackIn gives about -0.09 at 0.5, so whoever shows it must bear such values.
double eased(Ease ease, double t)
{
    // Turns a curve about, so that its beginning becomes its end: SineOut at 0.25 is 1 -
    // sine(0.75).
    const auto out = [t](auto in) { return 1 - in(1 - t); };
    const auto sine = [](double x) { return 1 - std::cos(x * pi / 2); };
    const auto back = [](double x) { return x * x * (2.70158 * x - 1.70158); };
    // The ends are set by hand, since the wave itself gives about -0.0005 at 0 and the movement
    // would not end quite on its goal.
    const auto elastic = [](double x) {
        return x <= 0 || x >= 1 ? std::clamp(x, 0.0, 1.0)
                                : -std::pow(2, 10 * (x - 1)) * std::sin((x - 1 - 0.075) * 2 * pi / 0.3);
    };
    // At 0 the power is still 1/1024, so it is cut to 0 for the same reason.
    const auto exponential = [](double x) { return x <= 0 ? 0 : std::pow(2, 10 * (x - 1)); };
    // Four parabolas, each with its end, its lowest point and the height there. At 0.5 the second
    // holds: 7.5625 * (0.5 - 0.5455)² + 0.75 is about 0.766. The last end lies beyond 1 so that it
    // takes in t = 1 too.
    const auto bounce = [](double x) {
        for (const auto &[end, middle, floor] : {std::array{1 / 2.75, 0.0, 0.0},
                                                 {2 / 2.75, 1.5 / 2.75, 0.75},
                                                 {2.5 / 2.75, 2.25 / 2.75, 0.9375},
                                                 {2.0, 2.625 / 2.75, 0.984375}})
            if (x < end)
                return 7.5625 * (x - middle) * (x - middle) + floor;
        return 1.0;
    };
    switch (ease) {
    case Ease::Linear:
        return t;
    case Ease::SineIn:
        return sine(t);
    case Ease::SineOut:
        return out(sine);
    case Ease::SineInOut:
        return (1 - std::cos(pi * t)) / 2;
    case Ease::BackIn:
        return back(t);
    case Ease::BackOut:
        return out(back);
    case Ease::ElasticOut:
        return out(elastic);
    case Ease::ExponentialOut:
        return out(exponential);
    case Ease::BounceOut:
        return bounce(t);
    }
    return t;
}

namespace
{

// Goes from a start, which it reads when it begins, to its end.
class Tween : public Action
{
public:
    using Show = std::function<void(Node &, double part)>;
    using Begin = std::function<Show(Node &)>;

    Tween(double seconds, Begin begin) : seconds(std::max(0.0, seconds)), begin(std::move(begin)) {}

    // However long the last frame was, the end is shown exactly. With 0.5 seconds in all and 0.4
    // passed, a step of 0.2 shows the end and returns 0.1. A Tween of 0 seconds shows nothing but
    // its end, and does so in its first step.
    std::optional<double> step(Node &node, double time) override
    {
        if (!show)
            show = begin(node);
        passed += time;
        if (passed < seconds) {
            show(node, eased(curve, passed / seconds));
            return std::nullopt;
        }
        show(node, eased(curve, 1));
        return passed - seconds;
    }
    // Without show, the next step calls begin again, so a repeated movement starts from where the
    // node is by then.
    void rewind() override
    {
        show = nullptr;
        passed = 0;
    }
    double length() const override { return seconds; }

    // Open to ease(), which sets it on a finished Tween.
    Ease curve = Ease::Linear;

private:
    double seconds, passed = 0;
    Begin begin;
    Show show;
};

ActionPtr tween(double seconds, Tween::Begin begin)
{
    return std::make_unique<Tween>(seconds, std::move(begin));
}

class Sequence : public Action
{
public:
    explicit Sequence(std::vector<ActionPtr> list) : list(std::move(list)) {}

    // One step can run through several actions: 0.3 seconds given to waits of 0.1 and 0.5 end the
    // first, and its rest of 0.2 goes to the second. An empty list ends at once and gives back all
    // the time.
    std::optional<double> step(Node &node, double time) override
    {
        while (current < list.size()) {
            const auto left = list[current]->step(node, time);
            if (!left)
                return std::nullopt;
            time = *left;
            ++current;
        }
        return time;
    }
    void rewind() override
    {
        for (auto &action : list)
            action->rewind();
        current = 0;
    }
    double length() const override
    {
        double sum = 0;
        for (const auto &action : list)
            sum += action->length();
        return sum;
    }

private:
    std::vector<ActionPtr> list;
    std::size_t current = 0;
};

class Together : public Action
{
public:
    // The parameter has been moved from by now, so the size comes from the member, which is
    // declared before left and thus filled first.
    explicit Together(std::vector<ActionPtr> list) : list(std::move(list)), left(this->list.size()) {}

    // Actions that have ended are not stepped again until rewind(). The rest is that of the action
    // that ended last: with lengths 0.1 and 0.05, a step of 0.2 leaves 0.1 and 0.15, and 0.1 is
    // returned.
    std::optional<double> step(Node &node, double time) override
    {
        double least = time;
        bool running = false;
        for (std::size_t i = 0; i < list.size(); ++i) {
            if (left[i])
                continue;
            left[i] = list[i]->step(node, time);
            if (left[i])
                least = std::min(least, *left[i]);
            else
                running = true;
        }
        return running ? std::nullopt : std::optional(least);
    }
    void rewind() override
    {
        for (auto &action : list)
            action->rewind();
        std::ranges::fill(left, std::nullopt);
    }
    double length() const override
    {
        double longest = 0;
        for (const auto &action : list)
            longest = std::max(longest, action->length());
        return longest;
    }

private:
    std::vector<ActionPtr> list;
    std::vector<std::optional<double>> left;
};

class Repeat : public Action
{
public:
    Repeat(int times, ActionPtr action) : times(times), action(std::move(action)) {}

    // Several passes fit into one step, as the rest of one goes into the next. A limited count of
    // passes that take no time is thus done within a single step.
    std::optional<double> step(Node &node, double time) override
    {
        while (times < 0 || done < times) {
            const auto left = action->step(node, time);
            if (!left)
                return std::nullopt;
            action->rewind();
            ++done;
            // Without this way out, an endless repeat of such an action would never leave the
            // loop.
            if (*left >= time && times < 0) // it takes no time: once a frame is enough
                return std::nullopt;
            time = *left;
        }
        return time;
    }
    void rewind() override
    {
        action->rewind();
        done = 0;
    }
    // An endless repeat gives a huge but finite number, so that containers can still add and
    // compare lengths.
    double length() const override { return times < 0 ? 1e9 : times * action->length(); }

private:
    int times, done = 0; // fewer than 0: for ever
    ActionPtr action;
};

// Bends the time of an action that holds others, which has no curve of its own to set: what is
// inside gets uneven steps instead.
class BentTime : public Action
{
public:
    BentTime(Ease curve, ActionPtr action) : curve(curve), action(std::move(action)) {}

    std::optional<double> step(Node &node, double time) override
    {
        const double whole = action->length();
        passed += time;
        // The place in the inner action that the curve asks for now. With a length of 2, SineIn
        // and 1 second passed it is about 0.59. It never falls below reached, because an action
        // can't run backwards: where a curve turns back, the inner action stands still.
        const double target =
            passed >= whole ? whole : std::max(reached, whole * eased(curve, passed / whole));
        // Only the way since the last step is handed on. The tiny extra at the end makes up for
        // rounding in these sums, which could leave the inner action just short of its end.
        const auto left = action->step(node, target - reached + (passed >= whole ? 1e-9 : 0));
        reached = target;
        // The rest is counted in unbent time, as the caller counts it.
        return left ? std::optional(std::max(0.0, passed - whole)) : std::nullopt;
    }
    void rewind() override
    {
        action->rewind();
        passed = reached = 0;
    }
    double length() const override { return action->length(); }

private:
    Ease curve;
    ActionPtr action;
    double passed = 0, reached = 0;
};

class Faster : public Action
{
public:
    // The lower bound keeps the divisions by the factor finite and time going forwards.
    Faster(double factor, ActionPtr action) : factor(std::max(1e-6, factor)), action(std::move(action)) {}

    std::optional<double> step(Node &node, double time) override
    {
        // At factor 2, a step of 0.5 becomes 1 inside. If the inner action needs only 0.6 of it,
        // the rest of 0.4 is given back as 0.2 seconds.
        const auto left = action->step(node, time * factor);
        return left ? std::optional(*left / factor) : std::nullopt;
    }
    void rewind() override { action->rewind(); }
    double length() const override { return action->length() / factor; }

private:
    double factor;
    ActionPtr action;
};
}

// Sets the position outright from the start it read, so it overrides what another move did to the
// node before it in the same frame.
ActionPtr moveTo(double seconds, Vec2 end)
{
    return tween(seconds, [end](Node &node) {
        return [from = node.position(), end](Node &n, double t) { n.setPosition(from + (end - from) * t); };
    });
}

ActionPtr moveBy(double seconds, Vec2 way)
{
    // Adds only its own share, so that two moves at once add up.
    return tween(seconds, [way](Node &) {
        // With way 10, the parts 0.3 and 0.5 add 3 and then 2. done belongs to one pass and begins
        // at 0 again after rewind().
        return [way, done = 0.0](Node &n, double t) mutable {
            n.setPosition(n.position() + way * (t - done));
            done = t;
        };
    });
}

ActionPtr scaleTo(double seconds, Vec2 end)
{
    return tween(seconds, [end](Node &node) {
        return [from = node.scale(), end](Node &n, double t) { n.setScale(from + (end - from) * t); };
    });
}

ActionPtr scaleTo(double seconds, double both)
{
    return scaleTo(seconds, Vec2{both, both});
}

// Goes straight through the numbers, not by the shorter turn: from 350 to 10 it turns back by 340
// degrees.
ActionPtr rotateTo(double seconds, double degrees)
{
    return tween(seconds, [degrees](Node &node) {
        return [from = node.rotation(), degrees](Node &n, double t) {
            n.setRotation(std::lerp(from, degrees, t));
        };
    });
}

// Counts from the rotation at its start, so unlike moveBy() two of these at once do not add up.
ActionPtr rotateBy(double seconds, double degrees)
{
    return tween(seconds, [degrees](Node &node) {
        return [from = node.rotation(), degrees](Node &n, double t) { n.setRotation(from + degrees * t); };
    });
}

ActionPtr fadeTo(double seconds, double opacity)
{
    return tween(seconds, [opacity](Node &node) {
        return [from = node.opacity(), opacity](Node &n, double t) {
            n.setOpacity(std::lerp(from, opacity, t));
        };
    });
}

// Begins at 0 whatever the opacity was, while fadeOut() begins at the present one.
ActionPtr fadeIn(double seconds)
{
    return tween(seconds, [](Node &) { return [](Node &n, double t) { n.setOpacity(255 * t); }; });
}

ActionPtr fadeOut(double seconds)
{
    return fadeTo(seconds, 0);
}

ActionPtr tintTo(double seconds, Color end)
{
    return tween(seconds, [end](Node &node) {
        // The goal takes the alpha that the node has at the start, so a tint changes the hue only.
        return [from = node.color(), to = end.withAlpha(node.color().a)](Node &n, double t) {
            n.setColor(mix(from, to, t));
        };
    });
}

ActionPtr jumpBy(double seconds, Vec2 way, double height, int jumps)
{
    return tween(seconds, [=](Node &node) {
        return [=, from = node.position()](Node &n, double t) {
            // Runs from 0 to 1 in each jump, and 4 * part * (1 - part) is 1 at its middle. With
            // two jumps, t = 0.25 is the top of the first, a quarter along the way. At t = 1 it is
            // 0 again, so the node lands.
            const double part = std::fmod(t * jumps, 1);
            n.setPosition(from + way * t + Vec2{0, height * 4 * part * (1 - part)});
        };
    });
}

ActionPtr bezierBy(double seconds, Vec2 control1, Vec2 control2, Vec2 end)
{
    return tween(seconds, [=](Node &node) {
        return [=, from = node.position()](Node &n, double t) {
            const double u = 1 - t;
            // The points are relative to the start, whose own term is therefore zero and left out.
            // At t = 1 only end remains.
            n.setPosition(from + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + end * (t * t * t));
        };
    });
}

ActionPtr during(double seconds, std::function<void(double)> show)
{
    // Each pass gets its own copy of show, so the action can be repeated.
    return tween(seconds, [show = std::move(show)](Node &) { return [show](Node &, double t) { show(t); }; });
}

ActionPtr wait(double seconds)
{
    return tween(seconds, [](Node &) { return [](Node &, double) {}; });
}

// Takes no time, so in a sequence it runs in the very step in which the action before it ends, and
// once a pass.
ActionPtr call(std::function<void()> callback)
{
    return tween(0, [callback = std::move(callback)](Node &) {
        return [callback](Node &, double) { guarded(callback); };
    });
}

ActionPtr show()
{
    return tween(0, [](Node &) { return [](Node &n, double) { n.setVisible(true); }; });
}

ActionPtr hide()
{
    return tween(0, [](Node &) { return [](Node &n, double) { n.setVisible(false); }; });
}

ActionPtr vanish()
{
    return tween(0, [](Node &) { return [](Node &n, double) { n.removeFromParent(); }; });
}

ActionPtr sequence(std::vector<ActionPtr> list)
{
    return std::make_unique<Sequence>(std::move(list));
}

ActionPtr together(std::vector<ActionPtr> list)
{
    return std::make_unique<Together>(std::move(list));
}

ActionPtr repeat(int times, ActionPtr action)
{
    // A negative count becomes 0, since Repeat would take it for endless.
    return std::make_unique<Repeat>(std::max(0, times), std::move(action));
}

ActionPtr forever(ActionPtr action)
{
    return std::make_unique<Repeat>(-1, std::move(action));
}

ActionPtr faster(double factor, ActionPtr action)
{
    return std::make_unique<Faster>(factor, std::move(action));
}

// A Tween gets the curve itself, which replaces one set earlier. Anything else is wrapped, so
// there curves laid over each other work together.
ActionPtr ease(Ease curve, ActionPtr action)
{
    if (auto *single = dynamic_cast<Tween *>(action.get())) {
        single->curve = curve;
        return action;
    }
    return std::make_unique<BentTime>(curve, std::move(action));
}
