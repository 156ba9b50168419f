#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/model/shops/GrowthFund.h"
#include "game/model/shops/ShopLT.h"
#include "proto/ShopPB.fwd.h"
#include <map>
#include <span>
#include <vector>

struct ShopChange {
    OperateType type = OperateType::CHANGE; // ADD: its goods came; CHANGE: something was bought
    int managerID = 0;
    int shopID = 0; // the goods that were bought
};

inline constexpr ViewEvent<> event_token_refresh_back, event_ramadan_refresh;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_refresh_lamp_num;

// The shops as the server last told of them, and the one way to buy anything.
class ShopMgr : public Manager, public GrowthFund, public ModuleEvent<ShopChange>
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
    // In whichever shop has it.
    const ShopGoods *findGoods(int goods) const;
    bool GetShopOpen(int shop) const;
    // Seconds until it closes.
    std::int64_t GetShopOpenLastTime(int shop) const;
    // Whether the player may still buy something that is limited.
    bool GetShopItemLimitnum(int shop) const;
    // Shops that make up for a loss: a lost battle, a hero's death or starved troops.
    struct RevengeShop {
        int shop, loss; // the loss is an Advice::Cate
        int bonus;      // with which the server announces it
    };
    static std::span<const RevengeShop> getRevengeShopidList();
    // The first that is open and still has something to sell.
    const RevengeShop *openRevengeShop() const;

private:
    struct Told {
        bool open = false;
        TimeInfo time; // until it closes
        std::vector<ShopGoods> goods;
        bool operator==(const Told &) const = default;
    };
    struct Shop : Told {
        TimerItem closing;
    };
    void shopArrived(const tutorial::ShopPB &);
    void bought(const tutorial::ShopPB &);
    void boughtAndUsed(const tutorial::ShopPB &);
    // False when it says nothing new.
    bool keep(const tutorial::ShopPB &);
    const Shop *find(int shop) const;

    std::map<int, Shop> shops;
    Subscription asking, losses;
};

inline constexpr auto &shopMgr = sharedMgr<ShopMgr>;
