#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/map/BlockData.h"
#include "game/model/marches/ArmyData.h"
#include "proto/ArmyPB.fwd.h"
#include <functional>
#include <map>

// Who is to march where, and what for.
struct MarchOrder {
    ObjectId heroID; // reinforcements have none
    ObjectCounts troop;
    MapPoint targetPos;
    BattleQueue_Cate cate = BattleQueue_Battle;
    std::int64_t playerID = 0; // whose city is reinforced
    ObjectId cityID;
    std::int64_t declareID = 0; // the rally that is joined
};

// The march with its new time.
struct MarchSpeedUp {
    std::int64_t queueID = 0;
    MarchRecord armyData;
};
inline constexpr ViewEvent<MarchSpeedUp> event_march_speedup;

inline constexpr ViewEvent<> event_march_army; // others of the player's troops are under way
inline constexpr ViewEvent<> event_send_army_back;

// The player's armies outside the city. It sends them out, hastens them and calls them back; where they are,
// the map's tiles tell.
class ArmyMgr : public Manager, public CmdHandler
{
public:
    ArmyMgr();
    void Refresh() override;

    void ReqArmyList();
    // event_send_army_back tells that an attack or a reinforcement has left, and `left` that this one has.
    void ReqToBattle(const MarchOrder &, std::function<void()> left = {});
    // Opens a rally that waits so many seconds for allies.
    void ReqAllianceDecBattle(ObjectId hero, const ObjectCounts &, MapPoint target, std::int64_t wait);
    // After each journey to an ally the merchants rest: for how long still, the player is told.
    bool sayIfMerchantsRest() const;
    // Brings resources to an ally.
    void ReqBusiness(MapPoint target, std::int64_t playerID, const ObjectCounts &resources);
    // Makes a march faster with an item, or with goods that are bought for it.
    void ReqSpeedUpBattleQueue(std::int64_t armyID, std::int64_t timeID, std::int64_t item, int goods = 0);
    void ReqCallBackArmy(std::int64_t armyID);

    // Nothing, and 0, for an army that isn't out. Good until the server's next news.
    const ArmyData *GetArmyData(std::int64_t armyID) const;
    std::int64_t GetArmyTroopCount(std::int64_t armyID) const;
    std::int64_t GetArmyTroopCountNoinjure(std::int64_t armyID) const;

private:
    void ReqArmyListRsp(const tutorial::ArmyInfoListPB &);
    void AddArmyRsp(const tutorial::ArmyInfoPB &);
    void BackCityArmyRsp(const tutorial::ArmyInfoPB &);
    void ReqToBattleRsp(const tutorial::ArmyPB &);
    void ReqBusinessRsp(const tutorial::ArmyPB &);
    void ReqSpeedUpBattleQueueRsp(const tutorial::SpeedUpBattleQueuePB &);
    void ReqCallBackArmyRsp(const tutorial::BackCityArmyPB &);

    std::map<std::int64_t, ArmyData> armyList;
    double helpTime = 0; // no reinforcement leaves before
};

inline constexpr auto &armyMgr = sharedMgr<ArmyMgr>;
