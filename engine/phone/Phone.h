#pragma once
#include "engine/base/Subscription.h"
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// The services that the phone has for the game, each as small as the game's use of it. Answers come later,
// on the game thread; the game sets the listeners once. Phone.cpp stands in for the phone on this machine: it
// answers as a phone would, keeps what it was asked where tests can read it, and does as they say. A port to
// a phone brings another one.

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

    bool closes = false; // the player closes the login page instead
    // After a logout the player chooses one of these, or the one who has just left, for the next login. The
    // phone remembers him; at its next start the setting "open_id" goes before that.
    std::vector<std::string> accounts;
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

    StoreService();
    void pay(const std::string &product, std::int64_t shopId); // here an alert asks "pay, fail or cancel"
    void requestPrices();                                      // answers with priced, once a product
    // All prices in one text: records joined by "@@", their product, price and symbol by "__".
    std::string priceList() const;

    std::function<void(const Purchase &)> paid;
    std::function<void(const std::string &reason)> failed;
    std::function<void(const Price &)> priced;

    std::vector<Price> prices; // from the file "store_prices.txt", in the form of priceList()
};

class NoticeService
{
public:
    struct Notice {
        double delay;
        std::string text;
        std::int64_t player;
    };

    void schedule(double delay, const std::string &text, const std::string &key, std::int64_t player);
    void remove(const std::string &key, std::int64_t player);
    void askPermission() { ++permissionsAsked; }
    std::string pushToken() const;

    std::function<void()> tokenChanged;

    std::map<std::string, Notice> waiting; // by key
    int permissionsAsked = 0;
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

    std::vector<std::pair<std::string, std::string>> events;
};

class FingerprintService
{
public:
    enum class Answer { Success, Failure, Cancel };

    // Here the setting "fingerprint" is "success", "failure" or "cancel"; without it there is no reader.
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

    std::vector<Post> posts;
};

class AlertService
{
public:
    struct Open {
        std::string title, message;
        std::vector<std::string> buttons;
        std::function<void(int)> pressed;
        int back = 0;
    };

    // Works before there is any game screen; an alert that is still open is closed. The listener learns
    // which button was pressed, counted from 1. The back key stands for the last one, if none is named.
    void show(const std::string &title, const std::string &message, std::vector<std::string> buttons,
              std::function<void(int button)> pressed, int back = 0);
    void press(int button);
    // True: the alert has taken it, and the screen behind it never hears of it.
    bool takeBackKey();

    std::optional<Open> open;
    std::function<void()> changed; // for whoever draws it
};

class VoicePlayer
{
public:
    void play(const std::string &file);
    void stop();
    bool playing() const;

    std::string current;
    bool endless = false; // for tests, where no sound is heard: it plays until it is stopped

private:
    int effect = 0;
};

// What else the phone opens over the game. Nothing comes back from there.
class OutsideService
{
public:
    void openAddress(const std::string &url); // in the browser or the store
    void openHelpDesk(const std::vector<std::string> &values);
    void showLeaderboard(const std::string &board, std::int64_t score);
    void leaveGame();

    std::vector<std::string> addresses;
    std::vector<std::vector<std::string>> helpDeskCalls;
    std::map<std::string, std::int64_t> scores;
    bool left = false;
    std::function<void()> leave; // ends the program
};

struct Phone {
    // What it says in the game's language, by key.
    std::function<std::string(const std::string &key)> text = [](const std::string &key) { return key; };

    LoginService login;
    StoreService store;
    NoticeService notices;
    AnalyticsService analytics;
    FingerprintService fingerprint;
    SharingService sharing;
    AlertService alert;
    VoicePlayer voice;
    OutsideService outside;

    // These are settings on this machine: "platform", "channel", "system_language" and "app_version".
    std::string platform() const; // "android", "ios" or "mac"
    bool isAndroid() const { return platform() == "android"; }
    bool isIos() const { return platform() == "ios"; }
    std::string channel() const;
    std::string language() const; // "en", "zh-Hans", "zh-Hant", "ar"...
    std::string appVersion() const;
};

Phone &phone();
