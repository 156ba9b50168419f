#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/constants/events.h"
#include "game/core/net/CmdPB.h"
#include "proto/GrowPlanPB.fwd.h"
#include <optional>
#include <string>
#include <vector>

// The plans on offer, or the one that the player has bought.
struct GrowUpData {
    struct Plan {
        int shopID = 0;
        GrowPlanStatus status = GrowPlanStatus::Can_Buy;
        int cond = 0; // dollars; 0 for the plan that costs gold
        std::string productID;
        int scales = 0, num = 0, totalDays = 0; // percent; days left, and days in all
        std::int64_t gain = 0, result = 0;      // gold at once, and each day
        bool isSoldOut = false;

        bool operator==(const Plan &) const = default;
    };
    bool isActive = false; // one is bought
    std::vector<Plan> growPlanList;
    std::optional<std::int64_t> lastTime; // from when the wait for the next gold plan counts

    bool operator==(const GrowUpData &) const = default;
};

inline constexpr ViewEvent<> event_growup_plan_refresh;

// The growth fund: bought once, it pays gold on each of some days. event_growup_plan_refresh follows an
// answer that says anything new.
class GrowthFund : public CmdHandler
{
public:
    GrowthFund();

    void GetGrowUpPlanContent();
    // With gold, or in the phone's store, as the plan is sold.
    void BuyGrowUpPlan(int shopID);
    void GetGrowUpPlanReward(int shopID);

    // Nothing before the server has answered.
    const GrowUpData *getGrowUpData() const { return fund ? &*fund : nullptr; }
    const GrowUpData::Plan *getGrowUpPlan(int shopID) const;
    // Seconds until it may be bought again.
    std::int64_t getGrowUpWait(const GrowUpData::Plan &) const;

protected:
    void forgetFund() { fund.reset(); }

private:
    void plansArrived(const tutorial::GrowPlanListPB &);

    std::optional<GrowUpData> fund;
};
