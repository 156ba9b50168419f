#include "game/ui/HastyFinger.h"
#include "engine/tree/Action.h"
#include "engine/widget/CheckBox.h"
#include "game/model/goods/ItemCenter.h"
#include "game/ui/WaitingView.h"

namespace
{
constexpr double Quick = 0.35, Reading = 1, Insisting = 3; // seconds
}

bool HastyFinger::showsPrice(const Widget &widget)
{
    const auto *button = dynamic_cast<const Button *>(&widget);
    const PicturePtr picture = button ? button->picture() : nullptr;
    return picture && picture->name.starts_with("btn_gold");
}

HastyFinger::View::View()
{
    for (const auto &[node, place] : stage().targets())
        if (const auto *button = dynamic_cast<Button *>(node)) {
            const bool changesWithEachTap = dynamic_cast<CheckBox *>(node) || !button->picture();
            things.push_back(
                {place, {node->name() + (changesWithEachTap ? "/" : button->picture()->name), {}}});
        } else if (!node->passesTouches() && node->name() != WaitingView::VeilName) {
            things.push_back({place, {"", node}});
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
        stays = latest.isNear(touch.point);
        isQuick = stays && now < latest.time + Quick;
        if (!isQuick)
            met = View();
    } else if (phase == TouchPhase::Ended && !touch.dragged()) {
        latest = {touch.point, now};
    }
}

// He reads it for as long as he has waited for it, but for a second at most. Before it is there, a tap means
// the same order, and Svrconn doesn't send that again.
bool HastyFinger::Payment::isAnswerUnread() const
{
    const auto answered = order->answered();
    return answered && scheduler().now() < *answered + std::clamp(*answered - time, Quick, Reading);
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
    const bool isButton = dynamic_cast<const Button *>(&widget) != nullptr, isPrice = showsPrice(widget);
    if (itemCenter().isOrderInDoubt() && (isPrice || (isButton && stays)))
        return shakeHead(widget); // he may be giving that order again

    const View now;
    const auto isSame = [&](const View &then) { return then.at(point) == now.at(point); };
    const auto hasSeenIt = [&](double seconds) {
        const auto looks = std::lround(seconds * LooksASecond);
        return std::ranges::all_of(lately | std::views::reverse | std::views::take(looks), isSame);
    };
    const bool wasThere = isSame(met);
    const bool hasPaid = !paid.empty() && paid.back().time >= met.time; // with one of these quick taps
    if (isPrice) {
        const bool isRead = wasThere && (!stays || hasSeenIt(Reading));
        const bool isAnswerUnread = std::ranges::any_of(
            paid, [=](const Payment &each) { return each.isNear(point) && each.isAnswerUnread(); });
        if (!isRead || hasPaid || isAnswerUnread)
            return shakeHead(widget);
        std::erase_if(paid, [](const Payment &each) {
            return !each.order->isOrderUnderWay() && !each.isAnswerUnread();
        });
        paid.push_back({{point, now.time}, Wish::now()});
        Wish::now()->isPayment = true;
    } else if (isQuick && (hasPaid || !(wasThere || hasSeenIt(isButton ? Insisting : Quick)))) {
        return false; // but a speech is soon tapped away
    }
    lately = {now};
    return true;
}
