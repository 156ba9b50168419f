#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/shops.h"
#include "game/core/tables/ItemLibClassify.h"
#include <map>
#include <optional>
#include <vector>

// A heap of goods in the bag.
struct BagEntry {
    ObjectId GoodID;
    std::int64_t Count = 0;
    int Grade = 0;               // of a material, 1 to 5
    std::optional<Colors> Color; // of a material
    int LV = 0;                  // of a gem or a piece of equipment
};

struct BagChange {
    OperateType type = OperateType::CHANGE;
    std::int64_t ObjectID = 0, PrivateID = 0;
};

// What the player carries, as the bag and the shops show it. It keeps nothing itself: whoever shows counts
// listens to it and asks again.
class BagMgr : public Manager, public ModuleEvent<BagChange>
{
public:
    void Refresh() override {}

    // The best first; nothing for a category that the bag doesn't show. Of equipment every piece, worn or
    // not.
    std::vector<BagEntry> GetCateBagInfo(std::int64_t category) const;
    // One tab of the bag, without what is used up.
    std::vector<BagEntry> GetSortShopBagInfo(DetailTabs) const;

    // How many of a kind the player has, wherever they are kept.
    double GetCountByOID(std::int64_t ObjectID) const;

    // The caller shows the veil while the answer is awaited. Resources that find no room aren't sent for.
    void UseGood(std::int64_t ObjectID, std::int64_t count = 1);

    void dispatchIDEvent(ObjectId id)
    {
        dispatchModuleEvent({OperateType::CHANGE, id.ObjectID, id.PrivateID});
    }
};

inline constexpr auto &bagMgr = sharedMgr<BagMgr>;
