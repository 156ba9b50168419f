#pragma once
#include "engine/base/Geometry.h"
#include <functional>
#include <memory>
#include <optional>
#include <vector>

class Node;

// Something that a node does over time: node->run(sequence(moveBy(0.3, {0, 20}), fadeOut(0.2), vanish()));
class Action
{
public:
    virtual ~Action() = default;
    // Goes on by some seconds. Returns what is left of them when the action has ended, else nothing.
    virtual std::optional<double> step(Node &, double seconds) = 0;
    // Begins anew at the next step.
    virtual void rewind() = 0;
    virtual double length() const { return 0; }
};
using ActionPtr = std::unique_ptr<Action>;

enum class Ease {
    Linear,
    SineIn,
    SineOut,
    SineInOut,
    BackIn,
    BackOut,
    ElasticOut,
    ExponentialOut,
    BounceOut,
};
double eased(Ease, double part);

ActionPtr moveTo(double seconds, Vec2);
ActionPtr moveBy(double seconds, Vec2);
ActionPtr scaleTo(double seconds, Vec2);
ActionPtr scaleTo(double seconds, double both);
ActionPtr rotateTo(double seconds, double degrees);
ActionPtr rotateBy(double seconds, double degrees);
ActionPtr fadeTo(double seconds, double opacity);
ActionPtr fadeIn(double seconds);
ActionPtr fadeOut(double seconds);
ActionPtr tintTo(double seconds, Color);
ActionPtr jumpBy(double seconds, Vec2, double height, int jumps);
// The curve's control points and end, relative to where the node stands.
ActionPtr bezierBy(double seconds, Vec2 control1, Vec2 control2, Vec2 end);
// Calls with 0 to 1 while the time runs, for what has no action of its own.
ActionPtr during(double seconds, std::function<void(double part)>);

ActionPtr wait(double seconds);
ActionPtr call(std::function<void()>);
ActionPtr show();
ActionPtr hide();
ActionPtr vanish(); // removes the node

ActionPtr sequence(std::vector<ActionPtr>);
ActionPtr together(std::vector<ActionPtr>);
ActionPtr repeat(int times, ActionPtr);
ActionPtr forever(ActionPtr);
ActionPtr faster(double factor, ActionPtr);
// Bends the time of a single action or of a whole sequence.
ActionPtr ease(Ease, ActionPtr);

template <class... Actions>
std::vector<ActionPtr> actionList(Actions... actions)
{
    std::vector<ActionPtr> list;
    (list.push_back(std::move(actions)), ...);
    return list;
}
template <class... Actions>
ActionPtr sequence(ActionPtr first, Actions... rest)
{
    return sequence(actionList(std::move(first), std::move(rest)...));
}
template <class... Actions>
ActionPtr together(ActionPtr first, Actions... rest)
{
    return together(actionList(std::move(first), std::move(rest)...));
}
