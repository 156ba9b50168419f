/*
 * Builds the two tabs for inviting friends: one to share and enter codes, one with the rewards for
 * those who came. The pages copy their texts and rows from shareMgr when they are made, so the
 * answer to loadView's request drops them and builds the chosen one anew. show keeps the tab in
 * chosen, which is how the answer's handler knows what to rebuild.
 */
#include "game/screens/settings/FBSharedController.h"
#include "engine/base/whole.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/widget/ListView.h"
#include "engine/widget/TextField.h"
#include "game/core/Launcher.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TextRules.h"
#include "game/model/settings/SharedMgr.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/ui/WaitingView.h"
#include "game/ui/guardTyping.h"
#include <algorithm>

namespace
{
std::vector<Reward> rewardsOf(const PairList &pairs)
{
    std::vector<Reward> rewards;
    for (const IdValue &pair : pairs)
        rewards.push_back({pair.id, whole(pair.value)});
    return rewards;
}

std::string ownCode()
{
    return i18n("invite_code", {{"code", shareMgr().getInviteCode()}});
}

class ShareView : public LayoutNode
{
public:
    // Reads the gifts and the code once; new data needs a new view.
    ShareView()
    {
        const std::vector<Reward> gifts = rewardsOf(shareMgr().getCodeRewardList());
        // The size has to be settled before the layout is made to fit it: 560 plus one row's
        // height for each gift, so three gifts give 560 and three rows.
        setSize(612, WithoutRewards + RewardItemCell::Height * double(gifts.size()));
        addChild(layouts().make("fen_xiang.csb", size()));
        // Has to follow addChild, because the parts used from here on are nodes of that layout.
        bind(*this);
        shared_text->setText(i18n("facebook_shared_content") + "\n" + ownCode() + "\n" + Launcher.fbshareUrl +
                             "\n" + i18n("facebook_shared_content_2"));
        btn_shared->onTap([] {
            phone().sharing.share({.link = Launcher.downloadUrl,
                                   .title = i18n("game_name"),
                                   .subtitle = i18n("facebook_shared_content_2"),
                                   .picture = gNetAddress::secured(
                                       "https://" + gNetAddress::host("web_host") + "/Icon-100.png"),
                                   .description = i18n("facebook_shared_content") + "\n" + ownCode()});
        });
        // Off until some text is left after the tidying, so an empty code can't be sent.
        btn_get->setEnabled(false);
        guardTyping(*edit_code, {.masked = false, .tidy = lettersAndDigits},
                    [this] { btn_get->setEnabled(!edit_code->text().empty()); });
        btn_get->onTap([this] {
            WaitingView::startWaiting(&*btn_get);
            shareMgr().sendCode(edit_code->text());
        });
        // Rows are stacked from the top: y starts at the full height and drops by one row before
        // each is placed. With a height of 300 and rows of 100 they would stand at 200, 100 and 0.
        double y = rewards->height();
        for (const Reward &reward : gifts) {
            auto row = make<RewardItemCell>();
            row->setData({.itemId = reward.key,
                          .itemNum = convertkDecimalStyle(reward.val),
                          .width = rewards->width()});
            row->setPosition(0, y -= RewardItemCell::Height);
            rewards->addChild(std::move(row));
        }
    }

private:
    static constexpr double WithoutRewards = 560;

    Part<Label> shared_text{this, "shared_text"};
    Part<Button> btn_shared{this, "btn_shared"}, btn_get{this, "btn_get"};
    Part<TextField> edit_code{this, "edit_code"};
    Part<Node> rewards{this, "rewards"};
};

Ref<Node> makeShareView(Size room)
{
    auto list = make<ListView>(room);
    list->setAnchor(0, 0);
    list->addItem(make<ShareView>());
    return list;
}

Ref<Node> makeRewardView(Size room)
{
    auto list = make<ListView>(room);
    list->setAnchor(0, 0);
    list->setGap(12);
    const std::int64_t friends = shareMgr().getInviteCount();
    // The shown count stops at the tier's goal: with 7 friends, the tier of 5 reads 5 of 5 and the
    // tier of 10 reads 7 of 10. Each listener keeps its own name, since tier is gone when the loop
    // ends.
    for (const InviteTier &tier : shareMgr().getInviteRewardList())
        list->addItem(make<RewardListWidget>(RewardListWidget::Contents{
            .title = i18n("facebook_invite_reward_title",
                          {{"cur_count", std::min(friends, tier.num)}, {"count", tier.num}}),
            .list = rewardsOf(tier.reward),
            .status = RewardListWidget::Status(tier.status),
            .listener = [name = tier.name] {
                WaitingView::startWaiting();
                shareMgr().getInviteReward(name);
            }}));
    return list;
}
}

void FBSharedController::loadView()
{
    setTitle(i18n("send_to_friend"));
    load("tabs_page.csb");
    tabs->setTitle({i18n("share"), i18n("reward")}, [this](int tab) { show(tab); });
    gViewEvent().on(this, event_request_shared_data_success, [this] {
        panel_tab->removeAllChildren(); // what he has opened before the answer came
        tabs->switchTab(chosen, true);
        show(chosen);
    });
    // Asked last, so the handler above is in place before an answer can come.
    shareMgr().requestRewardList();
}

void FBSharedController::show(int tab)
{
    chosen = tab;
    panel_tab->show(tab, [tab](Size room) {
        // Any tab but SHARED gets the reward view. Either is centred across the room and set
        // against its top, as y grows upwards.
        Ref<Node> view = (tab == SHARED ? makeShareView : makeRewardView)(room);
        view->setPosition((room.width - view->width()) / 2, room.height - view->height());
        return view;
    });
}
