#include "game/ui/effects/CloudLayer.h"
#include "engine/app/Display.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{

Weak<CloudLayer> shownClouds;
constexpr double away = 982; // as high as the clouds are

}

CloudLayer::CloudLayer()
{
    for (Ref<Sprite> *cloud : {&upper, &lower}) {
        *cloud = make<Sprite>("cloud.png");
        (*cloud)->setAnchor(0.5, 1);
        (*cloud)->setTouchEnabled(true); // what lies under the clouds can't be tapped
        addChild(*cloud);
    }
    lower->setScale({1, -1});
    upper->setPosition(display().cx, display().height + away);
    lower->setPosition(display().cx, -away);
}

void CloudLayer::show()
{
    constexpr int aboveLoading = 255;
    if (!isShown()) {
        const auto layer = make<CloudLayer>();
        shownClouds = layer;
        addWidgetToCurWindow(layer, aboveLoading);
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
    opening.end();
    upper->stopActions();
    lower->stopActions();
    upper->run(moveTo(moveTime, {display().cx, display().height}));
    lower->run(moveTo(moveTime, {display().cx, 0}));
    WaitingView::startWaitingHideCircle();
}

void CloudLayer::open()
{
    upper->stopActions();
    lower->stopActions();
    upper->run(moveTo(moveTime, {display().cx, display().height + away}));
    lower->run(moveTo(moveTime, {display().cx, -away}));
    WaitingView::startWaitingHideCircle(moveTime);
    opening = scheduler().after(moveTime, [this] { removeFromParent(); });
}
