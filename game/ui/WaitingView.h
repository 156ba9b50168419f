#pragma once
#include "engine/tree/Node.h"
#include "game/core/constants/ViewEventEnum.h"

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
    // There will be no answer: it is refused or lost, or the player has gone elsewhere.
    static void giveUp();
    // The wait that goes on is for this event alone: whatever else is answered meanwhile leaves it. Then the
    // player gets what he has tapped for.
    static void openWith(ViewEventEnum answer, std::function<void()> open);
    // Tells the node when the wait that goes on is over, whether there is an answer, a refusal or none.
    static void whenOver(Node *, std::function<void()>);
    // Moves what startWaiting() has put up.
    static void setAreaPosition(double x, double y);
};
