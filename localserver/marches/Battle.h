#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/mail.h"
#include "game/core/tables/TableCell.h"
#include "proto/BattleRecord.pb.h"
#include <limits>
#include <map>
#include <span>
#include <string>
#include <vector>

class Player;

// Troops or traps of one kind. An army has each kind once.
struct Squad {
    std::int64_t troop = 0;
    int level = 1;
    std::int64_t count = 0;
    std::int64_t wounded = 0, dead = 0; // of that count, after the battle

    std::int64_t fallen() const { return wounded + dead; }
    std::int64_t survivors() const { return count - fallen(); }
};

// An army in a battle or a report.
struct Fighter {
    std::int64_t id = 0; // its player, or the monster or building
    std::string name;
    std::vector<Squad> squads; // the best last

    struct Hero {
        ObjectId id;      // none: the army has no hero
        std::string name; // if its owner gave it one
        int level = 0, stars = 0;
        std::int64_t power = 0;
        HeroState state = HeroState::InMarch;
    } hero;
    // By PropertyAdditionID, 0.25 for a quarter. Both count.
    std::map<int, double> heroBonuses, cityBonuses;

    // So many of the fallen troops are only wounded, as far as the hospital has beds. Traps never are.
    double woundedShare = 0.7;
    std::int64_t beds = std::numeric_limits<std::int64_t>::max();

    // What the battle brought.
    std::map<std::int64_t, std::int64_t> killed; // the enemy's fallen, by kind
    std::int64_t exp = 0;                        // for its hero; his lord's bonus is yet to come
    std::int64_t withoutBed = 0;                 // of its dead: a free bed would have saved them
    // For the report, by the caller: what it won, the experience last, or what was taken from its side.
    PairList loot;
};

// The bonuses that matter in a battle.
std::span<const int> battleBonuses();
// With the player's name and all the bonuses of Player::bonus that matter in a battle.
Fighter fighterOf(const Player &, std::vector<Squad>);
// A monster or guard: none of its troops is only wounded.
Fighter monsterFighter(std::int64_t id, std::vector<Squad>);

// Who attacks, or what is attacked: a player, a monster, a building of the throne. Its armies fight in
// their order; a city without troops is one army without squads.
struct BattleSide {
    std::int64_t id = 0;
    MapPoint pos;
    std::vector<Fighter> armies;
};

// Fight.h puts one together, and gives both sides their losses and loot.
struct Battle {
    BattleSide attack, defence;
    int blockID = 0;                       // -1 at a city, 0 on open ground, else the tile's id
    MessageType kind = MAIL_BATTLE_RESULT; // at a resource MAIL_MINE_..., at the throne MAIL_THRONE_...

    bool attackerWon = false;
    tutorial::AllBattleRecordListPB replay;
};

// Army meets army until one side has nobody left. Changes nothing but the battle; the same seed gives the
// same course.
void fight(Battle &, std::uint64_t seed);
