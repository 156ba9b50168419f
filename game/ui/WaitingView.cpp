/*
 * Lays a node over the screen, or over one widget, that takes the touches while an answer is
 * awaited, and turns a sign on it. The public start functions all go through wait(), which
 * replaces the former veil and clears btnStatus; the veil's cleanup sets it again. A veil goes
 * when its wish is over, when its time has passed, when the window or page behind the button is
 * gone, or by stopWaiting().
 */
#include "game/ui/WaitingView.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "game/core/Wish.h"
#include "game/core/global.h"
#include "game/core/story.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WindowBase.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{

// The window or page that a button stands on. Without a button, or when its window has closed as it asked, it
// is what lies in front.
Node *holderOf(Node *button)
{
    // A button that has left the scene ends the loop at once, and what lies in front is taken
    // instead.
    for (Node *node = button; node && button->isRunning(); node = node->parent())
        if (dynamic_cast<WindowBase *>(node) || dynamic_cast<UIViewController *>(node))
            return node;
    if (Node *window = foremostWindow())
        return window;
    return gNavigationController() ? gNavigationController()->topViewController() : nullptr;
}

// Lies over the scene as long as he waits, and goes with it.
class Veil : public Node
{
public:
    Veil(Node *button, std::optional<double> seconds)
    {
        setName(WaitingView::VeilName);
        onTouch([](TouchPhase phase, const Touch &) {
            if (phase == TouchPhase::Ended)
                tellTap("tap doesn't count: AnswerIsAwaited");
            return true;
        });
        after(seconds.value_or(WaitingView::DefaultTime), [this] { giveUp(); });
        wish->whenOver(heldBy(this, std::function([this](bool) { removeFromParent(); })));
        // Looked at a moment later rather than here, since the caller may put up the veil before
        // it sends its request. A wait with its own time skips this check.
        if (!seconds)
            after(0, [this] {
                if (!wish->isUnderWay()) // the phone itself refuses, and asks nothing
                    giveUp();
            });
        // The button is held weakly because it may be gone when this runs; holderOf() then gets
        // null and falls back to the window or page in front.
        after(0, [this, button = Weak<Node>(button)] {
            if (Node *holder = holderOf(button.get()))
                holder->whenGone(heldBy(this, std::function([this] { giveUp(); })));
        });
    }
    void giveUp()
    {
        removeFromParent();
        wish->giveUp();
    }

private:
    void onCleanup() override { global().btnStatus = true; }

    // Taken once, when the veil is made, so the veil ends with this wish and not with one that
    // becomes current later.
    const std::shared_ptr<Wish> wish = Wish::now();
};

Weak<Veil> veil;

void wait(const Node *button, std::optional<double> seconds, Vec2 place, Size area, bool isSeen = true,
          double patience = 0)
{
    // The former veil must go before btnStatus is cleared below, because its cleanup sets the flag
    // to true.
    if (const auto former = veil.lock())
        former->removeFromParent();
    const auto next = make<Veil>(const_cast<Node *>(button), seconds);
    next->setPosition(place);
    next->setSize(area);
    next->setVisible(isSeen);
    const auto sign = make<Sprite>("indicator.png");
    sign->setScale(0.5);
    sign->setPosition(button ? button->worldBox().center() : display().size.center());
    sign->run(forever(rotateBy(1, 300)));
    // With patience the touches are blocked from the start and only the sign comes later: at 1.5
    // it shows after a second and a half.
    sign->setVisible(patience == 0);
    sign->after(patience, [sign = sign.get()] { sign->setVisible(true); });
    next->addChild(sign);
    // Without a scene the veil is simply dropped, and btnStatus stays as it was.
    if (stage().scene()) {
        addWidgetToCurWindow(next, Layer::Topmost);
        global().btnStatus = false;
        veil = next;
    }
}

}

void WaitingView::startWaiting(const Node *button, std::optional<double> seconds)
{
    wait(button, seconds, {}, display().size);
}

void WaitingView::startWaitingPatiently(const Node &picture)
{
    constexpr double Patience = 1.5; // longer than a lid takes to lift
    // Naming DefaultTime, rather than leaving the time out, also leaves out the veil's check that
    // a request is under way.
    wait(&picture, DefaultTime, {}, display().size, true, Patience);
}

void WaitingView::startWaitingHideCircle(double seconds)
{
    wait(nullptr, seconds, {}, display().size, false);
}

void WaitingView::startWaitingWithWidget(const Node &widget, std::optional<double> seconds, Vec2 offset)
{
    wait(&widget, seconds, offset, widget.size());
}

void WaitingView::stopWaiting()
{
    global().btnStatus = true;
    if (const auto there = veil.lock())
        there->giveUp();
}

void WaitingView::setAreaPosition(double x, double y)
{
    if (const auto there = veil.lock())
        there->setPosition(x, y);
}
