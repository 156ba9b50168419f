/*
 * Hands out one shared set of login screen callbacks by reference, so they can be replaced. The
 * defaults log or do nothing, and the default role choice never answers.
 */
#include "game/model/login/LoginScreens.h"
#include "engine/base/Log.h"

LoginScreens &loginScreens()
{
    static LoginScreens instance{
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
