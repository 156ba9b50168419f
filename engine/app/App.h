#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Subscription.h"
#include <functional>
#include <optional>
#include <string>

class Canvas;
struct SDL_Window;

// The program around the game: its window, the frame loop, and what the phone tells it.
class App
{
public:
    struct Options {
        std::string title = "Kingdom";
        std::string icon;           // a square picture, by its full path
        std::optional<Size> window; // without one it is a phone that fills the desktop's height
        // Instead of playing, run for some seconds without a window and keep the last picture.
        std::string picture;
        double pictureAfter = 1;
        bool inRealTime = false; // for a picture of what comes over the network
    };

    // Calls "start" once the display is fitted, then runs until quit().
    int run(const Options &, const std::function<void()> &start);
    void quit() { quitting = true; }

    // The app leaves the screen, or comes back.
    void setAway(bool);
    std::function<void()> onBackground, onForeground;

private:
    void play(Canvas &, SDL_Window *);
    void handleEvents(Canvas &);

    bool quitting = false, away = false;
};

App &app();
