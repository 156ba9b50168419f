#pragma once
#include "engine/base/Subscription.h"
#include "engine/phone/Phone.h"
#include <map>
#include <optional>

// Stands in for the phone on this machine: it answers as a phone would, keeps what it was asked where tests
// can read it, and does as they say.

class LocalLogin : public LoginService
{
public:
    void logIn() override;
    void logOut() override;
    bool isGuest() const override;

    bool closes = false; // the player closes the login page instead
    // After a logout the player chooses one of these for the next login. At first, and without any, it is the
    // one of the setting "open_id".
    std::vector<std::string> accounts;
};

class LocalStore : public StoreService
{
public:
    LocalStore();
    // Asks "pay, fail or cancel" in an alert.
    void pay(const std::string &product, std::int64_t shopId) override;
    void requestPrices() override;
    std::string priceList() const override;

    std::vector<Price> prices; // from the file "store_prices.txt", in the form of priceList()
};

class LocalNotices : public NoticeService
{
public:
    struct Notice {
        double delay;
        std::string text;
        std::int64_t player;
    };

    void schedule(double delay, const std::string &text, const std::string &key,
                  std::int64_t player) override;
    void remove(const std::string &key, std::int64_t player) override;
    void askPermission() override { ++permissionsAsked; }
    std::string pushToken() const override;

    std::map<std::string, Notice> waiting; // by key
    int permissionsAsked = 0;
};

class LocalAnalytics : public AnalyticsService
{
public:
    void event(const std::string &id, const std::string &value) override;
    void purchase(const Purchase &) override;
    void socialPurchase(double price, const std::string &currency) override;
    void castleLevel(int level) override;

    std::vector<std::pair<std::string, std::string>> events;
};

class LocalFingerprint : public FingerprintService
{
public:
    // The setting "fingerprint" is "success", "failure" or "cancel"; without it there is no reader.
    bool supported() const override;
    void check() override;
};

class LocalSharing : public SharingService
{
public:
    void share(const Post &) override;

    std::vector<Post> posts;
};

class LocalAlert : public AlertService
{
public:
    struct Open {
        std::string title, message;
        std::vector<std::string> buttons;
        std::function<void(int)> pressed;
    };

    void show(const std::string &title, const std::string &message, std::vector<std::string> buttons,
              std::function<void(int)> pressed) override;
    void press(int button); // from 1
    // The back key answers with the last button, and the screen behind the window never hears of it.
    bool takeBackKey();

    std::optional<Open> open;
    std::function<void()> changed; // for whoever draws it
};

class LocalVoice : public VoicePlayer
{
public:
    void play(const std::string &file) override;
    void stop() override;
    bool playing() const override;

    std::string current;
    bool endless = false; // for tests, where no sound is heard: it plays until it is stopped

private:
    int effect = 0;
};

class LocalOutside : public OutsideService
{
public:
    void openAddress(const std::string &url) override;
    void openHelpDesk(const std::vector<std::string> &values) override;
    void showLeaderboard(const std::string &board, std::int64_t score) override;
    void leaveGame() override;

    std::vector<std::string> addresses;
    std::vector<std::vector<std::string>> helpDeskCalls;
    std::map<std::string, std::int64_t> scores;
    bool left = false;
    std::function<void()> leave; // ends the program
};

struct LocalPhone {
    LocalLogin login;
    LocalStore store;
    LocalNotices notices;
    LocalAnalytics analytics;
    LocalFingerprint fingerprint;
    LocalSharing sharing;
    LocalAlert alert;
    LocalVoice voice;
    LocalOutside outside;

    // The phone answers at the next frame, never from inside the call.
    void answer(std::function<void()>);

private:
    std::vector<std::function<void()>> answers;
    Subscription frame;
};

LocalPhone &localPhone();
