#pragma once
#include "game/core/ObjectId.h"
#include "game/core/SharedTime.h"
#include "game/core/constants/heroes.h"
#include "game/core/tables/TableCell.h"
#include "proto/HeroData.fwd.h"
#include <functional>
#include <map>
#include <string>
#include <vector>

// A hero as the server tells of it, whoever owns it, and what follows from that alone.
struct HeroRecord {
    HeroRecord(ObjectId, const tutorial::HeroData &);

    ObjectId id; // its kind, and which one of them
    int lv = 1, star = 1;
    std::int64_t exp = 0; // within its level
    HeroState state = HeroState::Idle;
    std::string heroName; // empty unless its owner gave it one

    struct Slot {
        int SlotType = 0;
        ObjectId Object; // what is worn there

        bool isEmpty() const { return !Object.ObjectID || !Object.PrivateID; }
        bool operator==(const Slot &) const = default;
    };
    std::vector<Slot> equipSlot;

    int skillPoint = 0;
    struct Skill {
        int lv = 0, MaxLv = 0;
        bool UnLock = false; // the server has opened it
    };
    // MaxLv is 0 for what is no skill.
    Skill GetHeroSkill(std::int64_t skill) const;

    // While it is held by another player.
    ObjectId capturedCityID;
    std::int64_t capturedPlayerID = 0;
    std::int64_t blackmailmoney = 0;      // the ransom; 0 while none is asked for
    SharedTime executedTime, releaseTime; // until it may be executed, and until it goes free
    // While it is dead.
    SharedTime reviveTime;

    bool operator==(const HeroRecord &) const = default;
    std::string GetName() const;
    int quality() const;
    bool awaitsRansom() const { return state == HeroState::BeCaptured && blackmailmoney != 0; }
    bool isTalentIdUnlock(std::int64_t talent) const;
    bool hasLearned() const; // a skill
    // What it has yet to learn for a level, and how many of an item that takes; of a boost, any number.
    std::int64_t expTo(int level) const;
    std::int64_t itemsTo(int level, std::int64_t item) const;

    // What its equipment adds to a property.
    using Worn = std::function<double(int property)>;
    // Its shares of a bonus while it holds a post.
    double skillShare(int bonus, City_Position) const;
    double talentShare(int bonus, City_Position) const;
    double wholeShare(int bonus, City_Position, const Worn &) const;
    // With so many stars, and unrounded.
    double power(int withStar, const Worn &) const;
    // Of HeroBasePropID, without equipment.
    double baseProperty(int property) const;

private:
    struct Share {
        City_Position post;
        IdValue bonus;
        bool operator==(const Share &) const = default;
    };
    static double sum(const std::vector<Share> &, int bonus, City_Position);
    void learn(std::int64_t skill, int level);
    void collectTalents();

    std::map<std::int64_t, int> skillLevels; // of those that are open
    // Every cost in the game asks for these, so they are put together when the record comes.
    std::vector<Share> skillShares, talentShares;
};
