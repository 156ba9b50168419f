#include "game/ui/HastyFinger.h"
#include "engine/tree/Action.h"
#include "engine/widget/CheckBox.h"
#include "game/core/global.h"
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

// A tap at 2.2 s, where he has bought something at 0 s:
//   no answer yet                 it means the same order, which Svrconn doesn't send again.
//   answered at 2 s               unread until 2.35 s, as he has only waited for it.
//   the same, and a tap at 1 s    unread until 3 s: he was tapping on. A quicker answer is read sooner.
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
static void shakeHead(Widget &widget)
{
    constexpr int Shaking = 1;
    if (!widget.isActing(Shaking))
        widget.run(sequence(rotateBy(0.05, -3), rotateBy(0.1, 6), rotateBy(0.05, -3)), Shaking);
}

const char *HastyFinger::refusal(Widget &widget, Vec2 point)
{
    const auto *button = dynamic_cast<const Button *>(&widget);
    const bool isButton = button != nullptr, isPrice = isButton && button->isPrice();
    const bool isSamePlace = before.isNear(point), isSoon = pressed < before.time + Calm;
    const bool isQuick = met.time < pressed; // one of several, and this isn't the first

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
    const bool wasThere = met.at(point).look == thing.look;
    const bool seemsFree = isSoon && freeButton.get() == &widget;
    const bool hasPaid = !paid.empty() && paid.back().time >= met.time;
    const bool hasNews = std::ranges::any_of(
        paid, [&](const Payment &each) { return each.isNear(point) && isAnswerUnread(each); });
    const bool takesAnother = widget.takes() && isSamePlace && isSoon && !hasSeen(it, Reading);

    enum Manner { ShakesHead, ShakesOnce, Silent };
    const struct {
        const char *name;
        bool refuses;
        Manner manner = ShakesHead;
    } rules[] = {
        // He has ordered something, and a sign turns until the answer has come.
        {"AnswerIsAwaited", !global().btnStatus, Silent},
        // "Buy", and the line falls. Back on it he taps "Buy" again, and only then sees what he has got.
        {"MayHaveBeenDone", itemCenter().isOrderInDoubt() && (isPrice || (isButton && isSamePlace))},
        // He clicks on the game's window, as another one lies over it, and hits a price.
        {"WindowCameToFront", isPrice && met.time <= stage().inFrontSince + Glance},
        // His finger is down on "Help", which becomes "Finish: 50 gold" before he lifts it.
        {"PriceCameMeanwhile", isPrice && !wasThere},
        // A double click on "Unlock", which is "Open: 50 gold" by the second one. He reads that for a second.
        {"PriceIsUnread", isPrice && isSamePlace && !hasSeen(it, Reading)},
        // "Draw: free", he taps the hero away and taps on. It is "Draw: 300 gold" by now.
        {"SeemsFree", isPrice && isSamePlace && seemsFree && !hasSeen(it, Insisting)},
        // He drums on "Buy", whose page closes at once, and hits whatever lay under it.
        {"PaidAlready", hasPaid && (isPrice || isQuick), isPrice ? ShakesHead : Silent},
        // "Buy", and nothing happens for two seconds. The answer comes just before he taps again.
        {"AnswerIsUnread", isPrice && hasNews},
        // A double click on "Upgrade", whose window closes, and "Train" lies under the second one. What is no
        // button, such as a speech, is soon tapped away.
        {"CameMeanwhile", !isPrice && isQuick && !wasThere && !hasSeen(itsLook, isButton ? Insisting : Quick),
         Silent},
        // A double click on "Use", and the list has moved up: the second one would use something else. He is
        // told so once, and who taps on means it.
        {"TakesAnother", !isPrice && takesAnother && pressed < told.value_or(now.time) + Quick, ShakesOnce},
    };
    for (const auto &rule : rules)
        if (rule.refuses) {
            if (rule.manner != Silent)
                shakeHead(widget);
            if (rule.manner == ShakesOnce)
                told = told.value_or(now.time);
            return rule.name;
        }

    if (isPrice) {
        paid.push_back({{point, now.time}, Wish::now()});
        Wish::now()->isPayment = true;
    }
    if (isButton)
        freeButton = isPrice ? nullptr : &widget;
    lately = {now};
    return nullptr;
}
