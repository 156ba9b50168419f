#pragma once
#include "engine/tree/Node.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include <functional>
#include <optional>

class CutOut;
class Shape;
class Widget;

// Nothing hides a widget from the player: no window, no edge of a list.
bool isSeen(const Node &);
// What the running step points at, while it is seen.
std::optional<GuideTarget> guideTarget();

// A shade over the whole screen with a hole in it, which lies over the running step's widget wherever that
// goes. While there is none, nothing of it is seen.
class GuideHole : public Node
{
public:
    // `moved` hears where the hole and the hand at it are now, or that there is none.
    GuideHole(const GuideStep &, std::function<void(std::optional<Rect>)> moved);

    // A finger and sparks invite a tap. The first one does what the widget would, then calls `tapped`.
    void invite(std::function<void()> tapped);

private:
    void onEnter() override { follow(); }
    void follow();
    Rect holeOver(const Node &widget) const;
    Rect withHand(const Rect &hole) const;
    void cut(const Rect &);
    void addFinger();
    void addSparks();
    void tap(const std::function<void()> &tapped);

    const GuideStep &step;
    const newGuideID guide = newGuideMgr().guide();
    const int number = newGuideMgr().stepNumber();
    const std::function<void(std::optional<Rect>)> moved;
    std::optional<Rect> hole;
    bool isPlaced = false, isHaveTouch = false;
    Ref<CutOut> shade;
    Ref<Shape> rim;
    Ref<Widget> area;
    Ref<Node> hand = make<Node>();
};
