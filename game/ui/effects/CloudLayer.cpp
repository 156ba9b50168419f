/*
 * Two mirrored cloud sprites slide in from the sides, sway together while closed, and slide out
 * before the layer removes itself. A weak reference finds the layer in use, so showing again
 * during the opening turns the same clouds back. The sway runs on the layer and the slides on the
 * sprites, so stopping a slide leaves the sway going.
 */
#include "game/ui/effects/CloudLayer.h"
#include "engine/app/Display.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>

namespace
{
constexpr double Drift = 25; // to either side
Weak<CloudLayer> shownClouds;
}

CloudLayer::CloudLayer()
{
    for (Ref<Sprite> *bank : {&left, &right}) {
        *bank = make<Sprite>("cloud.png");
        (*bank)->setAnchor(0, 0);
        (*bank)->setTouchEnabled(true); // what lies under the clouds can't be tapped
        const double higher = std::max(1.0, display().height / (*bank)->height());
        (*bank)->setScale({bank == &left ? 1.0 : -1.0, higher});
        addChild(*bank);
    }
    left->setPosition(-left->width() - Drift, 0);
    right->setPosition(display().width + right->width() + Drift, 0);
    // Closed banks rest 25 beyond the screen, so the sway takes the left one's outer edge from -50
    // to 0 and bares no border.
    setPosition(-Drift, 0);
    run(forever(sequence(ease(Ease::SineInOut, moveBy(1.5, {2 * Drift, 0})),
                         ease(Ease::SineInOut, moveBy(1.5, {-2 * Drift, 0})))));
}

void CloudLayer::show()
{
    if (!isShown()) {
        const auto layer = make<CloudLayer>();
        shownClouds = layer;
        addWidgetToCurWindow(layer, Layer::Clouds);
    }
    shownClouds.lock()->close();
}

void CloudLayer::hide()
{
    if (const auto layer = shownClouds.lock())
        layer->open();
}

bool CloudLayer::isShown()
{
    const auto layer = shownClouds.lock();
    return layer && layer->isRunning();
}

void CloudLayer::close()
{
    // A removal may be pending from open(); left alone, it would take the closed clouds away.
    opening.end();
    move(Drift);
    WaitingView::startWaitingHideCircle();
}

void CloudLayer::open()
{
    move(left->width() + Drift);
    WaitingView::startWaitingHideCircle(moveTime);
    opening = scheduler().after(moveTime, [this] { removeFromParent(); });
}

// So far out of the screen.
void CloudLayer::move(double away)
{
    // They are there a moment early: what is built behind them may hold up the next picture.
    constexpr double OnTheWay = moveTime - 0.06;
    left->stopActions();
    right->stopActions();
    left->run(moveTo(OnTheWay, {-away, 0}));
    right->run(moveTo(OnTheWay, {display().width + away, 0}));
}
