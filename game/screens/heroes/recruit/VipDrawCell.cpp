/*
 * Adds the event to the plain draw row: its hero, the time left, and the player's rank or the VIP
 * level he lacks. setData() paints all of it from the managers, every second and on events, while
 * the base class keeps up the price on a timer of its own. refreshRank() only asks for the
 * ranking; its arrival is an event that leads back to setData().
 */
#include "game/screens/heroes/recruit/VipDrawCell.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/screens/heroes/recruit/VIPBuyHeroWindow.h"
#include "game/ui/numberColors.h"
#include "proto/RankingListPB.pb.h"

namespace
{
// A level that isn't known counts as a no here, whereas isVipEnough() takes it as 0.
bool takesPart()
{
    const auto needed = buyHeroMgr().getNeedVipLV();
    return needed && VipLogic::IsVipActive() && playerMgr().GetGoodsCount(VIP_LV) >= *needed;
}

void refreshRank()
{
    if (const std::int64_t event = activityMgr().GetActiveHeroRecruitID())
        rankingMgr().ReqActivityRankingList(RL_SOLO_EVENT, 0, 9, event);
}
}

VipDrawCell::VipDrawCell() : BuyHeroCell(BuyHeroType::vipType)
{
    part("panel_vip").setVisible(true);
    part<Button>("btn_info").onTap([] {
        if (buyHeroMgr().isTheEventByVip())
            make<VIPBuyHeroWindow>()->open();
    });
    gViewEvent().on(this, {event_get_buy_hero_time, event_get_vip_buy_rank}, [this] { setData(); });
    // While no event is known, refreshRank() asks for nothing, so the call at the end of the
    // constructor may have been in vain. It is made again once the event's data is there.
    gViewEvent().on(this, event_solo_event_data, [this] {
        refreshRank();
        setData();
    });
    gViewEvent().on(this, event_get_buy_hero_reward, [](const HeroDraw &draw) {
        if (draw.LType == BuyHeroType::vipType && takesPart())
            refreshRank();
    });
    every(1, [this] { setData(); });
    refreshRank();
    setData();
}

void VipDrawCell::setData()
{
    const std::int64_t hero = buyHeroMgr().getRewardHeroID().value_or(0);
    // The figure is rebuilt only when the hero changes, or its animation would start over every
    // second. As shown is empty at first, the first call gets through even with hero 0 and sets
    // the shadow.
    if (std::exchange(shown, hero) != hero) {
        part("img_shadow").setVisible(!hero);
        hero ? showFigure(hero, true) : panel_hero->removeAllChildren();
    }
    const bool runs = buyHeroMgr().isTheEventByVip();
    part<Label>("lab_event")
        .setText(runs ? getTimeStringBySeconds(buyHeroMgr().getVipEventTime()) : i18n("close_vip_buy"));
    lab_desc->setText(runs ? i18n("buy_hero_vip_desc") + "\n" + DescriptionLT::GetName(hero)
                           : i18n("Vip_tip_special"));
    btn_once->setEnabled(runs);
    btn_ten->setEnabled(runs);
    part("btn_info").setVisible(runs);
    updateVipHeroInfo();
}

void VipDrawCell::updateVipHeroInfo()
{
    const auto needed = buyHeroMgr().getNeedVipLV();
    // Shut means that the level is known and not met. With no level known the label falls through
    // to the rank, which is 0 then. Reading *needed below is sound because isShut implies a value.
    const bool isShut = needed && !takesPart();
    const tutorial::RankingListPB *ranking =
        rankingMgr().GetRankList(RL_SOLO_EVENT, activityMgr().GetActiveHeroRecruitID());
    const int rank = needed && ranking ? ranking->myranking() : 0;
    lab_time->setText(isShut ? i18n("need_vip_level", {{"level", *needed}})
                             : labelled(i18n("rank_mine"), rank));
    lab_time->setColor(isShut ? missingColor() : COLOR_NEW_PurpleBg_COLOR);
}
