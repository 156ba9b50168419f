#pragma once
#include "engine/base/Ref.h"
#include "engine/base/Subscription.h"
#include <deque>
#include <functional>

class Node;

// Celebrations and rewards that the player should see one after the other. Each window is made when its
// turn comes, and the next one comes when it has gone, however it went.
class popWinManagerController
{
public:
    using Maker = std::function<Ref<Node>()>;
    void addToWindow(Maker);

    // Nobody waits any more; what is shown stays.
    void onCleanup();

private:
    void showNextWindow();
    void forgetOtherScene();

    Weak<Node> scene; // for which they wait, and with which they go
    std::deque<Maker> popwinList;
    Subscription next;
    int shown = 0; // counts the windows, so that only the latest is heard
    bool isShowing = false;
};

popWinManagerController &popupQueue();
