#pragma once
#include "engine/base/Subscription.h"
#include "game/core/Manager.h"
#include "game/tables/TableCell.h"

// What the game's web service gives for binding an e-mail address to the account.
class SharedMgr : public Manager
{
public:
    void Refresh() override;

    void requestBundingEmailRewardList();
    void getBundingEmailReward();

    enum EmailStatus { NotBound = 0, Bound = 1, Claimed = 3 }; // Bound: the reward waits
    int getBundingEmailStatus() const { return bundingEmailStatus; }
    const PairList &getBundingEmailRewardList() const { return bundingEmailRewardList; }
    // The service has answered since the login.
    bool isGetEmailStatue() const { return answered; }

private:
    int bundingEmailStatus = NotBound;
    PairList bundingEmailRewardList;
    bool answered = false;
    Subscription state, claim;
};

SharedMgr &shareMgr();
