#include "game/ui/WaitingView.h"
#include "engine/app/Display.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "game/core/Wish.h"
#include "game/core/global.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WindowBase.h"

namespace
{

constexpr int VeilDepth = 999;

// The window or page that a button stands on. Without a button, or when its window has closed as it asked, it
// is what lies in front.
Node *holderOf(Node *button)
{
    for (Node *node = button; node && button->isRunning(); node = node->parent())
        if (dynamic_cast<WindowBase *>(node) || dynamic_cast<UIViewController *>(node))
            return node;
    if (Node *window = foremostWindow())
        return window;
    return gNavigationController() ? gNavigationController()->topViewController() : nullptr;
}

// One veil a scene; it goes with its scene, and a new one comes when it is needed.
class Veil : public Node
{
public:
    Veil()
    {
        setTouchEnabled(true);
        everyFrame([this](double) {
            if (holderStays && !*holderStays)
                rest();
        });
    }

    void cover(Vec2 place, Size area, bool shown)
    {
        setPosition(place);
        setSize(area);
        setVisible(shown);
    }
    void begin(const Node *button, double seconds)
    {
        global().btnStatus = false;
        holderStays.reset();
        tellOver();
        std::erase_if(wishes, [](const auto &wish) { return !wish->isUnderWay(); });
        wishes.push_back(Wish::now());
        wishes.back()->whenOver(heldBy(this, std::function([this] {
                                           if (std::ranges::all_of(wishes, &Wish::isOver))
                                               rest();
                                       })));
        after(0, [this, button = Weak<Node>(const_cast<Node *>(button))] {
            if (Node *holder = global().btnStatus ? nullptr : holderOf(button.lock().get())) {
                holderStays = std::make_shared<bool>(true);
                holder->keep(Subscription(holderStays));
            }
        });
        end = scheduler().after(seconds, [] { WaitingView::giveUp(); });
    }
    bool awaitsAnswer() const { return std::ranges::any_of(wishes, &Wish::isUnderWay); }
    void tellWhenOver(std::function<void()> listener) { listeners.push_back(std::move(listener)); }
    void turnAt(Vec2 place)
    {
        removeAllChildren();
        auto sign = make<Sprite>("indicator.png");
        sign->setScale(0.5);
        sign->setPosition(place);
        sign->run(forever(rotateBy(1, 300)));
        addChild(sign);
    }
    void rest()
    {
        end.end();
        holderStays.reset();
        for (const auto &wish : std::exchange(wishes, {}))
            wish->forget();
        tellOver();
        global().btnStatus = true;
        setVisible(false);
        removeAllChildren();
    }

private:
    void onCleanup() override { rest(); }
    void tellOver()
    {
        for (auto &listener : std::exchange(listeners, {}))
            scheduler().after(0, std::move(listener)).detach();
    }

    Subscription end;
    // For whose answers the player waits. One that has asked nothing keeps him waiting for its time.
    std::vector<std::shared_ptr<Wish>> wishes;
    std::vector<std::function<void()>> listeners;
    std::shared_ptr<bool> holderStays; // nothing while nobody holds the wait
};

Weak<Veil> currentVeil;

Ref<Veil> veil()
{
    if (const Ref<Veil> there = currentVeil.lock();
        there && there->parent() && there->parent() == stage().scene())
        return there;
    auto made = make<Veil>();
    if (Node *scene = stage().scene())
        scene->addChild(made, VeilDepth);
    currentVeil = made;
    return made;
}

}

void WaitingView::startWaiting(const Node *button, double seconds)
{
    const Ref<Veil> view = veil();
    view->cover({}, display().size, true);
    view->begin(button, seconds);
    view->turnAt(button ? button->worldBox().center() : display().size.center());
}

void WaitingView::startWaitingHideCircle(double seconds)
{
    const Ref<Veil> view = veil();
    view->cover({}, display().size, false);
    view->begin(nullptr, seconds);
}

void WaitingView::startWaitingWithWidget(const Node &widget, double seconds, Vec2 offset)
{
    const Ref<Veil> view = veil();
    view->cover(offset, widget.size(), true);
    view->begin(&widget, seconds);
    view->turnAt(widget.worldBox().center());
}

void WaitingView::stopWaiting()
{
    if (const Ref<Veil> there = currentVeil.lock(); !there || !there->awaitsAnswer())
        giveUp();
}

void WaitingView::giveUp()
{
    global().btnStatus = true;
    if (const Ref<Veil> there = currentVeil.lock())
        there->rest();
}

void WaitingView::whenOver(Node *node, std::function<void()> listener)
{
    veil()->tellWhenOver(heldBy(node, std::move(listener)));
}

void WaitingView::setAreaPosition(double x, double y)
{
    if (const Ref<Veil> there = currentVeil.lock())
        there->setPosition(x, y);
}
