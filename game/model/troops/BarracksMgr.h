#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectCount.h"
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/net/questions.h"
#include "game/model/queues/QueueOwner.h"
#include "game/rules/troops/TroopItem.h"
#include "proto/StoreHouse.fwd.h"
#include "proto/TroopPB.fwd.h"
#include <map>
#include <vector>

struct TroopGroup;

// A kind has come into the player's store, or fragments have unlocked it.
struct TroopChange {
    OperateType type = OperateType::CHANGE;
    std::int64_t ObjectID = 0;
};
inline constexpr ViewEvent<TroopChange> event_new_troop_unlock_back;

inline constexpr ViewEvent<> event_ArmyCount_Change, event_hospital_cure_army, event_Operate_Army_Back,
    event_troop_cure_back, event_arm_strengthen_back;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_refresh_barracks, event_dismiss_cure_back;

// The player's troops and traps: those that are ready, in training and in the hospital. Orders change nothing
// here; what comes of them arrives with the server's news. A category is ARMY or TRAP_ARMY.
class BarracksMgr : public Manager, public CmdHandler, public ModuleEvent<TroopChange>, public QueueOwner
{
public:
    BarracksMgr();
    void Refresh() override;

    // Asks for what is being trained and healed; the login waits for both.
    void Init();
    void ReqTroopCureList();

    // From the player's store: a kind is unlocked, and at which level.
    void AddData(const tutorial::StoreItemPB &);
    void updateTroopLv(const tutorial::StoreItemPB &);
    // From the city: all its troops. Sends event_ArmyCount_Change when a count, level or lock is another.
    void UpdateData(const std::vector<TroopGroup> &);

    // Nothing for what is no kind of troops or traps.
    const TroopItem *GetTroopItem(std::int64_t id) const;
    // All kinds, the locked ones too, by ascending id.
    std::vector<const TroopItem *> getTroops(int category = ARMY) const;
    // True when it is unlocked.
    bool CheckTroopLock(std::int64_t id) const;
    int getTroopLv(std::int64_t id) const;

    // At home and free.
    std::int64_t GetIdleTroopCount(std::int64_t id) const;
    std::int64_t GetIdleTroopTotalCount(int category = ARMY) const;
    // The kinds of which some are idle, the highest id first; of those named, if any are.
    ObjectCounts GetTroopCountInfo(int category = ARMY, const std::vector<std::int64_t> &only = {}) const;

    // Of all that is ready, in the city and on the march.
    std::int64_t GetTroopDataPower(int category) const;
    // Food that they and the guests in the embassy eat in an hour, and what so many of a kind do.
    double GetTroopUpKeep() const;
    double GetUpKeepOf(std::int64_t id, std::int64_t count) const;

    // For a locked kind nothing is sent and these answer false; else the reply ends the wait.
    bool ProductTroop(std::int64_t id, std::int64_t count, ProductionMode);
    bool StrengthenTroop(std::int64_t id);
    void ReqUnLockTroop(std::int64_t id);
    void CureTroop(const TroopCounts &, ProductionMode);
    // Nobody waits for these.
    void DismissTroop(std::int64_t id, std::int64_t count);
    void DismissCureTroop(std::int64_t id, std::int64_t count);

    std::vector<QueueOrder> trainings() const; // of troops and traps
    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;
    void RemoveTimeQueue(std::int64_t timeID, QueueType) override;

    // Came with the game's design; nothing depends on it today.
    double GetReduceUpKeepPercentage() const;

private:
    TroopItem *unlock(std::int64_t id, int level);
    std::vector<TroopGroup> allTroops() const; // in the city and on the march
    template <class Entry>
    void keepOrder(const Entry &);

    void ReqTroopProductInfoRsp(const tutorial::TroopProductDataPB &);
    void ProductTroopRsp(const tutorial::TroopProductPB &);
    void ProductTroopFinishRsp(const tutorial::TroopProductPB &);
    void ReqTroopCureListRsp(const tutorial::CureTroopListPB &);
    void CureTroopRsp(const tutorial::CureTroopPB &);
    void CureTroopFinishRsp(const tutorial::CureTroopPB &);
    void DismissTroopRsp(const tutorial::TroopProductPB &);
    void DismissCureTroopRsp(const tutorial::TroopProductPB &);
    void StrengthenTroopRsp(const tutorial::TroopPB &);
    void UnLockTroopRsp(const tutorial::TroopPB &);

    template <class Entries>
    void dropEnded(std::initializer_list<QueueType>, const Entries &running);

    std::map<std::int64_t, TroopItem> trooplist;
    std::map<std::int64_t, QueueOrder> orders; // trainings, traps and healings, by timeID
    CMPEventsTrigger<int> firstData;
};

inline constexpr auto &barracksMgr = sharedMgr<BarracksMgr>;
