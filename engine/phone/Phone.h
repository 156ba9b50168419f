#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

// The services that the phone has for the game, each as small as the game's use of it. Answers come later,
// on the game thread; the game sets the listeners once.

class LoginService
{
public:
    struct Account {
        std::string openId, proof, userName, kind;
    };

    virtual ~LoginService() = default;
    virtual void logIn() = 0; // answers with loggedIn or closed
    virtual void logOut() = 0;
    virtual bool isGuest() const = 0;

    std::function<void(const Account &)> loggedIn;
    std::function<void()> loggedOut, closed;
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

    virtual ~StoreService() = default;
    virtual void pay(const std::string &product, std::int64_t shopId) = 0;
    virtual void requestPrices() = 0; // answers with priced, once a product
    // All prices in one text: records joined by "@@", their product, price and symbol by "__".
    virtual std::string priceList() const = 0;

    std::function<void(const Purchase &)> paid;
    std::function<void(const std::string &reason)> failed;
    std::function<void(const Price &)> priced;
};

class NoticeService
{
public:
    virtual ~NoticeService() = default;
    virtual void schedule(double delay, const std::string &text, const std::string &key,
                          std::int64_t player) = 0;
    virtual void remove(const std::string &key, std::int64_t player) = 0;
    virtual void askPermission() = 0;
    virtual std::string pushToken() const = 0;

    std::function<void()> tokenChanged;
};

class AnalyticsService
{
public:
    virtual ~AnalyticsService() = default;
    virtual void event(const std::string &id, const std::string &value) = 0;

    // Where the phone counts these by themselves (iOS).
    struct Purchase {
        std::string product, receipt, currency;
        double price = 0;
    };
    virtual void purchase(const Purchase &) = 0;
    virtual void socialPurchase(double price, const std::string &currency) = 0;
    virtual void castleLevel(int level) = 0;
};

class FingerprintService
{
public:
    enum class Answer { Success, Failure, Cancel };

    virtual ~FingerprintService() = default;
    virtual bool supported() const = 0;
    virtual void check() = 0;

    std::function<void(Answer)> answered;
};

class SharingService
{
public:
    struct Post {
        std::string link, title, subtitle, picture, description;
    };

    virtual ~SharingService() = default;
    virtual void share(const Post &) = 0;

    std::function<void()> shared;
};

class AlertService
{
public:
    virtual ~AlertService() = default;
    // Works before there is any game screen; an alert that is still open is closed. The listener learns
    // which button was pressed, counted from 1.
    virtual void show(const std::string &title, const std::string &message, std::vector<std::string> buttons,
                      std::function<void(int button)> pressed) = 0;
};

class VoicePlayer
{
public:
    virtual ~VoicePlayer() = default;
    virtual void play(const std::string &file) = 0;
    virtual void stop() = 0;
    virtual bool playing() const = 0;
};

// What else the phone opens over the game. Nothing comes back from there.
class OutsideService
{
public:
    virtual ~OutsideService() = default;
    virtual void openAddress(const std::string &url) = 0; // in the browser or the store
    virtual void openHelpDesk(const std::vector<std::string> &values) = 0;
    virtual void showLeaderboard(const std::string &board, std::int64_t score) = 0;
    virtual void leaveGame() = 0;
};

struct Phone {
    LoginService &login;
    StoreService &store;
    NoticeService &notices;
    AnalyticsService &analytics;
    FingerprintService &fingerprint;
    SharingService &sharing;
    AlertService &alert;
    VoicePlayer &voice;
    OutsideService &outside;

    // These are settings on this machine: "platform", "channel", "system_language" and "app_version".
    std::string platform() const; // "android", "ios" or "mac"
    bool isAndroid() const { return platform() == "android"; }
    bool isIos() const { return platform() == "ios"; }
    std::string channel() const;
    std::string language() const; // "en", "zh-Hans", "zh-Hant", "ar"...
    std::string appVersion() const;
};

Phone &phone();
