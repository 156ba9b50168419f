/*
 * Keeps the latest growth fund data from the server and sends the player's purchases and claims.
 * The replies to loading, buying and claiming all end in plansArrived, which rebuilds the fund
 * through fundOf and announces a change. Until the first good reply fund is empty, so lookups find
 * nothing, waits are 0 and BuyGrowUpPlan does nothing.
 */
#include "game/model/shops/GrowthFund.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "proto/GrowPlanPB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{

GrowUpData fundOf(const tutorial::GrowPlanListPB &reply)
{
    GrowUpData fund{.lastTime = convertToSecondByTimeStr(reply.lastdata().lasttime())};
    for (const auto &sent : reply.growplanlist()) {
        // The word "empty" in place of a product id becomes an empty string. With a maxcount of 2,
        // a count of 2 makes the plan sold out.
        const GrowUpData::Plan plan{.shopID = sent.shopid(),
                                    .status = GrowPlanStatus(sent.status()),
                                    .cond = sent.cond(),
                                    .productID = sent.productid() == "empty" ? "" : sent.productid(),
                                    .scales = sent.scales(),
                                    .num = sent.num(),
                                    .totalDays = sent.totaldays(),
                                    .gain = sent.gain().value(),
                                    .result = sent.result().value(),
                                    .isSoldOut = sent.limitdata().count() >= sent.limitdata().maxcount()};
        // A plan that is bought or claimed drops the others: the result holds that one plan with
        // isActive set, whatever came before it in the reply.
        if (plan.status >= GrowPlanStatus::Already_Buy && plan.status <= GrowPlanStatus::Claimed)
            return {true, {plan}, fund.lastTime};
        fund.growPlanList.push_back(plan);
    }
    return fund;
}

void sendAbout(int action, int shopID)
{
    tutorial::GrowPlanData request;
    request.set_shopid(shopID);
    send(CMD_SHOP_MODULE, action, request);
}
}

GrowthFund::GrowthFund()
{
    on(CMD_SHOP_MODULE, STC_GET_GROWPLAN_DATA_BACK, &GrowthFund::plansArrived);
    on(CMD_SHOP_MODULE, STC_GET_GROWPLAN_REWARD_BACK, &GrowthFund::plansArrived);
    on<tutorial::GrowPlanListPB>(CMD_SHOP_MODULE, STC_REQUEST_ADD_PLAN_BACK, [this](const auto &reply) {
        if (reply.err() == Err_None)
            say(i18n("buy_success"));
        plansArrived(reply);
    });
}

void GrowthFund::GetGrowUpPlanContent()
{
    fetch(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_DATA, [](CommandMessage &body) { body.WriteInt(1); });
}

void GrowthFund::BuyGrowUpPlan(int shopID)
{
    const GrowUpData::Plan *plan = getGrowUpPlan(shopID);
    if (!plan)
        return;
    // A cond other than 0 leads to the phone's store, and a sold-out plan of that kind is quietly
    // left alone. A gold plan is measured against the player's gold first, so too little gives a
    // message and no request.
    if (plan->cond != 0) {
        if (!plan->isSoldOut)
            rechargeMgr().Recharge(plan->productID, shopID);
    } else if (playerMgr().GetGoodsCount(GOLD) < RechargeLT::GoldPlanPrice)
        say(i18n("tip_errdefine_102"));
    else
        sendAbout(CTS_REQUEST_ADD_PLAN, shopID);
}

void GrowthFund::GetGrowUpPlanReward(int shopID)
{
    sendAbout(CTS_GET_GROWPLAN_REWARD, shopID);
}

// The pointer leads into the fund's own list, so don't keep it past the next reply or forgetFund.
const GrowUpData::Plan *GrowthFund::getGrowUpPlan(int shopID) const
{
    if (!fund)
        return nullptr;
    return findBy(fund->growPlanList, shopID, &GrowUpData::Plan::shopID);
}

std::int64_t GrowthFund::getGrowUpWait(const GrowUpData::Plan &plan) const
{
    if (!fund || fund->isActive || !fund->lastTime || plan.cond != 0)
        return 0;
    // Counts whole plan lengths from lastTime: 7 days and 2 rounds would make 14 days. The cast
    // comes first so that the product is worked out in 64 bits.
    const std::int64_t again =
        *fund->lastTime + std::int64_t(ONE_DAY_SEC) * plan.totalDays * RechargeLT::GoldPlanRounds;
    return std::max<std::int64_t>(0, again - activityMgr().getServerTimeSeconds());
}

void GrowthFund::plansArrived(const tutorial::GrowPlanListPB &reply)
{
    // An error leaves the fund as it was but still sends the event; a good reply that brings
    // nothing new sends none.
    if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
    else if (!takeOver(fund, std::optional(fundOf(reply))))
        return;
    gViewEvent().dispatch(event_growup_plan_refresh);
}
