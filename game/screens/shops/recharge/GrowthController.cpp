/*
 * Shows the growth fund as a list of plans, or as the player's own plan with its claim. planRows
 * takes the ids from shopMgr, and each GrowthCell looks its plan up again by that id when it is
 * filled. Once the fund is active the cell offers the claim, before that the purchase. tick keeps
 * a running wait up to date and asks shopMgr for the fund anew when the wait is over.
 */
#include "game/screens/shops/recharge/GrowthController.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>

namespace
{
using Plan = GrowUpData::Plan;
constexpr int FirstPlanOnSale = 123995;

class GrowthCell : public LayoutNode
{
public:
    GrowthCell() { UseCSBFile("growth_fund_cell.csb"); }

    void setData(int shopID)
    {
        const Plan *plan = shopMgr().getGrowUpPlan(shopID);
        // An id for which shopMgr has no plan leaves the cell as it was.
        if (!plan)
            return;
        lab_name->setText(DescriptionLT::GetName(shopID));
        img_icon->setPicture(DescriptionLT::GetIcon(shopID));
        lab_percent->setText(std::to_string(plan->scales) + "%");
        shopMgr().getGrowUpData()->isActive ? showBought(*plan) : showOffer(*plan);
    }

private:
    void showBought(const Plan &plan)
    {
        lab_first->setText(i18n("remain_get_time", {{"day", plan.num}}));
        lab_daily->setText(i18n("get_grow_gold", {{"day", plan.totalDays}, {"num", plan.result}}));
        img_gold->setVisible(false);
        btn_plan->setPrice(false, "btn_gold.png");
        btn_plan->setText(i18n("get"));
        btn_plan->setEnabled(plan.status == GrowPlanStatus::NotClaim);
        // Only the id is kept, so that the callback holds no reference to a plan that belongs to
        // shopMgr.
        btn_plan->onTap([id = plan.shopID] { shopMgr().GetGrowUpPlanReward(id); });
    }

    void showOffer(const Plan &plan)
    {
        // A wait takes the place of the gain in the first line and disables the button. Without a
        // wait, a plan with no gain leaves that line empty.
        const std::int64_t wait = shopMgr().getGrowUpWait(plan);
        if (wait > 0)
            lab_first->setText(i18n("reset_time", {{"time", getTimeStringBySecondsWithDays(wait)}}));
        else
            lab_first->setText(plan.gain > 0 ? i18n("new_get_grow_gold", {{"gold", plan.gain}}) : "");
        // With a result of 100 and 30 days the sum is 3000.
        lab_daily->setText(
            i18n("new_grow_gold_sum",
                 {{"day", plan.totalDays}, {"gold", plan.result}, {"sum", plan.result * plan.totalDays}}));
        img_gold->setVisible(plan.cond == 0);
        btn_plan->setPrice(true);
        // A cond of 0 marks the plan that is paid for in gold at a fixed price. Any other value
        // goes into the price text of the store product.
        btn_plan->setText(plan.cond == 0 ? convertkDecimalStyle(RechargeLT::GoldPlanPrice)
                                         : rechargeMgr().priceText(plan.productID, plan.cond));
        btn_plan->setEnabled(wait == 0);
        // Only a store purchase starts the waiting view on the button; both kinds then go through
        // BuyGrowUpPlan.
        btn_plan->onTap([this, id = plan.shopID, isInStore = plan.cond != 0] {
            if (isInStore)
                WaitingView::startWaiting(&*btn_plan, 1);
            shopMgr().BuyGrowUpPlan(id);
        });
    }

    Part<Sprite> img_icon{this, "img_icon"}, img_gold{this, "img_gold"};
    Part<Label> lab_name{this, "lab_name"}, lab_percent{this, "lab_percent"}, lab_first{this, "lab_first"},
        lab_daily{this, "lab_daily"};
    Part<Button> btn_plan{this, "btn_plan"};
};

TableViewController::Rows planRows()
{
    TableViewController::Rows rows;
    // A single plan is listed whatever its id. Among several, only those with ids from
    // FirstPlanOnSale upwards are.
    if (const GrowUpData *fund = shopMgr().getGrowUpData())
        for (const Plan &plan : fund->growPlanList)
            if (fund->growPlanList.size() == 1 || plan.shopID >= FirstPlanOnSale)
                rows.push_back(tableRow<GrowthCell>(plan.shopID));
    return rows;
}
}

void GrowthController::loadView()
{
    setTitle(i18n("gold_grow"));
    setDescription(i18n("gold_grow_describe"));
    load("shop_list_page.csb");
    list->setDelegateClass(planRows);
    gViewEvent().on(this, event_growup_plan_refresh, [this] { list->refreshView(); });
    tick(); // notes whether a plan waits
    every(1, [this] { tick(); });
    // A new day may have begun since the fund was asked.
    shopMgr().GetGrowUpPlanContent();
}

void GrowthController::tick()
{
    const GrowUpData *fund = shopMgr().getGrowUpData();
    const auto isBarred = [](const Plan &plan) { return shopMgr().getGrowUpWait(plan) > 0; };
    // exchange stores the new state and yields the old one, so the tick on which a wait ends still
    // gets through. If four ticks find false, true, true and false, the list is refreshed on the
    // third and fourth, and only the fourth asks for the fund. Without a fund the new state is
    // false.
    if (!std::exchange(waits, fund && std::ranges::any_of(fund->growPlanList, isBarred)))
        return;
    list->refreshData();
    if (!waits)
        shopMgr().GetGrowUpPlanContent();
}
