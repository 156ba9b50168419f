#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/constants/alliance.h"
#include "game/core/net/CmdPB.h"
#include "proto/AllianceWelfarePB.fwd.h"
#include <vector>

// How far the alliance has come today in one of the two things that it rewards.
struct WelfareTrack {
    struct Step {
        int index = 0;
        bool isGet = false; // the player has claimed it
    };
    std::int64_t value = 0;  // members who came, or loyalty that they earned
    std::vector<Step> steps; // those that are reached, in the order of AllianceLT's
};

inline constexpr ViewEvent<> event_alliance_pay_back;

// What the alliance gives its members for being active. Every news of it is event_alliance_pay_back.
class AllianceWelfare : public CmdHandler
{
public:
    // The answer ends the veil.
    void ReqWelfareList();
    void GetAlliancePayReward(int index, alliancePayType);

    const WelfareTrack &getWelfare(alliancePayType) const;
    int getUnclaimedWelfare() const;
    // The president gets twice as much.
    bool getisDouble() const { return isDouble; }

protected:
    AllianceWelfare();
    void forget();

private:
    void welfareArrived(const tutorial::AllianceWelfarePB &);
    void claimed(const tutorial::AllianceWelfarePB &);
    void welfareChanged() {} // whoever shows it asks first

    WelfareTrack attendance, contribution;
    bool isDouble = false;
};
