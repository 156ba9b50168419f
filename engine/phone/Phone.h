#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

// The services that the phone has for the game, each as small as the game's use of it. Answers come later,
// on the game thread; the game sets the listeners once.
//
// A port writes the functions that this header names, and the linker tells which are missing. They take the
// place of StandIn.cpp, which has them for Linux.

class LoginService
{
public:
    struct Account {
        std::string openId, proof, userName, kind;
    };

    void logIn(); // answers with loggedIn or closed
    void logOut();
    bool isGuest() const;

    std::function<void(const Account &)> loggedIn;
    std::function<void()> loggedOut, closed;
    std::function<void(const std::string &openId)> chosen; // who will log in next
};

class StoreService
{
public:
    struct Purchase {
        std::string product, receipt;
        std::int64_t shopId = 0;
        double price = 0;
        std::string transaction;
    };
    struct Price {
        std::string product, price, symbol, currency;
    };

    // Answers with paid or failed. On Android the product's name is followed by the player, the address that
    // takes the receipt and the server, with commas between them.
    void pay(const std::string &product, std::int64_t shopId);
    void requestPrices(); // answers with priced, once a product
    // All prices in one text: records joined by "@@", their product, price and symbol by "__".
    std::string priceList() const;

    std::function<void(const Purchase &)> paid;
    std::function<void(const std::string &reason)> failed;
    std::function<void(const Price &)> priced;
};

class NoticeService
{
public:
    void schedule(double delay, const std::string &text, const std::string &key, std::int64_t player);
    void remove(const std::string &key, std::int64_t player);
    void askPermission();
    std::string pushToken() const;

    std::function<void()> tokenChanged;
};

class AnalyticsService
{
public:
    void event(const std::string &id, const std::string &value);

    // Where the phone counts these by themselves (iOS).
    struct Purchase {
        std::string product, receipt, currency;
        double price = 0;
    };
    void purchase(const Purchase &);
    void socialPurchase(double price, const std::string &currency);
    void castleLevel(int level);
};

class FingerprintService
{
public:
    enum class Answer { Success, Failure, Cancel };

    bool supported() const;
    void check();

    std::function<void(Answer)> answered;
};

class SharingService
{
public:
    struct Post {
        std::string link, title, subtitle, picture, description;
    };

    void share(const Post &);

    std::function<void()> shared;
};

class AlertService
{
public:
    // Works before there is any game screen; an alert that is still open is closed. The listener learns
    // which button was pressed, counted from 1. The back key stands for the last one, if none is named.
    void show(const std::string &title, const std::string &message, std::vector<std::string> buttons,
              std::function<void(int button)> pressed, int back = 0);
    // True: the alert has taken it, and the screen behind it never hears of it.
    bool takeBackKey();
};

// What else the phone opens over the game. Nothing comes back from there.
class OutsideService
{
public:
    void openAddress(const std::string &url); // in the browser or the store
    void openHelpDesk(const std::vector<std::string> &values);
    void showLeaderboard(const std::string &board, std::int64_t score);
    void leaveGame(); // ends the program
};

struct Phone {
    LoginService login;
    StoreService store;
    NoticeService notices;
    AnalyticsService analytics;
    FingerprintService fingerprint;
    SharingService sharing;
    AlertService alert;
    OutsideService outside;

    std::string platform() const; // "android", "ios" or "mac"
    bool isAndroid() const { return platform() == "android"; }
    bool isIos() const { return platform() == "ios"; }
    std::string channel() const;
    std::string language() const; // "en", "zh-Hans", "zh-Hant", "ar"...
    std::string appVersion() const;
};

Phone &phone();
