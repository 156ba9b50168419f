#pragma once
#include <cstdint>
#include <limits>
#include <map>
#include <string>

// Where the game stands between login and play.
enum class gameStatusEnum {
    EnterLogin = 0,
    Home = 1,            // the main screen, or the opening film
    EnterForeground = 4, // back from the background without a connection: log in again
    Disconnect = 5,      // thrown out, or the line is dead
    Reconnect = 6,       // the player agreed to log in again
    Connecting = 7,
};

// What many features share and no manager owns. It lives as long as the program; a logout resets nothing.
struct Global {
    gameStatusEnum gameStatus = gameStatusEnum::EnterLogin;
    bool btnStatus = true;  // buttons react
    bool inMainCity = true; // the main screen shows the city, not the map
    std::string openid;     // the account
    std::string DN;         // web host of the chosen server
    std::int64_t playerid = 0;
    bool openUseCenter = false; // the login was asked for by the account button
    // When the latest login went through, also one that was repeated unseen, on the scheduler's clock.
    double lastLogin = std::numeric_limits<double>::lowest();

    // A purchase in the phone's store that waits for the server's word.
    struct Purchase {
        bool isAppleRecharge = false;
        std::string ApplePruductID, AppleReceipt;
        double ApplePrice = 0;
    } purchase;
    std::string symbol, moneyCode; // the store's currency
    // What the phone's store asks for its products, where the player is.
    struct StorePrice {
        std::string price, symbol, codeSym;
    };
    std::map<std::string, StorePrice> storePrices; // by product
};

Global &global();

// How a game server does, as the list of servers says.
enum class svStatus { new_ = 1, full = 2, maintain = 3, limit = 4, normal = 5, new_default = 6 };

// The steps of a login that the statistics count.
struct login_event_str {
    static constexpr const char *RequesetServerList = "RequesetServerList";
    static constexpr const char *RequestServerListRetry = "RequestServerListRetry";
    static constexpr const char *RequestServerListFailed = "RequestServerListFailed";
    static constexpr const char *RequestServerListSuccess = "RequestServerListSuccess";
    static constexpr const char *OpenLoginView = "OpenLoginView";
    static constexpr const char *StartLogin = "StartLogin";
    static constexpr const char *GetLoginOpenIDSuccess = "GetLoginOpenIDSuccess";
    static constexpr const char *RequestInitData = "RequestInitData";
    static constexpr const char *Register_Event = "Register_SDK";
    static constexpr const char *login_gateway_check_before = "LoginGatewayCheckBefore";
    static constexpr const char *login_gateway_check_finish = "LoginGatewayCheckFinish";
    static constexpr const char *gateway_check = "GateWayCheck";
    static constexpr const char *gateway_check_finish = "GatewayCheckFinish";
    static constexpr const char *enter_main_scene_finish = "LoginCompletion";
};
