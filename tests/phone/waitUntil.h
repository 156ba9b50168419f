#pragma once
#include <chrono>
#include <functional>

struct Pace {
    double frame = 1 / 60.0;          // seconds of the game's time
    std::chrono::milliseconds nap{1}; // after each frame, for what takes real time: sockets, other threads
};

// Lets frames pass until it is true; false if it isn't after so many seconds of the game's time.
bool waitUntil(const std::function<bool()> &isTrue, double seconds = 30, const Pace & = {});
