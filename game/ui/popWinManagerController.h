#pragma once
#include "engine/base/Ref.h"
#include "engine/base/Subscription.h"
#include <deque>
#include <functional>
#include <vector>

class Node;

// What the player should see one after the other. Each window is made when its turn comes, and the next one
// comes when it has gone, however it went.
class popWinManagerController
{
public:
    using Maker = std::function<Ref<Node>()>;
    void addToWindow(Maker);
    // News that would come between the steps of a guide; who skips it closes the window in front.
    void addAfterGuide(Maker);
    // What such a window would hide: at once, or when the last one has gone.
    void afterWindows(std::function<void()> show);

    // What comes to the player unasked, such as a greeting or the adviser. It waits until he looks at his
    // city, no window is open, no guide runs and nobody marches on him; then "show" opens it, or nothing if
    // it has lost its point.
    void whenFree(std::function<void()> show);
    void whenFree(Node *asker, std::function<void()> show); // as long as he is there

    // Nobody waits any more; what is shown stays.
    void onCleanup();

private:
    void showNextWindow();
    void showUnasked();
    void forgetOtherScene();

    Weak<Node> scene; // for which they wait, and with which they go
    std::deque<Maker> popwinList;
    std::vector<std::function<void()>> hidden;
    Subscription next;
    std::deque<std::function<void()>> unasked;
    Subscription glances; // at whether he is free
    bool wasFree = true;  // at the last one
    int shown = 0;        // counts the windows, so that only the latest is heard
    bool isShowing = false;
};

popWinManagerController &popupQueue();
