#pragma once
#include <string>

// What the phone's login service answers. A device takes five different accounts, then no other.
struct sdkmodule {
    // The phone calls the game from now on.
    static void listen();

    static void sdkLoginCallBack(const std::string &openid);
    static void sdkLogoutCallBack();
    // Remembers a new account; false when the device has its five already.
    static bool checkMaxLoginAccount(const std::string &openid);
};
