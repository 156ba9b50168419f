#include "game/ui/HastyFinger.h"
#include "engine/tree/Action.h"
#include "engine/widget/CheckBox.h"
#include "game/model/goods/ItemCenter.h"
#include "game/ui/WaitingView.h"
#include <cmath>
#include <ranges>

namespace
{
constexpr double Glance = 0.2, Quick = 0.35, Calm = 0.8, Reading = 1, Insisting = 3; // seconds

bool isLetter(char each)
{
    return std::isalpha(static_cast<unsigned char>(each)) || (each & 0x80);
}
}

HastyFinger::View::View()
{
    for (const auto &[node, place] : stage().targets())
        if (const auto *button = dynamic_cast<Button *>(node)) {
            const bool changesWithEachTap = dynamic_cast<CheckBox *>(node) || !button->picture();
            std::string look = node->name() + (changesWithEachTap ? "/" : button->picture()->name);
            std::ranges::copy_if(button->text(), std::back_inserter(look), isLetter); // numbers may run
            things.push_back({place, {{look, {}}, button->takes()}});
        } else if (!node->passesTouches() && node->name() != WaitingView::VeilName) {
            things.push_back({place, {{"", node}}});
        }
}

HastyFinger::View::Thing HastyFinger::View::at(Vec2 point) const
{
    const auto found =
        std::ranges::find_if(things, [&](const auto &each) { return each.first.contains(point); });
    return found == things.end() ? Thing() : found->second;
}

void HastyFinger::watch()
{
    lately.emplace_back();
    if (lately.size() > Insisting * LooksASecond)
        lately.pop_front();
}

void HastyFinger::touched(TouchPhase phase, const Touch &touch)
{
    const double now = scheduler().now();
    if (phase == TouchPhase::Began) {
        before = latest;
        pressed = now;
        const double rested = before.isNear(touch.point) ? now - before.time : Insisting;
        if (rested >= Quick)
            met = View();
        if (rested >= Reading)
            told.reset();
    } else if (phase == TouchPhase::Ended && !touch.dragged()) {
        latest = {touch.point, now};
    }
}

// Who has only waited for it sees it at once. Who has tapped since reads it for as long as it took, but for a
// second at most. Before it is there, a tap means the same order, and Svrconn doesn't send that again.
bool HastyFinger::isAnswerUnread(const Payment &payment) const
{
    const auto answered = payment.order->answered();
    if (!answered)
        return false;
    const bool hasTapped = before.time > payment.time;
    const double reading = hasTapped ? std::clamp(*answered - payment.time, Quick, Reading) : Quick;
    return pressed < *answered + reading;
}

// So he sees that his tap came too soon.
static bool shakeHead(Widget &widget)
{
    constexpr int Shaking = 1;
    if (!widget.isActing(Shaking))
        widget.run(sequence(rotateBy(0.05, -3), rotateBy(0.1, 6), rotateBy(0.05, -3)), Shaking);
    return false;
}

bool HastyFinger::means(Widget &widget, Vec2 point)
{
    const auto *button = dynamic_cast<const Button *>(&widget);
    const bool isButton = button != nullptr, isPrice = isButton && button->isPrice();
    const bool stays = before.isNear(point);
    if (itemCenter().isOrderInDoubt() && (isPrice || (isButton && stays)))
        return shakeHead(widget); // he may be giving that order again

    const View now;
    const View::Thing thing = now.at(point);
    const auto hasSeen = [&](const auto &what, double seconds) {
        const auto looks = std::lround(seconds * LooksASecond);
        return std::ranges::all_of(
            lately | std::views::reverse | std::views::take(looks),
            [&](const View &then) { return std::invoke(what, then.at(point)) == std::invoke(what, thing); });
    };
    constexpr std::identity it;
    constexpr auto itsLook = &View::Thing::look;
    const bool wasThere = met.at(point).look == thing.look, isQuick = met.time < pressed;
    const bool hasPaid = !paid.empty() && paid.back().time >= met.time; // with one of these quick taps
    if (isPrice) {
        const bool wasInFront = met.time > stage().inFrontSince + Glance; // not only by this click
        const bool seemsFree = freeButton.get() == &widget && pressed < before.time + Calm; // to him, still
        const bool isRead =
            wasInFront && wasThere && (!stays || hasSeen(it, seemsFree ? Insisting : Reading));
        const bool hasNews = std::ranges::any_of(
            paid, [&](const Payment &each) { return each.isNear(point) && isAnswerUnread(each); });
        if (!isRead || hasPaid || hasNews)
            return shakeHead(widget);
        paid.push_back({{point, now.time}, Wish::now()});
        Wish::now()->isPayment = true;
    } else if (isQuick && (hasPaid || !(wasThere || hasSeen(itsLook, isButton ? Insisting : Quick)))) {
        return false; // but a speech is soon tapped away
    } else if (widget.takes() && stays && pressed < before.time + Calm && !hasSeen(it, Reading)) {
        told = told.value_or(now.time);
        if (pressed < *told + Quick)
            return shakeHead(widget);
    }
    if (isButton)
        freeButton = isPrice ? nullptr : &widget;
    lately = {now};
    return true;
}
