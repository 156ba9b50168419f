#pragma once
#include <functional>
#include <string>
#include <string_view>

// The console. Nothing is written to a file or sent.
void logLine(std::string_view text);
void logError(std::string_view text);
// For what would otherwise be said every frame: each text is logged once a run.
void logOnce(std::string_view text);

// For the catch block of guarded().
void tellCaughtError();

// Runs a callback of the game. An error ends the callback and nothing else: it is logged and handed to
// the one error hook, and the frame loop goes on.
template <class Callback>
void guarded(Callback &&callback)
{
    try {
        callback();
    } catch (...) {
        tellCaughtError();
    }
}

struct CaughtError {
    std::string message, trace;
};
void onCaughtError(std::function<void(const CaughtError &)> hook);
