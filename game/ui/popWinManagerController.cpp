#include "game/ui/popWinManagerController.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"

namespace
{
constexpr int WindowDepth = 99;
}

popWinManagerController &popupQueue()
{
    static popWinManagerController instance;
    return instance;
}

void popWinManagerController::addToWindow(Maker maker)
{
    forgetOtherScene();
    popwinList.push_back(std::move(maker));
    if (!isShowing)
        showNextWindow();
}

void popWinManagerController::showNextWindow()
{
    forgetOtherScene();
    isShowing = false;
    if (popwinList.empty() || !stage().scene())
        return;
    const Maker maker = std::move(popwinList.front());
    popwinList.pop_front();
    const Ref<Node> window = maker();
    stage().scene()->addChild(window, WindowDepth);
    isShowing = true;
    // A window that goes is still on its way out: the next one comes with the next frame.
    window->whenGone([this, number = ++shown] {
        if (number == shown)
            next = scheduler().after(0, [this] { showNextWindow(); });
    });
}

void popWinManagerController::forgetOtherScene()
{
    if (scene.lock().get() != stage().scene())
        onCleanup();
    scene = Weak<Node>(stage().scene());
}

void popWinManagerController::onCleanup()
{
    popwinList.clear();
    next.end();
    ++shown;
    isShowing = false;
}
