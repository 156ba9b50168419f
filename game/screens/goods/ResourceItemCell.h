#pragma once
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLT.h"
#include "game/screens/goods/GoodsRow.h"
#include <optional>

// Something that is used as soon as the player has it: a package of a resource, experience for a hero.
struct ResourceItemRow {
    std::optional<ShopGoods> goods; // as a shop sells it; without, one that the player has and no shop sells
    BagEntry item;
    std::int64_t itemType = 0;      // the resource that it brings; 0: none
    std::optional<ObjectId> heroid; // who learns from it
};

// A row of the get-more and get-resource pages: uses what the player has, else buys it and uses it at once.
class ResourceItemCell : public GoodsRow
{
public:
    void setData(const ResourceItemRow &);

private:
    void btnBuyCheck() override;
    // The hero can't learn more; the player is told.
    bool isMaster() const;

    ResourceItemRow row;
    std::int64_t objID = 0;
};
