#pragma once
#include "engine/tree/Node.h"

// Keeps the player from tapping again while an answer is awaited: a sign turns on the button, and no tap
// counts until all that was asked with the same tap is answered, refused or lost, the page or window that
// began it is left, or the time has passed. Nobody has to end it. Where nothing is asked, as while a reel
// spins, it lasts for its time or until stopWaiting().
struct WaitingView {
    static constexpr double DefaultTime = 15;

    // The sign turns on the button, or in the middle of the screen.
    static void startWaiting(const Node *button = nullptr, double seconds = DefaultTime);
    static void startWaitingHideCircle(double seconds = DefaultTime);
    // Covers only the widget's size, moved by the offset.
    static void startWaitingWithWidget(const Node &widget, double seconds = DefaultTime, Vec2 offset = {});
    // Leaves a wait for an answer alone.
    static void stopWaiting();
    // The player has gone elsewhere, or has waited for too long.
    static void giveUp();
    // Tells the node when the wait that goes on is over, whether there is an answer, a refusal or none.
    static void whenOver(Node *, std::function<void()>);
    // Moves what startWaiting() has put up.
    static void setAreaPosition(double x, double y);
};
