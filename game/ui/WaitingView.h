#pragma once
#include "engine/tree/Node.h"
#include <optional>

// Keeps the player from tapping again while an answer is awaited: a sign turns on the button, and no tap
// counts until all that was asked with the same tap is answered, refused or lost, the page or window that
// began it is left, or the time has passed. Nobody has to end it.
struct WaitingView {
    static constexpr double DefaultTime = 15;
    static constexpr const char *VeilName = "waiting"; // of what lies over the screen meanwhile

    // The sign turns on the button, or in the middle of the screen. With a time of its own, a wait stands so
    // long though the server is asked nothing, as for the store.
    static void startWaiting(const Node *button = nullptr, std::optional<double> seconds = {});
    // The player likes to look at the picture: the sign comes before it only when the answer is late.
    static void startWaitingPatiently(const Node &picture);
    static void startWaitingHideCircle(double seconds = DefaultTime);
    // Covers only the widget's size, moved by the offset.
    static void startWaitingWithWidget(const Node &widget, std::optional<double> seconds = {},
                                       Vec2 offset = {});
    // Whatever comes of it, the player doesn't wait any more.
    static void stopWaiting();

    // Came with the game's design; nothing depends on it today.
    // Moves what startWaiting() has put up.
    static void setAreaPosition(double x, double y);
};
