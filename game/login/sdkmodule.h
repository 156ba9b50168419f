#pragma once
#include <string>

// What the phone tells the game. A device takes five different accounts, then no other.
struct sdkmodule {
    // The phone calls the game from now on.
    static void listen();

    static void sdkLoginCallBack(const std::string &openid);
    static void sdkLogoutCallBack();
    // Remembers a new account; false when the device has its five already.
    static bool checkMaxLoginAccount(const std::string &openid);

    // The game goes to the background: the phone gets its notices.
    static void initPushData();
    // And back: the game goes on, or logs in again where the line has died.
    static void EnterForeground();

private:
    static void enterForegroundCallBack(bool lineDied);
};
