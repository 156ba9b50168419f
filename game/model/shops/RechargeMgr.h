#pragma once
#include "engine/base/Subscription.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include <optional>
#include <string>
#include <vector>

// Gold for money: what the store offers, and what a purchase brought.
class RechargeMgr : public Manager, public ModuleEvent<>
{
public:
    void Refresh() override { lineOpen = false; }

    void ReqRechargeList();
    // What the player has paid in all.
    double GetRechargeExp() const { return 0; }

    // What the store asks for a product; nothing while it hasn't said.
    std::optional<std::string> GetPriceStr(const std::string & /*productID*/) const { return {}; }

    // The best offers of these days, by their activity, and how many seconds they still stand.
    std::vector<int> getTopRechargeData() const { return {}; }
    // That greets the player: the first purchase's while it stands, else the best.
    std::optional<int> getLoginOffer() const { return {}; }
    std::int64_t GetActivityTime() const { return 0; }
    // Asks whether players may also buy outside the phone's store.
    void isCanOpenRechargeInfo();
    bool isOfflineLineOpen() const { return lineOpen; }

private:
    bool lineOpen = false;
    Subscription request;
};

RechargeMgr &rechargeMgr();
