#include "game/ui/HastyFinger.h"
#include "engine/tree/Action.h"
#include "engine/widget/CheckBox.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/WaitingView.h"

namespace
{
constexpr double NobodyReadsIn = 0.35, Reading = 1; // seconds
}

bool HastyFinger::showsPrice(const Widget &widget)
{
    const auto *button = dynamic_cast<const Button *>(&widget);
    const PicturePtr picture = button ? button->picture() : nullptr;
    return picture && (picture->name == "btn_gold.png" || picture->name == "wheel_hub.png");
}

bool HastyFinger::Tap::isJustBefore(Vec2 other) const
{
    return isNear(other) && scheduler().now() < time + NobodyReadsIn;
}

bool HastyFinger::Tap::isNear(Vec2 other) const
{
    constexpr double SameSpot = 80; // the design's points
    return (other - point).length() < SameSpot;
}

HastyFinger::Sights HastyFinger::lookAround()
{
    Sights seen;
    for (const auto &[node, place] : stage().targets())
        if (const auto *button = dynamic_cast<Button *>(node)) {
            const bool changesWithEachTap = dynamic_cast<CheckBox *>(node) || !button->picture();
            seen.push_back(
                {place, {node->name() + (changesWithEachTap ? "/" : button->picture()->name), {}}});
        } else if (!node->passesTouches() && node->name() != WaitingView::VeilName) {
            seen.push_back({place, {"", node}});
        }
    return seen;
}

HastyFinger::Sight HastyFinger::foremost(const Sights &sights, Vec2 point)
{
    const auto found =
        std::ranges::find_if(sights, [&](const auto &each) { return each.first.contains(point); });
    return found == sights.end() ? Sight() : found->second;
}

void HastyFinger::watch()
{
    lately.push_back(lookAround());
    if (lately.size() > LooksASecond)
        lately.pop_front();
}

void HastyFinger::touched(TouchPhase phase, const Touch &touch)
{
    if (phase == TouchPhase::Began)
        stays = latest.isNear(touch.point);
    const double now = scheduler().now();
    if (!global().btnStatus) {
        meant.time = now; // he still means the same
        drums = drums || phase == TouchPhase::Began;
    } else if (phase == TouchPhase::Began && !latest.isJustBefore(touch.point)) {
        met = lookAround();
        meant = {};
    } else if (phase == TouchPhase::Ended && !touch.dragged()) {
        latest = {touch.point, latest.isNear(touch.point) ? std::max(latest.time, now) : now};
    }
}

bool HastyFinger::isPaying() const
{
    // A page that opens only asks.
    return order && order->isOrderUnderWay() && scheduler().now() < ordered.time + WaitingView::DefaultTime;
}

void HastyFinger::wait()
{
    const double now = scheduler().now();
    if (!global().btnStatus) {
        latest.time = answered = now; // he hasn't read the answer yet
        if (!meant.isJustBefore(meant.point))
            met = lookAround(); // but what lies under the sign
    } else if (isPaying() && now > ordered.time + NobodyReadsIn) {
        answeredUnseen = now;
    }
}

// So he sees that his tap came too soon.
void HastyFinger::shakeHead(const Widget &widget)
{
    constexpr int Shaking = 1;
    const auto targets = stage().targets();
    const auto target = std::ranges::find(targets, &widget, &Stage::Target::node);
    if (target != targets.end() && !target->node->isActing(Shaking))
        target->node->run(sequence(rotateBy(0.05, -3), rotateBy(0.1, 6), rotateBy(0.05, -3)), Shaking);
}

bool HastyFinger::means(const Widget &widget, Vec2 point)
{
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    if (gold < meant.gold && widget.covers(meant.point))
        return false; // he has paid here

    const Sights seen = lookAround();
    const auto wasOther = [&, now = foremost(seen, point)](const Sights &then) {
        return foremost(then, point) != now;
    };
    const bool isButton = dynamic_cast<const Button *>(&widget) != nullptr, isPrice = showsPrice(widget);
    const bool isNewPrice = isPrice && stays && std::ranges::any_of(lately, wasOther);
    const bool isGivenAgain = (isPrice || (isButton && stays)) && itemCenter().isOrderInDoubt();
    const double unread = scheduler().now() - Reading;
    const bool comesBack = stays || ordered.isNear(point);
    const bool isPaidTwice = isPrice && (isPaying() || (comesBack && unread < answeredUnseen) ||
                                         (drums && stays && unread < answered));
    if (isNewPrice || isGivenAgain || isPaidTwice) {
        shakeHead(widget); // he hasn't read it yet
        return false;
    }

    if ((isButton || meant.isJustBefore(point)) && wasOther(met))
        return false; // he means what has gone

    meant = {point, scheduler().now(), gold};
    drums = false;
    answeredUnseen = -1; // what he sees from now on tells him
    lately = {seen};
    if (isPrice) {
        order = Wish::now();
        ordered = meant;
    }
    return true;
}
