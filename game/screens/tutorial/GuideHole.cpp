/*
 * Keeps a hole in a shade over the widget that the running guide step points at. On entering and
 * then every frame, follow looks the target up again; when its box has changed, it recuts the
 * shade, the rim and the tap area and reports the new box to the owner. invite adds the finger,
 * the sparks and the tap handler, so until then the hole only points. The first tap while the
 * target is seen freezes the hole, runs the target's action and then calls the owner back.
 */
#include "game/screens/tutorial/GuideHole.h"
#include "engine/app/Display.h"
#include "engine/effect/CutOut.h"
#include "engine/effect/Particles.h"
#include "engine/effect/Shape.h"
#include "engine/time/fade.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Widget.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/ui/UINavigationController.h"
#include <cmath>
#include <numbers>

namespace
{
constexpr Color Dusk{8, 17, 28}, Gold{255, 217, 122};
constexpr double ShadeOpacity = 150, Corner = 20, Margin = 6, CircleSide = 100, SquareSide = 200;
constexpr double SparkSpeed = 300, FingerRoom = 130, WordHeight = 30;

Rect about(Vec2 middle, Size size)
{
    return {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

// So far along the border of a box, from its lower left corner.
Vec2 onBorder(Size box, double way)
{
    const double w = box.width, h = box.height;
    way = std::fmod(way, 2 * (w + h));
    // On a box of 100 by 50, a way of 120 gives (100, 20), 180 gives (70, 50) and 270 gives (0,
    // 30); a new lap starts at 300.
    return {std::clamp(way, 0.0, w) - std::clamp(way - w - h, 0.0, w),
            std::clamp(way - w, 0.0, h) - std::clamp(way - 2 * w - h, 0.0, h)};
}

Vec2 onCircle(Size box, double way)
{
    const double radius = box.width / 2;
    // Starts at the leftmost point; the way divided by the radius is the angle travelled.
    return box.center() + Vec2{-std::cos(way / radius), std::sin(way / radius)} * radius;
}
}

bool isSeen(const Node &widget)
{
    const Vec2 middle = widget.worldBox().center();
    const Node *window = foremostWindow();
    // A foremost window is taken to cover the widget until the walk up the parents meets that very
    // window.
    bool isCovered = window;
    for (const Node *node = &widget; node; node = node->parent()) {
        // Only the middle is tested, so a widget half scrolled out of a list still counts as seen
        // while its centre is inside.
        if (!node->isVisible() || (node->clips() && !node->covers(middle)))
            return false;
        isCovered = isCovered && node != window;
    }
    return !isCovered && widget.isRunning() && Rect{0, 0, display().width, display().height}.contains(middle);
}

std::optional<GuideTarget> guideTarget()
{
    return newGuideMgr().target(isSeen);
}

GuideHole::GuideHole(const GuideStep &step, std::function<void(std::optional<Rect>)> moved)
    : step(step),
      moved(std::move(moved)),
      shade(make<CutOut>(display().size, Dusk)),
      rim(make<Shape>()),
      area(make<Widget>())
{
    setName("hole");
    shade->setAnchor(0, 0);
    shade->setOpacity(step.isMask ? ShadeOpacity : 0);
    fadeOver(); // from the light, or from the words before
    addChild(shade);
    rim->run(forever(sequence(fadeTo(0.6, 130), fadeTo(0.6, 255))));
    addChild(rim);
    area->setAnchor(0, 0);
    area->setPressFeedback(false);
    area->setPassTouches(step.isPierce);
    addChild(area);
    everyFrame([this](double) { follow(); });
}

void GuideHole::follow()
{
    if (isHaveTouch)
        return;
    // `guide` and `number` were noted when the hole was made. The whole layer goes, and this node
    // with it, hence the return.
    if (!newGuideMgr().isGuide(guide, number)) // the player has found another way
        return parent()->removeFromParent();
    const std::optional<GuideTarget> target = guideTarget();
    const auto now = target ? std::optional(holeOver(*target->widget)) : std::nullopt;
    // `isPlaced` lets the first pass report even when there is no widget, as an empty `now` equals
    // the initial hole.
    if (std::exchange(isPlaced, true) && now == hole)
        return;
    hole = now;
    setVisible(hole.has_value());
    if (hole)
        cut(*hole);
    // Comes after cut, because withHand reads the scale that cut gives the hand.
    moved(hole ? std::optional(withHand(*hole)) : std::nullopt);
}

Rect GuideHole::holeOver(const Node &widget) const
{
    const Rect box = widget.worldBox();
    const Vec2 middle = box.center() + step.offset;
    if (step.shapeType == GuideShape::Widget)
        return about(middle, {box.width + 2 * Margin, box.height + 2 * Margin});
    const double side = step.shapeType == GuideShape::Circle ? CircleSide : SquareSide;
    return about(middle, {side, side});
}

Rect GuideHole::withHand(const Rect &box) const
{
    const double middle = box.center().y, tip = middle - FingerRoom * hand->scale().y;
    // A hole from 400 to 500 has its middle at 450 and the tip at 320, so the result spans 320 to
    // 500. A flipped hand reaches upwards instead.
    const double bottom = std::min(box.y, tip), top = std::max(box.y + box.height, tip);
    return {box.x, bottom, box.width, top - bottom};
}

void GuideHole::cut(const Rect &box)
{
    const double corner = step.shapeType == GuideShape::Circle ? box.width / 2 : Corner;
    shade->clearHoles();
    shade->addHole(Shape::roundBox(box, corner));
    rim->clear();
    rim->box(box, corner, Gold.withAlpha(0), {3, Gold});
    area->setPosition(box.x, box.y);
    area->setSize(box.size());

    // The hand comes from where the screen has room for it, and hides no word in the middle.
    const Vec2 middle = box.center();
    // On a display 720 wide, a middle beyond x 590 mirrors the hand sideways; a middle below y 130
    // turns it upside down.
    const Vec2 side{middle.x > display().width - FingerRoom ? -1.0 : 1.0, middle.y < FingerRoom ? -1.0 : 1.0};
    hand->setPosition(box.size().center() - Vec2{0, WordHeight / 2 * side.y});
    hand->setScale(side);
}

void GuideHole::invite(std::function<void()> tapped)
{
    area->setName("guide_tap");
    area->onTap([this, tapped = std::move(tapped)] { tap(tapped); });
    addSparks();
    addFinger();
}

void GuideHole::addFinger()
{
    const Vec2 way{15, -30};
    auto finger = make<Sprite>("guide_finger.png");
    finger->setName("guide_finger");
    finger->setAnchor(0, 1);
    finger->run(
        forever(sequence(ease(Ease::SineIn, moveBy(0.3, way)), ease(Ease::SineOut, moveBy(0.3, way * -1)))));
    hand->addChild(finger);
    area->addChild(hand, 1);
}

void GuideHole::addSparks()
{
    auto sparks = make<Particles>("zhiyuantuowei1");
    sparks->everyFrame([this, sparks = sparks.get(), way = 0.0](double seconds) mutable {
        if (!hole)
            return;
        const bool isRound = step.shapeType == GuideShape::Circle;
        // A round lap takes three seconds, as its length is pi times CircleSide.
        way += seconds * (isRound ? std::numbers::pi * CircleSide / 3 : SparkSpeed);
        sparks->setPosition(isRound ? onCircle(hole->size(), way) : onBorder(hole->size(), way));
    });
    area->addChild(sparks);
}

void GuideHole::tap(const std::function<void()> &tapped)
{
    const std::optional<GuideTarget> target = guideTarget();
    // The target is tested first, so a tap while it is missing doesn't use up the one that counts.
    if (!target || std::exchange(isHaveTouch, true))
        return;
    setVisible(false);
    fadeOver();
    newGuideMgr().tapBegan();
    const auto *button = dynamic_cast<const Widget *>(target->widget);
    // A disabled button's action is held back, yet the step still goes on below.
    if (target->action && (!button || button->isEnabled()))
        target->action();
    if (isRunning()) // else what the tap has opened has begun a guide of its own
        tapped();
}
