#pragma once
#include "engine/base/Subscription.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/tables/TableCell.h"
#include <string>
#include <vector>

// What a player gets once so many friends have entered the player's code.
struct InviteTier {
    std::int64_t num = 0; // friends
    std::string name;     // by which it is fetched
    int status = 0;       // 0 not yet, 1 to be fetched, 2 fetched
    PairList reward;
};

inline constexpr ViewEvent<> event_request_shared_data_success, event_request_bunding_email_data_success;

// What the game's web service gives for friends who are brought into the game, and for binding an e-mail
// address to the account.
class SharedMgr : public Manager
{
public:
    void Refresh() override;

    // The invitations: event_request_shared_data_success tells that they have come.
    void requestRewardList();
    void invitationsArrived(const std::string &json);
    // A friend's code; one with other signs than letters and digits is wrong without asking.
    void sendCode(const std::string &code);
    void getInviteReward(const std::string &tier);
    const std::string &getInviteCode() const { return inviteCode; }
    std::int64_t getInviteCount() const { return inviteCount; }
    const PairList &getCodeRewardList() const { return codeRewardList; }
    const std::vector<InviteTier> &getInviteRewardList() const { return inviteRewardList; }

    void requestBundingEmailRewardList();
    void getBundingEmailReward();
    void emailStateArrived(const std::string &json);

    enum EmailStatus { NotBound = 0, Bound = 1, Claimed = 3 }; // Bound: the reward waits
    int getBundingEmailStatus() const { return bundingEmailStatus; }
    const PairList &getBundingEmailRewardList() const { return bundingEmailRewardList; }
    // The service has answered since the login.
    bool isGetEmailStatue() const { return answered; }

private:
    std::string inviteCode;
    std::int64_t inviteCount = 0;
    PairList codeRewardList; // for entering a friend's code
    std::vector<InviteTier> inviteRewardList;
    Subscription invitations, code;

    int bundingEmailStatus = NotBound;
    PairList bundingEmailRewardList;
    bool answered = false;
    Subscription state, claim;
};

inline constexpr auto &shareMgr = sharedMgr<SharedMgr>;
