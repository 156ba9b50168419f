#pragma once
#include "engine/base/Subscription.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include <vector>

// Gold for money: what the store offers, and what a purchase brought.
class RechargeMgr : public Manager, public ModuleEvent<>
{
public:
    void Refresh() override { lineOpen = false; }

    void ReqRechargeList();
    // What the player has paid in all.
    double GetRechargeExp() const { return 0; }

    // The best offers of these days, by their activity, and how many seconds they still stand.
    std::vector<int> getTopRechargeData() const { return {}; }
    std::int64_t GetActivityTime() const { return 0; }
    // Asks whether players may also buy outside the phone's store.
    void isCanOpenRechargeInfo();
    bool isOfflineLineOpen() const { return lineOpen; }

private:
    bool lineOpen = false;
    Subscription request;
};

RechargeMgr &rechargeMgr();
