/*
 * Runs at most one growth plan for each player, held by its shopID in the saved fund, where 0
 * means none. Plans bought with gold and plans paid for in the store both begin in start, and each
 * daily claim takes one of the days left until the plan is cleared. The time of the last purchase
 * with gold outlives the plan, as the wait for the next one is reckoned from it. The orders are
 * answered with the whole list from plansOf.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/rules/shops/RechargeLT.h"
#include "game/samples/shopMessages.h"
#include "localserver/Handlers.h"
#include "localserver/shops/shops.h"
#include "localserver/shops/shops.pb.h"
#include "proto/GrowPlanPB.pb.h"

namespace
{
tutorial::GrowPlanListPB plansOf(const Player &player)
{
    const auto &fund = player.state<saved::GrowthFund>();
    tutorial::GrowPlanListPB reply;
    // Reckoned anew for each reply, so the end is always a year off.
    reply.set_endtime(serverTimeText(player.world.now() + 365 * ONE_DAY_SEC));
    if (fund.has_goldplanbought())
        reply.mutable_lastdata()->set_lasttime(serverTimeText(double(fund.goldplanbought())));
    for (const GrowPlanRow &plan : RechargeLT::GetPlans()) {
        tutorial::GrowPlanData &entry = addPlan(reply, plan);
        // Only the running plan shows its days and whether today's gold is due. While it runs all
        // others can't be bought; with none running they keep what addPlan gave them.
        if (fund.plan() == plan.shopID) {
            const bool isDue = fund.claimedon() != player.world.today();
            entry.set_status(int(isDue ? GrowPlanStatus::NotClaim : GrowPlanStatus::Claimed));
            entry.set_num(fund.daysleft());
            entry.mutable_limitdata()->set_count(1);
        } else if (fund.plan())
            entry.set_status(int(GrowPlanStatus::CanNot_Buy));
    }
    return reply;
}

void start(Player &player, const GrowPlanRow &plan)
{
    auto &fund = player.state<saved::GrowthFund>();
    fund.set_plan(plan.shopID);
    fund.set_daysleft(plan.totalDays);
    // Otherwise a plan that begins on the day of the last one's final claim would look claimed
    // already, and its first gold would wait until tomorrow.
    fund.clear_claimedon();
    if (plan.gain > 0)
        player.change(GOLD, plan.gain, int(SystemCate::DailyReward)); // it flies, beside the message
}

int buyPlan(Player &player, const tutorial::GrowPlanData &order)
{
    const GrowPlanRow *plan = RechargeLT::GetPlan(order.shopid());
    // A plan with a cond above 0 is one that the store sells, and must not be had for gold here.
    if (!plan || plan->cond != 0)
        return Err_Grow_Plan_NoExsit;
    auto &fund = player.state<saved::GrowthFund>();
    const auto now = std::int64_t(player.world.now());
    // Counted from the purchase, not from the last claim: 30 days and 2 rounds would make 60 days.
    const std::int64_t wait = ONE_DAY_SEC * plan->totalDays * RechargeLT::GoldPlanRounds;
    if (fund.plan() || (fund.has_goldplanbought() && now < fund.goldplanbought() + wait))
        return Err_Grow_Buy_Limited;
    // The payment is the last check, so a refused order leaves the fund as it was.
    if (!player.pay({{GOLD, RechargeLT::GoldPlanPrice}}))
        return Err_Shop_Cond;
    fund.set_goldplanbought(now);
    start(player, *plan);
    player.did({Deed::Bought});
    return Err_None;
}

int claimGold(Player &player, const tutorial::GrowPlanData &order)
{
    const GrowPlanRow *plan = RechargeLT::GetPlan(order.shopid());
    auto &fund = player.state<saved::GrowthFund>();
    if (!plan || fund.plan() != plan->shopID)
        return Err_Grow_Plan_NoExsit;
    if (fund.claimedon() == player.world.today())
        return Err_Aready_Done;
    fund.set_claimedon(player.world.today());
    // Counts claims, not calendar days, so a missed day is put off and not lost: with 3 left,
    // claims on Monday and Thursday leave 1.
    fund.set_daysleft(fund.daysleft() - 1);
    // Clearing the plan makes room for the next one, and further claims are then refused as for a
    // plan that doesn't exist.
    if (fund.daysleft() == 0)
        fund.clear_plan();
    player.change(GOLD, plan->result, int(SystemCate::DailyReward));
    return Err_None;
}
}

// A receipt that comes while another plan runs brings all its gold at once.
std::int64_t startPaidPlan(Player &player, const GrowPlanRow &plan)
{
    std::int64_t gold = plan.gain;
    if (player.state<saved::GrowthFund>().plan()) {
        // With a gain of 100, a result of 20 and 30 days this makes 700. The running plan keeps
        // its days, and the new one is never entered in the fund.
        gold += plan.result * plan.totalDays;
        player.change(GOLD, gold);
    } else
        start(player, plan);
    player.send(CMD_SHOP_MODULE, STC_REQUEST_ADD_PLAN_BACK, plansOf(player));
    return gold;
}

void growthFundRules(Handlers &on)
{
    on.on(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_DATA, plansOf);
    on.order(CMD_SHOP_MODULE, CTS_REQUEST_ADD_PLAN, buyPlan, plansOf);
    on.order(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_REWARD, claimGold, plansOf);
}
