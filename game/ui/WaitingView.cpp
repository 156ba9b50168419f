#include "game/ui/WaitingView.h"
#include "engine/app/Display.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "game/core/global.h"

namespace
{

constexpr int VeilDepth = 999;

// One veil a scene; it goes with its scene, and a new one comes when it is needed.
class Veil : public Node
{
public:
    Veil() { setTouchEnabled(true); }

    void cover(Vec2 place, Size area, bool shown)
    {
        setPosition(place);
        setSize(area);
        setVisible(shown);
    }
    void begin(double seconds)
    {
        global().btnStatus = false;
        end = scheduler().after(seconds, [] { WaitingView::stopWaiting(); });
    }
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
        global().btnStatus = true;
        setVisible(false);
        removeAllChildren();
    }

private:
    void onCleanup() override { rest(); }

    Subscription end;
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

Vec2 placeOf(const Node &button)
{
    return button.parent() ? button.parent()->worldPoint(button.position()) : button.position();
}

}

void WaitingView::startWaiting(const Node *button, double seconds)
{
    const Ref<Veil> view = veil();
    view->cover({}, display().size, true);
    view->begin(seconds);
    view->turnAt(button ? placeOf(*button) : display().size.center());
}

void WaitingView::startWaitingHideCircle(double seconds)
{
    const Ref<Veil> view = veil();
    view->cover({}, display().size, false);
    view->begin(seconds);
}

void WaitingView::startWaitingWithWidget(const Node &widget, double seconds, Vec2 offset)
{
    const Ref<Veil> view = veil();
    view->cover(offset, widget.size(), true);
    view->begin(seconds);
    view->turnAt(placeOf(widget));
}

void WaitingView::stopWaiting()
{
    global().btnStatus = true;
    if (const Ref<Veil> there = currentVeil.lock())
        there->rest();
}

void WaitingView::setAreaPosition(double x, double y)
{
    if (const Ref<Veil> there = currentVeil.lock())
        there->setPosition(x, y);
}
