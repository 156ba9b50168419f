/*
 * Shows the rewards of the daily login series as a list of days and lets the player claim the one
 * that is due. loadView listens for fresh login data, then asks for it, and each answer for this
 * series rebuilds the rows. A tap on the due day requests the reward, and once it is granted the
 * player is taken back to the root page.
 */
#include "game/screens/shops/gifts/BonusController.h"
#include "engine/base/whole.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/shops/selling.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/placing.h"
#include <algorithm>

namespace
{
class BonusCell : public LayoutNode
{
public:
    // The value serves as an index into grounds in setData, so the two orders must agree.
    enum State { Claimed, Claimable, Later };
    struct Day {
        int day = 1;
        State state = Later;
        PairList rewards;
        std::function<void()> claim;
    };

    BonusCell()
    {
        UseCSBFile("hong_li_huadong.csb");
        btn_Check->setPressFeedback(false);
    }

    void setData(const Day &shown)
    {
        const char *grounds[] = {"bonus_day_disable.png", "bonus_day_select.png", "panel_slate.png"};
        btn_Check->setPicture(grounds[shown.state]);
        btn_Check->onTap(shown.claim);
        btn_Check->setTouchEnabled(shown.state == Claimable);
        lab_title->setText(i18n("bonus_days_" + std::to_string(shown.day)));
        lab_state->setText(
            shown.state == Later ? "" : i18n(shown.state == Claimed ? "bonus_have_got_reward" : "bonus_tap"));
        shine->setVisible(shown.state == Claimable);
        // The layout has three places for rewards. Those beyond the day's rewards are emptied, and
        // a fourth reward would not be shown.
        for (std::size_t slot = 0; slot < 3; ++slot)
            showReward(slot, shown);
    }

private:
    void showReward(std::size_t slot, const Day &shown)
    {
        Node &holder = part("img_item_bg_" + std::to_string(slot + 1));
        Label &count = part<Label>("bmf_num_" + std::to_string(slot + 1));
        // Cleared before the early return below, so that a cell filled a second time keeps nothing
        // of the day it showed before.
        holder.removeAllChildren();
        count.setText("");
        if (slot >= shown.rewards.size())
            return;
        auto cell = make<ItemCellLayer>(Reward{shown.rewards[slot].id});
        cell->HideCountLayer(false);
        cell->setGrey(shown.state == Claimed);
        fitInto(holder, cell);
        count.setText(i18n("bonus_count", {{"count", whole(shown.rewards[slot].value)}}));
    }

    Part<Panel> btn_Check{this, "btn_Check"};
    Part<Label> lab_title{this, "lab_title"}, lab_state{this, "lab_state"};
    Part<Node> shine{this, "shine"};
};
}

void BonusController::loadView()
{
    setTitle(i18n("bonus_title"));
    setDescription(i18n("bonus_describe"));
    load("shop_list_page.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    // The event also serves other login series, hence the check of cate.
    gViewEvent().on(this, event_dailylogindata_success, [this](const DailyLoginNews &news) {
        if (news.cate == DailyLogin_Bonus)
            list->refreshWithLine();
    });
    playerMgr().RequestDailyLoginData(); // a new day may have begun
    letChallengeGuideSpeak(false);
}

void BonusController::viewDidDisappear()
{
    // Undoes the silence that loadView imposed; the two calls belong together.
    letChallengeGuideSpeak(true);
}

TableViewController::Rows BonusController::GetAllResourceCell()
{
    const DailyLogin series = playerMgr().GetDailyLoginData(DailyLogin_Bonus);
    // The clamp keeps the days within the list, so that a count beyond the rewards is treated as
    // all taken.
    const int count = int(series.rewards.size()), taken = std::clamp(series.days, 0, count);
    TableViewController::Rows rows;
    for (int row = 0; row < count; ++row) {
        // Turns the list so that the next day comes first and the taken ones last. With 7 rewards
        // and 2 taken, row 0 gives (2 + 0) % 7 + 1 = 3 and row 5 gives 7 % 7 + 1 = 1. An empty
        // series never gets here, so there is no division by zero.
        const int day = (taken + row) % count + 1;
        // Once checked is set, the next day shows as Later. With all 7 taken, day would have to be
        // 8, so nothing is due.
        const bool isDue = day == taken + 1 && !series.checked;
        const auto state = day <= taken ? BonusCell::Claimed
                           : isDue      ? BonusCell::Claimable
                                        : BonusCell::Later;
        rows.push_back(tableRow<BonusCell>(
            BonusCell::Day{day, state, series.rewards[day - 1], [this] { btnGainCheck(); }}));
    }
    return rows;
}

void BonusController::btnGainCheck()
{
    WaitingView::startWaiting();
    playerMgr().RequestGetDailyLoginReward(DailyLogin_Bonus);
    whenGranted(this, [] { gNavigationController()->popToRootViewController(); });
}
