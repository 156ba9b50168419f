#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectCount.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/mail.h"
#include "game/rules/reports/sides.h"
#include "proto/MailPB.fwd.h"
#include "proto/SingleDataPB.fwd.h"
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// How some troops fared.
struct TroopTotal {
    std::int64_t total = 0, death = 0, wounded = 0, survive = 0;
    int lv = 1;
    bool operator==(const TroopTotal &) const = default;
};
using TroopTotals = std::map<std::int64_t, TroopTotal>; // by kind

struct ReportBonus {
    int addPropertyID = 0;
    double value = 0;              // the hero's
    std::optional<double> value_2; // the city's
};

// One army that took part: a player's, or a monster's.
struct ReportArmy {
    std::int64_t id = 0;
    std::string name;
    ObjectId heroID;
    std::int64_t heroPower = 0, exp = 0, withoutBed = 0; // who died as the hospital was full
    int lv = 0, startLv = 0;                             // the hero's level and stars
    ObjectCounts resourceList;
    std::vector<ReportBonus> heroBuff;
    TroopTotal totalArmy;
    TroopTotals totalTroops;

    // What it won or lost, its hero's experience among it.
    ObjectCounts gains() const;
};
using ReportArmies = std::vector<ReportArmy>;

// Who led the attack, or what was attacked.
struct ReportSide {
    std::int64_t id = 0;
    std::string name, cityName;
    std::int64_t heroID = 0, power = 0;
    MapPoint pos;
};

// A battle as one of those who fought it saw it. In a report that was shared, "my" is the sharer's.
struct BattleReport {
    explicit BattleReport(const tutorial::Mail &);
    // For the player's own mail: of all who defended, the own army is met first.
    void putOwnDefendersFirst();

    std::int64_t mailID = 0;
    MessageType messageType = MAIL_BATTLE_RESULT;
    std::string sendTime, battleRecordID;
    bool win = false, isNPC = false;
    int armyCate = 0; // 0: my side attacked
    MapPoint pos;
    int blockID = 0; // -1 a city, 0 open ground, else the kind of tile
    ReportSide atkInfo, defInfo;
    ReportArmies atkArmyList, defArmyList;
    ObjectCounts resourceList; // won or lost, the hero's experience among it

    // The kind of monster that was hunted; 0 in all other battles.
    std::int64_t monster() const;
    bool attacked() const { return armyCate == 0; }
    bool isThroneBattle() const { return messageType == MAIL_THRONE_BATTLE_RESULT; }
    const ReportSide &myInfo() const { return attacked() ? atkInfo : defInfo; }
    const ReportSide &enemyInfo() const { return attacked() ? defInfo : atkInfo; }
    const ReportArmies &myArmyList() const { return attacked() ? atkArmyList : defArmyList; }
    const ReportArmies &enemyArmyList() const { return attacked() ? defArmyList : atkArmyList; }

    std::string placeName() const;
    // The throne's guards have a word of their own, and players their names: neither goes by the building's.
    std::string defenderName() const;
    std::string rivalName() const;
    // Both sides brought troops, and it wasn't about the throne.
    bool hasReplay() const;

private:
    void addOwnGains();
};

using BattleReportPtr = std::shared_ptr<const BattleReport>;
