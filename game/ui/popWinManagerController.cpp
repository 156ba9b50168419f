/*
 * Keeps three queues that belong to the current scene: windows that come one after the other,
 * callbacks that wait until those have gone, and callbacks that wait until the player is free.
 * When a window goes, showNextWindow is scheduled; it makes the next window or, with none left,
 * runs the waiting callbacks. The third queue has a timer of its own, which runs only while
 * something waits in it. Before anything is queued, what waited for another scene is dropped.
 */
#include "game/ui/popWinManagerController.h"
#include "engine/base/Listeners.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/model/marches/comingAttacks.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/CloudLayer.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{
bool isPlayerFree()
{
    return looksAtCity() && !CloudLayer::isShown() && !foremostWindow() && !newGuideMgr().isGuideing() &&
           comingAttacks().empty();
}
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

void popWinManagerController::addAfterGuide(Maker maker)
{
    if (Node *current = stage().scene(); current && newGuideMgr().isGuideing())
        return current->after(1, [this, maker] { addAfterGuide(maker); });
    addToWindow(std::move(maker));
}

void popWinManagerController::afterWindows(std::function<void()> show)
{
    forgetOtherScene();
    hidden.push_back(std::move(show));
    if (!isShowing)
        showNextWindow();
}

void popWinManagerController::showNextWindow()
{
    forgetOtherScene();
    isShowing = false;
    if (!stage().scene())
        return;
    if (popwinList.empty()) {
        // Emptied before the loop, so that a callback may queue another one without changing the
        // vector being walked.
        for (const auto &show : std::exchange(hidden, {}))
            show();
        return;
    }
    const Maker maker = std::move(popwinList.front());
    popwinList.pop_front();
    const Ref<Node> window = maker();
    stage().cancelTouches(); // a finger that is down meant what the window covers now
    addWidgetToCurWindow(window, Layer::Windows);
    isShowing = true;
    // A window that goes is still on its way out: the next one comes with the next frame.
    window->whenGone([this, number = ++shown] {
        if (number == shown)
            next = scheduler().after(0, [this] { showNextWindow(); });
    });
}

void popWinManagerController::whenFree(std::function<void()> show)
{
    forgetOtherScene();
    unasked.push_back(std::move(show));
    if (glances.active())
        return; // others wait, too
    // Counts as a free glance, so that a player who is free right now needn't wait for the next
    // one.
    wasFree = true;
    glances = scheduler().every(0.5, [this] {
        forgetOtherScene();
        showUnasked();
    });
    showUnasked();
}

void popWinManagerController::whenFree(Node *asker, std::function<void()> show)
{
    whenFree(heldBy(asker, std::move(show)));
}

void popWinManagerController::showUnasked()
{
    // exchange() stores the present state and returns that of the last glance, so it takes two
    // free glances in a row to show something.
    if (!std::exchange(wasFree, isPlayerFree()))
        return; // a window may still be on its way out
    // Asked again each time, since show() may have opened a window.
    while (!unasked.empty() && isPlayerFree()) {
        const auto show = std::move(unasked.front());
        unasked.pop_front();
        show();
    }
    if (unasked.empty())
        glances.end();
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
    hidden.clear();
    unasked.clear();
    next.end();
    glances.end();
    // A window that is still on screen keeps its old number, so its going won't move a newer queue
    // on.
    ++shown;
    isShowing = false;
}
