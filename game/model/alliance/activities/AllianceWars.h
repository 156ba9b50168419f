#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectId.h"
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "proto/AllianceLogic.fwd.h"
#include <map>
#include <vector>

// A rally of the alliance, or one against a member.
struct DeclarationRecord {
    struct Side {
        std::int64_t playerID = 0, aid = 0;
        MapPoint point;
        ObjectId city;
        int blockID = 0;
        MapBlockCate blockCate = Block_err;
    };
    struct Army {
        std::int64_t playerID = 0, troopCount = 0;
        TimeInfo timeInfo; // until it is at the leader's city
    };

    std::int64_t declareID = 0;
    Side atkData, defData;
    TimeInfo timeInfo;        // until it sets out
    std::int64_t endTime = 0; // of that wait, on the server's clock
    std::vector<Army> armyList;
    std::int64_t maxCapacity = 0;
    int maxArmyCount = 0; // its open slots

    // Of all armies, arrived or not.
    std::int64_t curTroopCount() const;
};
inline constexpr ViewEvent<DeclarationRecord> event_declaredata_change;

// How an alliance has fought, and its places in the kingdom.
struct AllianceBattleInfo {
    std::int64_t aid = 0;
    std::int64_t Attack = 0, CityDestroy = 0, BattleWin = 0, BattleLost = 0;
    int AttackRank = 0, CityDestroyRank = 0, BattleWinRank = 0, PowerRank = 0, RatioRank = 0,
        TroopKilledRank = 0;
};
inline constexpr ViewEvent<AllianceBattleInfo> event_refresh_alliance_battle_info;

inline constexpr ViewEvent<> event_declaredata_back;

// The wars of the alliance. Which of them the player sees is said by AllianceExtLogic.
class AllianceWars : public CmdHandler
{
public:
    // Asks for both lists: event_declaredata_back.
    void AllianceDeclareBattleData();
    const std::vector<DeclarationRecord> &getAllDeclared() const { return declareList; }
    const std::vector<DeclarationRecord> &getAllDeclaredAgainst() const { return beDeclareList; }
    // One more slot in the player's own rally. The answer is new lists.
    void OpenHelpSlot();

    // Without an id: of the own alliance. Nothing before the answer.
    void RequestAllianceBattleInfo(std::int64_t aid = 0);
    const AllianceBattleInfo *GetBattleInfoList(std::int64_t aid = 0) const;

protected:
    AllianceWars();
    void forget();

private:
    void warsArrived(const tutorial::DeclareBattleListDB &);
    void statisticsArrived(const tutorial::AllianceBattleInfoPB &);

    std::vector<DeclarationRecord> declareList, beDeclareList;
    std::map<std::int64_t, AllianceBattleInfo> battleInfoList;
};
