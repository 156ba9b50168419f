#pragma once
#include "game/core/IDEvent.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/queues/QueueOwner.h"
#include "game/rules/forge/EquipCardItem.h"
#include "proto/EquipPB.fwd.h"
#include "proto/MergeEquipPB.fwd.h"
#include "proto/MergeGemPB.fwd.h"
#include "proto/StoreHouse.fwd.h"
#include <map>
#include <memory>
#include <set>
#include <vector>

struct EquipChange {
    OperateType type = OperateType::CHANGE;
    std::int64_t ObjectID = 0, PrivateID = 0;
};

// A gem went into an empty socket, or came out of one.
struct GemChange {
    std::int64_t gem = 0;
    bool isInlaid = true;
};

// The forge has done with a design.
struct ForgeSuccess {
    std::int64_t reelID = 0;
};
inline constexpr ViewEvent<ForgeSuccess> event_merge_equipment_success;

inline constexpr ViewEvent<> event_combine_gem_success, event_dismiss_equip_back;

// The player's equipment, and what the forge works on. No order changes anything by itself: what comes of it
// arrives as news of the player's store, or with the next list of the forge.
class EquipCardMgr : public Manager,
                     public CmdHandler,
                     public ModuleEvent<EquipChange>,
                     public IDEvent<>,
                     public QueueOwner
{
public:
    EquipCardMgr();
    void Refresh() override;

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &);
    void UpdateData(const tutorial::StoreItemPB &);
    // All other pieces are gone.
    void keepOnly(const std::set<ObjectId> &);
    // A piece that another player's hero wears, to be looked at.
    void AddOtherEquipData(const tutorial::EquipPB &);

    // The player's own pieces, worn ones too; those of a kind side by side.
    const std::map<ObjectId, EquipCardItem> &equiplist() const { return own; }
    // An own piece, else another player's. Good until the server's next news.
    const EquipCardItem *GetEquipInfo(ObjectId) const;
    std::int64_t GetCount(std::int64_t ObjectID) const;
    Listeners<GemChange> gemsChanged;

    // Nothing is sent about a piece that isn't the player's.
    void WearEquip(ObjectId hero, ObjectId equipment, int slot);
    void UnloadEquip(ObjectId hero, ObjectId equipment, int slot);
    void InlayGem(ObjectId equipment, ObjectId gem, int socket);
    // With an item that the player has, or with goods that are bought for it.
    void UnloadGem(ObjectId equipment, ObjectId gem, int socket, GemDown_Cate, int goods = 0);
    void DisintegrateEquip(ObjectId equipment);
    // The server fills the hero's empty slots.
    void OneKeyReload(ObjectId hero);

    // The answers to these end the veil that the caller shows.
    void MergeEquip(std::int64_t design, bool isInstant, const PairList &materials);
    void MergeEquipOrange(std::int64_t design, bool isInstant, const PairList &materials, ObjectId source);
    void MergeGemOrMaterial(std::int64_t made, std::int64_t count = 1);

    // A job stays, also when its time is over, until a list no longer holds it.
    void ReqMergeEquipList();
    // Nothing when this design isn't being forged.
    std::shared_ptr<const TimeInfo> GetForgeTime(std::int64_t design) const;
    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;
    void RemoveTimeQueue(std::int64_t timeID, QueueType) override;

private:
    void ReqEquipCardRsp(const tutorial::EquipCard &);
    void ReqOneKeyReloadRsp(const tutorial::OneKeyReloadPB &);
    void MergeGemRsp(const tutorial::MergeGemPB &);
    void MergeEquipRsp(const tutorial::MergeEquipPB &);
    void BreakEquipRsp(const tutorial::BreakEquipData &);
    void BreakDataRsp() {}
    void ReqMergeEquipListRsp(const tutorial::MergeEquipListPB &);

    struct Job {
        QueueOrder order;
        ObjectId city;
        bool operator==(const Job &) const = default;
    };
    std::map<ObjectId, EquipCardItem> own, otherEquipList;
    std::map<std::int64_t, Job> equipMergeList; // by their times
};

inline constexpr auto &equipCardMgr = sharedMgr<EquipCardMgr>;
