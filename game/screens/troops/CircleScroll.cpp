/*
 * Lays nodes along the rim of a wheel and turns them by finger, by mouse wheel or by request. What
 * is drawn follows from angle, which itemRefresh() alone sets, while aim is where a turn is to
 * end. A drag moves angle directly, and its release goes to AdjusPos(), which rounds to the
 * nearest item. rotationTo() tells the listener when the turn starts, not when it ends.
 */
#include "game/screens/troops/CircleScroll.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{
// The wheel's middle lies 520 outside the view, which puts the item in front at x = 130.
constexpr double circle_posX = 130 - CircleScroll::radius, BackgroundEnd = 230;
// An item has faded out at 255 / 10.2 = 25 degrees. The next one, 14.4 degrees away, has an
// opacity of about 108 and a scale of 0.82; the one after it, at 28.8, is hidden.
constexpr double FadePerDegree = 10.2, ShrinkPerDegree = 1.5 / 120;
constexpr double TurnTime = 0.3, SnapTime = 0.1;
constexpr double Degree = std::numbers::pi / 180;
}

CircleScroll::CircleScroll(Size view, std::string_view background)
{
    setSize(view);
    setTouchEnabled(true);
    setTapSound("-");
    if (background.empty())
        return;
    auto rim = make<Sprite>(background);
    rim->setFlipped(layouts().isRightToLeft());
    rim->setPosition(mirrored(BackgroundEnd - rim->width() / 2), height() / 2);
    addChild(rim);
}

void CircleScroll::pushItem(Ref<Node> item)
{
    item->setAnchor(0.5, 0.5);
    addChild(item);
    item_nodes.push_back(std::move(item));
    itemRefresh(angle);
}

void CircleScroll::rotationToIndex(int position)
{
    rotationTo(TurnTime, position);
}

bool CircleScroll::touch(TouchPhase phase, const Touch &finger)
{
    if (phase == TouchPhase::Moved)
        rotationBy(finger.point.y - finger.previous.y);
    if (phase == TouchPhase::Ended && !finger.dragged() && !maySendTap(finger))
        return turnWheel({}, {}); // it rests where it did
    if (phase == TouchPhase::Ended) {
        playSoundDeffect(Sound::ButtonSlider);
        // The snap comes before the tap, so that pickAt() can replace it with its own turn. The
        // other way round the snap would bring the wheel back, as angle hasn't moved yet.
        AdjusPos();
        if (!finger.dragged())
            pickAt(finger.point);
    }
    return true;
}

// A notch brings the next one, and so do many small turns on a touchpad.
bool CircleScroll::turnWheel(Vec2, Vec2 notches)
{
    if (item_nodes.empty())
        return false;
    // Adding to aim rather than to angle lets quick notches add up while a turn still runs. Three
    // events of 0.2 from 0 give 8.64 degrees, which the snap rounds to the second item.
    aim = std::clamp(aim + notches.y * each_angle, 0.0, each_angle * double(item_nodes.size() - 1));
    stopActions();
    run(sequence(turning(SnapTime), call([this] { AdjusPos(); })));
    return true;
}

void CircleScroll::rotationTo(double seconds, int position)
{
    if (item_nodes.empty())
        return;
    position = std::clamp(position, 1, int(item_nodes.size()));
    aim = (position - 1) * each_angle;
    stopActions();
    run(turning(seconds));
    if (selected)
        selected(position);
}

// Takes angle and aim as they are at the call, so aim has to be set first.
ActionPtr CircleScroll::turning(double seconds)
{
    return during(seconds,
                  [this, from = angle, to = aim](double part) { itemRefresh(std::lerp(from, to, part)); });
}

void CircleScroll::rotationBy(double step)
{
    stopActions();
    // A step of 100 is asin(100 / 650), just under 9 degrees. The clamp keeps asin() defined for a
    // step longer than the radius. The angle may pass either end here; rotationTo() brings it
    // back.
    itemRefresh(angle - std::asin(std::clamp(step / radius, -1.0, 1.0)) / Degree);
}

void CircleScroll::AdjusPos()
{
    rotationTo(SnapTime, int(std::lround(angle / each_angle)) + 1);
}

void CircleScroll::pickAt(Vec2 point)
{
    const auto item = std::ranges::find_if(
        item_nodes, [point](const Ref<Node> &each) { return each->scale().x > 0 && each->covers(point); });
    if (item != item_nodes.end())
        rotationToIndex(int(item - item_nodes.begin()) + 1);
}

void CircleScroll::itemRefresh(double degrees)
{
    angle = degrees;
    for (std::size_t i = 0; i < item_nodes.size(); ++i) {
        const double away = double(i) * each_angle - angle;
        Node &item = *item_nodes[i];
        item.setPosition(mirrored(circle_posX + radius * std::cos(away * Degree)),
                         height() / 2 + radius * std::sin(away * Degree));
        item.setOpacity(std::max(0.0, 255 - FadePerDegree * std::abs(away)));
        item.setScale(std::max(0.0, 1 - ShrinkPerDegree * std::abs(away)));
        item.setVisible(item.opacity() > 0);
    }
}

double CircleScroll::mirrored(double x) const
{
    return layouts().isRightToLeft() ? width() - x : x;
}
