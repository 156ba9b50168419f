#pragma once
#include "game/model/login/Login.h"
#include <functional>

// What the player sees on his way into the game. The screens fill it in when the game starts; until then, and
// in tests, the log says what would be seen.
struct Entrance {
    std::function<void()> showLoginScene;
    // "Welcome back": the game logs in again by itself.
    std::function<void()> showResumeScene;
    // The player taps one of the account's roles; `remembered` is the place of the last choice, from 1.
    std::function<void(const LoginReply &, int remembered, std::function<void(const LoginRole &)> chosen)>
        chooseRole;
    std::function<void()> dropRoleChoice; // the login has ended without one
    // Toasts, pictures on their way and textures of the game that ends.
    std::function<void()> dropGameScreens;
    // The app is too old for the data that it has fetched: that goes, and the player is sent to the store.
    std::function<void()> askForNewApp;
    // The server may play by newer data than this game: it then begins anew before the player pays a price
    // that isn't true any more.
    std::function<void()> lookForNewData;
};

Entrance &entrance();
