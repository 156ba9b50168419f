#pragma once
#include "game/core/ObjectId.h"
#include "game/core/TimeInfo.h"
#include <memory>
#include <optional>
#include <string>
#include <vector>

// A hero behind bars: another player's in the own prison, or one of the player's in another's.
struct Captive {
    bool isOwn = false;
    ObjectId heroID;
    int lv = 0, star = 0;
    std::string name;
    std::int64_t playerID = 0; // the other one: who holds it, or whom it serves
    ObjectId cityID;           // that player's
    std::shared_ptr<const TimeInfo> releaseTime;
    bool blackmail = false; // a ransom has been asked for

    // Of prisoners.
    int index = 0;
    std::shared_ptr<const TimeInfo> executedTime;

    // The other player's; its number until the server has told.
    std::string playerInfo() const;
    // As it is now; nothing when it is no longer held.
    std::optional<Captive> anew() const;

    static std::vector<Captive> prisoners();
    static std::vector<Captive> ownHeroes();
};
