/*
 * Copies rows of the shop, recharge, grow plan and login tables into protobuf messages. The add
 * functions append an entry to the caller's list and fill it there, whereas loginSeries returns a
 * message of its own. What no table knows, such as the number bought or the time left, comes in as
 * a parameter.
 */
#include "game/samples/shopMessages.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/messageParts.h"
#include "game/rules/shops/Catalogue.h"
#include "game/rules/shops/RechargeLT.h"
#include "game/rules/shops/VIPLT.h"
#include "proto/DailyPB.pb.h"
#include "proto/GrowPlanPB.pb.h"
#include "proto/RechargePB.pb.h"

void addGoods(tutorial::ShopPB &shop, const ShopGoods &goods, int bought)
{
    auto &entry = *shop.add_shopitem();
    entry.set_shopid(goods.Index);
    entry.set_detailtab(goods.DetailTab);
    write(*entry.mutable_cond(), goods.Cond);
    write(*entry.mutable_oldcond(), goods.oldCond);
    // Writes one pair per round, so the loop depends on write adding to the list and not replacing
    // it.
    for (const ObjectResult &part : goods.Result)
        write(*entry.mutable_result(), {{part.key, part.value}});
    entry.mutable_limitdata()->set_count(bought);
    entry.mutable_limitdata()->set_maxcount(goods.LimitCount);
}

void addPack(tutorial::RechargeListPB &list, const RechargePack &pack, int bought, std::int64_t seconds)
{
    auto &entry = *list.add_rechargedata();
    entry.set_id(pack.Id);
    entry.set_productid(pack.productID);
    entry.set_type(int(pack.Rtype));
    // Must be set before the remaining time below, which reads it back. An offer with 3600 seconds
    // keeps 3600; any other kind gets 0, whatever the caller passed.
    entry.set_fixed(pack.Rtype != RechargeKind::Offer);
    entry.set_originalamount(pack.ROriginalAmount);
    entry.set_toamount(pack.RToAmount);
    entry.set_scalesamount(pack.ScalesAmount);
    entry.set_scales(pack.Scales);
    write(*entry.mutable_other(), pack.ROther);
    entry.set_activityflag(pack.ActivityFlag);
    entry.mutable_limitdata()->set_count(bought);
    entry.mutable_limitdata()->set_maxcount(pack.LimitCount);
    entry.mutable_timeinfo()->set_activityid(pack.ActivityID);
    entry.mutable_timeinfo()->set_remaining(entry.fixed() ? 0 : seconds);
}

// The returned entry lives inside the list, so a caller can go on changing it there, but not after
// the list is gone.
tutorial::GrowPlanData &addPlan(tutorial::GrowPlanListPB &list, const GrowPlanRow &plan)
{
    auto &entry = *list.add_growplanlist();
    entry.set_shopid(plan.shopID);
    entry.set_cond(plan.cond);
    entry.set_productid(plan.productID);
    entry.set_scales(plan.scales);
    entry.set_num(plan.totalDays);
    entry.set_totaldays(plan.totalDays);
    entry.mutable_gain()->set_key(GOLD);
    entry.mutable_gain()->set_value(plan.gain);
    entry.mutable_result()->set_key(GOLD);
    entry.mutable_result()->set_value(plan.result);
    // The count stays at its default of 0, which makes this a plan bought 0 times out of 1.
    entry.mutable_limitdata()->set_maxcount(1);
    return entry;
}

tutorial::DailyLoginInfoPB loginSeries(DailyLoginCate cate, int days, bool checked)
{
    tutorial::DailyLoginInfoPB series;
    series.set_id(int(cate));
    series.set_days(days);
    series.set_checked(checked);
    series.set_claimed(checked);
    // Days count from 1 and the last one is included, so day 1 lands at index 0 of the reward
    // list. The order of the list is what tells the days apart, as no day number is written.
    for (int day = 1; day <= VIPLT::GetVIPLoginMaxDay(cate); ++day)
        write(*series.add_dailyrewardlist()->mutable_rewardlist(), VIPLT::GetVIPReward(day, cate));
    return series;
}
