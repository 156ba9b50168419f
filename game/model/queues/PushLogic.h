#pragma once
#include "game/model/queues/QueueLogic.h"
#include <optional>
#include <string>
#include <vector>

// What the phone says while the game sleeps.
struct PushNotice {
    std::int64_t delay = 0; // seconds from now
    std::string text, key;
    PushType type = PushCommon;
};

// All that is worth a notice. What a feature doesn't know stays as it is here, and gives none.
struct PushFacts {
    std::vector<QueueRecord> running;
    std::int64_t shield = 0; // seconds that the city's peace shield lasts

    struct DropChest {
        int chestID = 0; // 0: no chest in this place
        std::int64_t countdown = 0;
        bool opening = false, unlocked = false;
    };
    struct Chests {
        std::vector<DropChest> places;
        bool freeOne = false;           // a free chest can be opened now
        std::int64_t freeCountdown = 0; // or then
    };
    std::optional<Chests> chests;

    struct DeadHero {
        std::string name;
        std::int64_t revivesIn = 0;
    };
    std::vector<DeadHero> deadHeroes;
    std::optional<std::int64_t> freeRecruitment; // seconds until then; -1: not today

    struct Production {
        double perHour = 0, amount = 0, most = 0;
    };
    std::vector<Production> stores;
    std::int64_t goldOre = 0;   // seconds until it is made
    std::int64_t throneWar = 0; // seconds until it begins

    struct GrowthFund {
        std::int64_t serverTime = 0; // seconds of the server's day
        bool claimed = false;
    };
    std::optional<GrowthFund> growthFund;
};

// When the game goes to sleep it leaves notices with the phone, and takes them back when it wakes.
struct PushLogic {
    static void setPushData();
    static void removePushData();

    // The earliest first, whatever the player has switched off.
    static std::vector<PushNotice> notices(const PushFacts &);
};
