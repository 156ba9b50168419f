#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/TimerItem.h"
#include "game/core/constants/events.h"
#include "game/core/net/CmdPB.h"
#include "game/model/shops/ShopLT.h"

namespace tutorial
{
class ShopPB;
}

struct ShopChange {
    OperateType type = OperateType::CHANGE; // ADD: its goods came; CHANGE: something was bought
    int managerID = 0;
    int shopID = 0; // the goods that were bought
};

// The growth fund: the plans on offer, or the one that the player has bought.
struct GrowUpData {
    struct Plan {
        int shopID = 0;
        GrowPlanStatus status = GrowPlanStatus::Can_Buy;
    };
    bool isActive = false; // one is bought
    std::vector<Plan> growPlanList;
};

// The shops as the server last told of them, and the one way to buy anything.
class ShopMgr : public Manager, public CmdHandler, public ModuleEvent<ShopChange>
{
public:
    ShopMgr();
    void Refresh() override;

    // Asks for all shops, one a frame.
    void InitShop();
    void ReqShopInfo(int shop);

    // The caller shows the veil while the answer is awaited. What is to be used at once isn't bought when it
    // is a resource that finds no room.
    void BuyInShop(int shop, int goods, std::int64_t count, bool isUse = false);
    // Buys speed-ups and takes their time off a wait.
    void GetAndUse(int goods, std::int64_t timeID, std::int64_t count);

    // In the server's order; nothing before it has answered.
    const std::vector<ShopGoods> &GetShopInfo(int shop) const;
    bool GetShopOpen(int shop) const;
    // Seconds until it closes.
    std::int64_t GetShopOpenLastTime(int shop) const;
    // Whether the player may still buy something that is limited.
    bool GetShopItemLimitnum(int shop) const;
    // After a lost battle, a hero's death and starved troops.
    static std::vector<int> getRevengeShopidList();

    // Nothing before the server has answered, which event_growup_plan_refresh tells.
    void GetGrowUpPlanContent() {}
    const GrowUpData *getGrowUpData() const { return nullptr; }
    void GetGrowUpPlanReward(int /*shopID*/) {}

private:
    struct Shop {
        bool open = false;
        std::shared_ptr<TimeInfo> time;
        TimerItem closing;
        std::vector<ShopGoods> goods;
    };
    void shopArrived(const tutorial::ShopPB &);
    void bought(const tutorial::ShopPB &);
    void boughtAndUsed(const tutorial::ShopPB &);
    // False for a shop that nobody has asked for.
    bool keep(const tutorial::ShopPB &);
    const Shop *find(int shop) const;

    std::map<int, Shop> shops;
    Subscription asking;
};

ShopMgr &shopMgr();
