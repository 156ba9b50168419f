#pragma once
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLT.h"
#include "game/screens/goods/GoodsRow.h"
#include "game/screens/goods/RewardItemCell.h"
#include <functional>
#include <optional>
#include <vector>

// Something that the shop sells, that lies in the bag, or that the player may choose.
struct ItemsRow {
    std::optional<ShopGoods> goods; // on sale, at today's price
    BagEntry item;
    std::function<void(std::int64_t ObjectID)> callback; // to choose it

    // What surely comes out of a pack; nothing for things that hold only one.
    std::vector<ObjectResult> contents() const;
    double height() const;
};

// A row of the shop, the bag or the present picker. Packs list what they hold.
class ItemsCell : public GoodsRow
{
public:
    void setData(const ItemsRow &);

private:
    void btnBuyCheck() override;
    void btnUseCheck();
    // Asks before a boost takes the place of one that runs.
    bool checkBuffCover();
    // The few that do something of their own.
    bool isSpecialItem();
    void showContents();
    void leadThroughTheBag();

    ItemsRow row;
    std::vector<Ref<RewardItemCell>> lines;
    Ref<Panel> linesGround;
};
