#pragma once
#include "engine/tree/Node.h"

// Keeps the player from tapping again while an answer is awaited: a sign turns on the button, and no tap
// counts until the answer's handler stops it, the page or window that began it is left, the line falls, or
// the time has passed.
struct WaitingView {
    static constexpr double DefaultTime = 15;

    // The sign turns on the button, or in the middle of the screen.
    static void startWaiting(const Node *button = nullptr, double seconds = DefaultTime);
    static void startWaitingHideCircle(double seconds = DefaultTime);
    // Covers only the widget's size, moved by the offset.
    static void startWaitingWithWidget(const Node &widget, double seconds = DefaultTime, Vec2 offset = {});
    static void stopWaiting();
    // Ends with the wait that goes on, such as a wish that the answer fulfils.
    static void keep(Subscription);
    // Tells the node when the wait that goes on is over, whether there is an answer, a refusal or none.
    static void whenOver(Node *, std::function<void()>);
    // Moves what startWaiting() has put up.
    static void setAreaPosition(double x, double y);
};
