/*
 * Holds the one set of entrance callbacks for the whole program. They start with harmless defaults
 * that only log or do nothing, so callers need no test for an empty function.
 */
#include "game/model/login/Entrance.h"
#include "engine/base/Log.h"

Entrance &entrance()
{
    static Entrance instance{
        .showLoginScene = [] { logLine("scene: login"); },
        .showResumeScene = [] { logLine("scene: welcome back"); },
        .chooseRole = [](const LoginReply &, int, const auto &) { logLine("window: choose a role"); },
        .dropRoleChoice = [] {},
        .dropGameScreens = [] {},
        .askForNewApp = [] { logLine("box: fetch the new app"); },
        .lookForNewData = [] {},
    };
    return instance;
}
