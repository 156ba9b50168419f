#pragma once
#include "engine/phone/Phone.h"
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

// Stands in for the phone on Linux: it answers as one would, and remembers what it was asked. What it says of
// itself are settings: "platform", "channel", "system_language", "app_version", "guest", "push_token" and
// "fingerprint", which is "success", "failure" or "cancel"; without it there is no reader.
//
// The game asks it only in runGame.cpp, its start on Linux, and in AlertView, which draws its alerts. A port
// has a start and alerts of its own.
struct StandIn {
    StandIn();

    // What it says in the game's language, by key.
    std::function<std::string(const std::string &key)> text = [](const std::string &key) { return key; };
    // After a logout the player chooses one of these, or the one who has just left, for the next login. The
    // phone remembers him; at its next start the setting "open_id" goes before that.
    std::vector<std::string> accounts;
    // The store's, from the file "store_prices.txt". An alert asks whether to pay, fail or cancel.
    std::vector<StoreService::Price> prices;

    struct Alert {
        std::string title, message;
        std::vector<std::string> buttons;
        std::function<void(int)> pressed;
        int back = 0;
    };
    std::optional<Alert> alert;         // that is open
    std::function<void()> alertChanged; // for whoever draws it
    void press(int button);

    struct Notice {
        double delay;
        std::string text;
        std::int64_t player;
    };
    std::map<std::string, Notice> notices; // that wait, by key
    std::vector<std::pair<std::string, std::string>> events;
    std::vector<SharingService::Post> posts;
    std::vector<std::string> addresses;
    std::function<void()> leave; // ends the program
};

StandIn &standIn();
