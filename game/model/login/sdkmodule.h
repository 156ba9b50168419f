#pragma once
#include "engine/phone/Phone.h"
#include "game/core/ViewEvent.h"
#include <string>

inline constexpr ViewEvent<> event_login_account_success, event_close_login_view;
inline constexpr ViewEvent<> event_enter_background; // the game leaves the screen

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

    // The player has paid in the phone's store: the server hears of it, and credits the gold.
    static void rechargeSuccess(const StoreService::Purchase &);
    static void rechargeFail(const std::string &reason);
    static void rechargePrice(const StoreService::Price &);
    static void sdkShareSuccess();

private:
    static void enterForegroundCallBack(bool lineDied);
};
