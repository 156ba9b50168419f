/*
 * Presents the VIP event in a window. Hero and talents are filled in once, the time left is kept
 * up by follow(), and the rewards are painted again when the ranking arrives. The event's id is
 * read once at the start and serves the ranking's lookup, its request and its page, so these three
 * agree even if the running event changes meanwhile.
 */
#include "game/screens/heroes/recruit/VIPBuyHeroWindow.h"
#include "engine/widget/Button.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/TalentIcon.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/Countdown.h"
#include "proto/RankingListPB.pb.h"

namespace
{
// What one rank wins.
class VIPRewardCell : public LayoutNode
{
public:
    explicit VIPRewardCell(const tutorial::RankingRewardPB &tier)
    {
        UseCSBFile("vip_reward_row.csb");
        part<Label>("lab_rank").setText(tier.ranking());
        // The number goes up with each reward, whether or not the layout has a place for it. With
        // places for three, a fourth reward is left out.
        for (int number = 1; const auto &reward : tier.rewardlist())
            if (Node *place = find("reward_" + std::to_string(number++))) {
                auto cell = make<UpPopItemCellLayer>(Reward{reward.key(), reward.value()});
                cell->setScale(0.4);
                cell->setPosition(place->size().center());
                place->addChild(cell);
            }
    }
};
}

VIPBuyHeroWindow::VIPBuyHeroWindow()
    : WindowBase({.title = i18n("recruit_hero_title_3"), .wType = WindowType::Custom, .Cheight = 780}),
      eventID(activityMgr().GetActiveHeroRecruitID())
{
    load("vip_chou_jiang.csb");
    showHero(buyHeroMgr().getRewardHeroID().value_or(0));
    showRewards();
    follow(part<Label>("lab_time"), [] {
        const std::int64_t left = buyHeroMgr().getVipEventTime();
        return left > 0 ? i18n("activity_ending_time") + "\n" + getTimeStringBySecondsWithDays(left)
                        : i18n("close_vip_buy");
    });

    part<Button>("btn_rank").onTap([this] { openRanking(); });
    part<Button>("btn_last_rank").onTap([this] {
        WaitingView::startWaiting();
        rankingMgr().ReqLastActivityRankList(Hero_Type);
        whenGranted(this, [this] {
            closeWindow();
            gotoLastRanklayer(RL_SOLO_EVENT);
        });
    });
    // The ranking may not have been there when showRewards() first ran, and then the places are
    // still empty.
    gViewEvent().on(this, event_get_vip_buy_rank, [this] { showRewards(); });
}

void VIPBuyHeroWindow::showHero(std::int64_t kind)
{
    Node &place = part("panel_hero");
    SpineAnimationCreate::standIn(place, kind);
    showHeroName(part<Label>("lab_name"), kind, DescriptionLT::GetName(kind));

    const auto talents = HeroLT::GetHeroTalentID(kind);
    // Fewer than four talents get no caption; exactly four get the first text, five or more the
    // second.
    if (talents.size() >= 4)
        part<Label>("lab_talents")
            .setText(i18n(talents.size() == 4 ? "HeroBuyTipTalnet" : "HeroBuyTipTalnet_2"));
    for (int number = 1; const HeroLT::Talent &talent : talents) {
        TalentIcon &icon = part<TalentIcon>("talent_" + std::to_string(number));
        icon.setVisible(true);
        icon.setData(talent, true);
        // The number is captured by value, so each icon keeps its own although the loop counts on.
        // It tells the tip which place the talent has.
        icon.onTap([talent, number] { popUnlockTip(talentText(talent.talent), {number, 0}); });
        ++number;
    }
}

// The first three, of a ranking that has more.
void VIPBuyHeroWindow::showRewards()
{
    constexpr int Shown = 3;
    const tutorial::RankingListPB *ranking = rankingMgr().GetRankList(RL_SOLO_EVENT, eventID);
    // Three tiers or fewer show nothing. With four, tiers 0 to 2 go into tier_1 to tier_3 and the
    // last is left to the ranking's page.
    if (!ranking || ranking->rankingrewardinfo_size() <= Shown)
        return;
    for (int i = 0; i < Shown; ++i) {
        Node &place = part("tier_" + std::to_string(i + 1));
        // This can run again with each new ranking, so the earlier cell has to go first.
        place.removeAllChildren();
        place.addChild(make<VIPRewardCell>(ranking->rankingrewardinfo(i)));
    }
}

void VIPBuyHeroWindow::openRanking()
{
    rankingMgr().ReqActivityRankingList(RL_SOLO_EVENT, 0, 19, eventID);
    closeWindow();
    pushPage(RankDetailPage, {RL_SOLO_EVENT, eventID});
}
