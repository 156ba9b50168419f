#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/battle.h"
#include "proto/BattleRecord.fwd.h"
#include <optional>
#include <string>
#include <vector>

// Tells the troops of a fight apart: their side, kind and level.
struct TroopKey {
    bool attacks = true;
    std::int64_t troopID = 0;
    int troopLv = 0;
    auto operator<=>(const TroopKey &) const = default;
};

// Troops of one kind and level, as they enter a fight and what becomes of them.
struct ReplayTroop {
    TroopKey key;
    std::string Name;
    std::int64_t SolderCounts = 0;
    int line = 0;                               // how far from their own end of the field they begin
    std::int64_t MoveValue = 0, BloodValue = 0; // their way and their losses in the whole fight
};

// One thing that happens: troops march, are wiped out, or (all other kinds) hit others.
struct ReplayAction {
    ActionCate actionCate = A_Atk;
    TroopKey actor, target;
    std::int64_t value = 0;                     // the way, or the target's losses
    std::vector<std::int64_t> buff, targetBuff; // skills that came to bear

    bool isHit() const { return actionCate != A_Move && actionCate != A_PersonDie; }
};

struct ReplayRound {
    Battle_Rule battleCate = BattleRule_RoundBegin;
    std::vector<ReplayAction> recordList;
};

// The fight of one army against one army.
struct ReplayBout {
    std::int64_t atkPlayerID = 0, defPlayerID = 0;
    ObjectId atkHeroID, defHeroID;
    std::vector<ReplayTroop> armyDataList; // of both sides, each in the order of its places
    std::vector<ReplayRound> roundData;    // marches and blows, between a start and an end marker
    std::optional<int> winArmy;            // 0: the attacker
};

// The fights of a battle in which anything happened.
std::vector<ReplayBout> ThisFightAllData(const tutorial::AllBattleRecordListPB &);
