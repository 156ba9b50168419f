/*
 * Shows what the player has paid against the steps of the give-back event, and the gifts for each
 * step. event looks the record up in activityMgr, and the other methods ask it anew instead of
 * keeping the pointer. show redraws the totals, the bar and the list, at loading and again on
 * notices about events or recharges. A check each second closes the page when the event is gone or
 * its time is up.
 */
#include "game/screens/shops/recharge/RechargeGiveBackLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/screens/shops/GoodsCard.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include <algorithm>

namespace
{
using Tier = PointEvent::Milestone;

std::string dollars(std::int64_t amount)
{
    return "$" + convertkDecimalStyle(amount);
}

void tellRewards(const ObjectCounts &rewards)
{
    std::string lines;
    // The first name gets no line break before it. Without rewards nothing pops up.
    for (const ObjectCount &reward : rewards)
        lines += (lines.empty() ? "" : "\n") + severalOf(DescriptionLT::GetName(reward.id), reward.count);
    if (!lines.empty())
        popUnlockTip(lines);
}

class RechargeGiveBackCell : public GoodsCard
{
public:
    struct Entry {
        Tier tier;
        std::int64_t points = 0;
        std::function<void()> back;
    };
    RechargeGiveBackCell() { UseCSBFile("recharge_reach_cell.csb"); }

    void setData(const Entry &entry)
    {
        // With a tier at 100 and 60 points, 40 are missing and the button leads back. From 100
        // points on it is disabled and shows the text for a completed step.
        const std::int64_t missing = entry.tier.activation - entry.points;
        lab_name->setText(i18n("month_recharge", {{"amount", dollars(entry.tier.activation)}}));
        lab_detail->setText(missing > 0 ? labelled(i18n("need_recharge_money"), dollars(missing))
                                        : i18n("reach_goal_get_reward"));
        btn_go->setText(i18n(missing > 0 ? "recharge_title" : "had_complete"));
        btn_go->setEnabled(missing > 0);
        btn_go->onTap(entry.back);
        PairList rewards;
        for (const ObjectCount &reward : entry.tier.reward)
            rewards.push_back({reward.id, double(reward.count)});
        showLines(rewards, true);
    }

private:
    Part<Label> lab_name{this, "lab_name"}, lab_detail{this, "lab_detail"};
    Part<Button> btn_go{this, "btn_go"};
};
}

// If several events match, the last one wins; if none does, the result is null.
const PointEvent *RechargeGiveBackLayer::event()
{
    const PointEvent *last = nullptr;
    for (const PointEvent &event : activityMgr().events(soloType::Solo_Player))
        if (event.eventClass() == EventClass::RechargeGiveBack)
            last = &event;
    return last;
}

void RechargeGiveBackLayer::sayItIsOver()
{
    say(i18n("tip_error_title"), i18n("recharge_give_back_over"));
}

void RechargeGiveBackLayer::loadView()
{
    setTitle(i18n("recharge_give"));
    load("recharge_give_back_main.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    btn_more->onTap([] {
        // Without an event the time left is given as 0.
        const std::int64_t left = event() ? event()->remaining() : 0;
        say(i18n("tip_error_title"), i18n("get_recharge_reward", {{"time", getTimeStringBySeconds(left)}}));
    });
    gViewEvent().on(this, {event_recharge_data_back, event_solo_event_data}, [this] { show(); });
    rechargeMgr().addModuleEventListener(this, [this](auto &) { show(); });
    every(1, [this] {
        // The message depends on closePage returning true, so a tick on which it returns false
        // stays silent.
        if ((!event() || event()->remaining() <= 0) && closePage(*this))
            sayItIsOver();
    });
    show();
}

void RechargeGiveBackLayer::show()
{
    lab_total->setText(
        labelled(i18n("history_recharge_total"), dollars(std::int64_t(rechargeMgr().GetRechargeExp()))));
    lab_month->setText(labelled(i18n("month_recharge_cell"), dollars(event() ? event()->activation : 0)));
    // Without tiers the bar and its marks stay as they were, since showMilestones needs a last
    // tier.
    if (event() && !event()->claimPrizeGroup.empty())
        showMilestones(*event());
    list->refreshWithLine();
}

// Neighbours stand on different sides of the bar.
void RechargeGiveBackLayer::showMilestones(const PointEvent &month)
{
    // The last tier sets the full length, which presumes that the tiers come in rising order. The
    // floor of 1 keeps the divisions from a zero. With tiers at 50, 100 and 200 the marks stand at
    // 0.25, 0.5 and 1, and 100 points fill 50 percent of the bar; more than 200 leaves it at 100.
    const double most = std::max(1.0, double(month.claimPrizeGroup.back().activation));
    bar_month->setPercent(std::clamp(double(month.activation) / most * 100, 0.0, 100.0));
    marks->removeAllChildren();
    double side = 1;
    for (const Tier &tier : month.claimPrizeGroup) {
        const double part = double(tier.activation) / most;
        const auto add = [&](Ref<Node> mark, double above) {
            mark->setAnchor(0.5, 0.5);
            // Mirrored where the language runs from right to left: a part of 0.25 then stands at
            // 0.75 of the width.
            mark->setPosition(marks->width() * (layouts().isRightToLeft() ? 1 - part : part),
                              marks->height() / 2 + above);
            marks->addChild(std::move(mark));
        };
        // The last tier stands at the end of the bar and gets no dividing mark. The test compares
        // addresses, so the loop has to run by reference.
        if (&tier != &month.claimPrizeGroup.back())
            add(make<Sprite>("bg_EXP_division.png"), 0);
        // The minus sign puts the amount opposite its gift box: at the first tier the offsets are
        // -25 and 58, at the next 25 and -58.
        add(make<Label>(dollars(tier.activation), "small"), -25 * side);
        // The button keeps its own copy of the rewards, so a tap doesn't depend on the event's
        // data.
        auto box = make<Button>("btn_alliance_gift.png", [rewards = tier.reward] { tellRewards(rewards); });
        box->setScale(0.45);
        add(box, 58 * side);
        side = -side;
    }
}

TableViewController::Rows RechargeGiveBackLayer::GetAllResourceCell()
{
    TableViewController::Rows rows;
    if (!event())
        return rows;
    const auto back = [this] { closePage(*this); };
    // Two passes put the unclaimed tiers first and the claimed ones after them, each group in the
    // event's order. Tiers without rewards get no row.
    for (const bool claimed : {false, true})
        for (const Tier &tier : event()->claimPrizeGroup)
            if (tier.IsClaimed == claimed && !tier.reward.empty())
                rows.push_back(tableRow<RechargeGiveBackCell>(
                    RechargeGiveBackCell::Entry{tier, event()->activation, back},
                    {.cellHeight = GoodsCard::heightFor(tier.reward.size())}));
    return rows;
}
