#pragma once
#include "engine/base/Subscription.h"
#include "game/core/Manager.h"

// Gold for money: what the store offers, and what a purchase brought.
class RechargeMgr : public Manager
{
public:
    void Refresh() override { lineOpen = false; }

    void ReqRechargeList();
    // What the player has paid in all.
    double GetRechargeExp() const { return 0; }

    // Asks whether players may also buy outside the phone's store.
    void isCanOpenRechargeInfo();
    bool isOfflineLineOpen() const { return lineOpen; }

private:
    bool lineOpen = false;
    Subscription request;
};

RechargeMgr &rechargeMgr();
