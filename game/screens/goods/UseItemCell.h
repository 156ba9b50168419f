#pragma once
#include "game/core/TimeInfo.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLT.h"
#include "game/screens/goods/GoodsRow.h"
#include <memory>
#include <optional>

// An item that makes a running time shorter.
struct UseItemRow {
    std::optional<ShopGoods>
        goods; // as the shop sells it; without, one that the player has and no shop sells
    BagEntry item;
    std::shared_ptr<const TimeInfo> timeInfo;
    std::int64_t armyID = 0; // of a march
};

// A row of the speed-up page: uses what the player has, else buys it and uses it at once.
class UseItemCell : public GoodsRow
{
public:
    void setData(const UseItemRow &);

private:
    void btnBuyCheck() override;
    void hastenMarch();

    UseItemRow row;
    std::int64_t objID = 0; // what takes the time off
};

// The first row for a building: VIPs finish for nothing what is nearly done.
class FreeSpeedUpCell : public GoodsRow
{
public:
    FreeSpeedUpCell(std::shared_ptr<const TimeInfo>, ObjectId building);
    void setTimeInfo(std::shared_ptr<const TimeInfo>);

private:
    void btnBuyCheck() override;
    void onInterval();
    // Until it is free.
    std::int64_t wait() const;

    std::shared_ptr<const TimeInfo> time;
    ObjectId building;
    Ref<Sprite> lock;
    Part<Node> img_clock{this, "img_clock"};
    Part<Label> lab_restime{this, "lab_restime"};
};
