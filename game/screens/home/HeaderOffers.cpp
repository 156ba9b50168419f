/*
 * Fills the column with four timed offers and renews them from two sides: a tick each second sets
 * the captions, while model events set badges, pictures and animations. payGiftID ties the store's
 * methods together: AddGoldAction loads it, the running action rotates it, and its first element
 * is both what showOffer draws and what a tap opens. AddGoldAction and AddSoloAction first stop
 * and reset what ran before, so a repeated event leaves one loop running, not two.
 */
#include "game/screens/home/HeaderOffers.h"
#include "engine/tree/Action.h"
#include "game/core/Wish.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/screens/shops/recharge/RechargeCell.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/BadgeLayer.h"
#include <algorithm>

namespace
{
// Links an offer's activityID to the animation for the gold medal and the movement to play in it.
// An offer without a row here leaves the medal bare, but can still be opened.
struct EventRow {
    int activity;
    const char *animation, *movement;
} constexpr EventTable[] = {
    {201, "zhuUI_js", "zhuUI_js"},        {202, "zhuUI_jz", "zhuUI_jz"},
    {203, "zhuUI_cf", "Animation1"},      {204, "baoxiang_gai", "An_zhuUI_baoxiang"},
    {205, "zhuUI_jieri", "An_zhuUI_jr"},  {206, "zhuUI_shijian", "An_zhuUI_sj"},
    {207, "zhuUI_junbei", "An_zhuUI_jb"}, {208, "zhuUI_lingzhu", "An_lingzhu"},
};

constexpr const char *EventsPicture = "icon_homepage_activity.png";
constexpr double OnMedal = 0.7; // the size of animations
}

HeaderOffers::HeaderOffers(HeaderColumn &place)
    : column(place),
      gold(column.add({"btn_gold", "gold_HD.png", "header_offers"}, [this] { btnRechargeCallback(); })),
      events(column.add({"btn_activity", EventsPicture, "header_events"},
                        [] {
                            worldMapMgr().ReqMapData({350, 350}); // around the throne
                            openPage(ActivityPage);
                        })),
      newcomers(column.add({"btn_Activites", "icon_homepage_newcomer.png", "new_player_Activies"},
                           [this] {
                               WaitingView::startWaiting(&newcomers);
                               activityMgr().getNewPlayerData();
                               whenGranted([] { openPage(NewPlayerActivityPage); });
                           })),
      builder(column.add({"btn_build", "icon_homepage_builder.png", "header_builder"},
                         [this] { btnBuildCallback(); }))
{
    events.medal().addChild(playing("HuoDong_AnNu", events.medal().size().center(), OnMedal), -1);

    rechargeMgr().addModuleEventListener(this, [this](auto &) { AddGoldAction(); });
    gViewEvent().on(this, {event_new_event_data_back, event_new_year_time_back, event_open_newyear_box_back},
                    [this] { showPresents(); });
    gViewEvent().on(this, event_solo_event_data, [this](const SoloEventData &news) {
        if (news.kind == Solo_Player)
            AddSoloAction();
    });
    showPresents();
    AddGoldAction();
    AddSoloAction();
    // Called directly as well, so that the captions needn't wait for the first tick.
    refreshTimes();
    every(1, [this] { refreshTimes(); });
}

void HeaderOffers::refreshTimes()
{
    gold.showTime(rechargeMgr().GetActivityTime());
    events.showTime(activityMgr().GetShortTime());
    const Buff *second = buffMgr().GetBuff(PropertyAdditionID::ExConstructQue);
    // No buff, or one without timeInfo, counts as 0, which makes showTime put the entry's name
    // back.
    builder.showTime(second && second->timeInfo ? second->timeInfo->remaining() : 0);
}

void HeaderOffers::showPresents()
{
    column.show(newcomers, activityMgr().getEventListNum() > 0);
    setBadge(newcomers.badgeHolder(), activityMgr().countPresents());
    const std::vector<PointEvent> &festivals = activityMgr().GetNewyearEventList();
    // The badge counts the chances of the first festival alone. The check for an empty list must
    // come before front().
    setBadge(events.badgeHolder(), festivals.empty() ? 0 : int(festivals.front().openChance()));
}

void HeaderOffers::AddGoldAction()
{
    payGiftID = rechargeMgr().getTopRechargeData();
    // The old loop must stop before the new list is used: if that list is empty, its next rotation
    // would step past the end. It may also be caught in mid-turn, with the width anywhere between
    // 1 and 0, hence the reset of the scale.
    gold.stopActions();
    gold.setScale(1);
    showOffer();
    // Each shows for a while, then the medal turns round to the next one.
    constexpr double Shown = 7, Turn = 0.1;
    const auto next = [this] {
        // Offers 11, 12, 13 become 12, 13, 11. This happens while the entry is scaled to no width,
        // so the change of animation isn't seen.
        std::ranges::rotate(payGiftID, payGiftID.begin() + 1);
        showOffer();
    };
    // A single offer stays still. With more, a round takes 7 + 0.1 + 0.1 = 7.2 seconds per offer.
    if (payGiftID.size() > 1)
        gold.run(forever(sequence(wait(Shown), scaleTo(Turn, {0, 1}), call(next), scaleTo(Turn, {1, 1}))));
}

void HeaderOffers::btnRechargeCallback()
{
    // Without offers the tap opens the first-payment page. An offer whose data can't be found
    // opens nothing.
    if (payGiftID.empty())
        openPage(FirstPayPage);
    else if (rechargeMgr().GetRechargeInfo(payGiftID.front()))
        make<RechargeCell>(payGiftID.front())->open();
}

void HeaderOffers::showOffer()
{
    Node &medal = gold.medal();
    // Takes away the previous offer's animation, also when no new one follows.
    medal.removeAllChildren();
    const RechargeData *offer =
        payGiftID.empty() ? nullptr : rechargeMgr().GetRechargeInfo(payGiftID.front());
    for (const EventRow &row : EventTable)
        if (offer && row.activity == offer->activityID)
            medal.addChild(playing(row.animation, medal.size().center(), OnMedal, row.movement));
}

// While an event's monsters roam the kingdom, the medal shows them by turns.
void HeaderOffers::AddSoloAction()
{
    Node &medal = events.medal();
    // The loop may be stopped while the medal is faded or shows the other picture. Opacity and
    // picture are therefore restored before the early return, which leaves the plain medal when no
    // time is left.
    medal.stopActions();
    medal.setOpacity(255);
    events.setPicture(EventsPicture);
    if (activityMgr().GetLastTime(Solo_Player, activityMgr().GetSignByGEB()) <= 0)
        return;
    // Each half waits 5 seconds, fades out in 0.5, swaps the picture while it is invisible and
    // fades in within 0.3. A full round of both pictures takes 11.6 seconds.
    const auto turnTo = [this](const char *picture) {
        return sequence(wait(5), ease(Ease::SineIn, fadeOut(0.5)),
                        call([this, picture] { events.setPicture(picture); }),
                        ease(Ease::SineOut, fadeIn(0.3)));
    };
    medal.run(forever(sequence(turnTo("icon_sheep.png"), turnTo(EventsPicture))));
}

void HeaderOffers::btnBuildCallback()
{
    const auto goods = ShopLogic::GetInfoByShopID(SHOP_BUILD);
    if (!goods)
        return say(i18n("tip_error_title"), i18n("tip_errdefine_105"));
    // Owned items come first: with 3 in the bag the dialog uses up to 3 of them. With none it
    // offers to buy at the shop's price instead.
    const auto owned = std::int64_t(bagMgr().GetCountByOID(SecondBuilder));
    ResourceUseLayer::Contents choice{.itemId = SecondBuilder, .count = owned};
    if (owned > 0) {
        choice.buyType = ResourceUseLayer::Use;
        choice.maxNum = owned;
        choice.callback = [](std::int64_t count) {
            WaitingView::startWaiting();
            bagMgr().UseGood(SecondBuilder, count);
        };
    } else {
        choice.price = ShopLogic::GetGoldPrice(SHOP_BUILD);
        choice.callback = [](std::int64_t count) {
            WaitingView::startWaiting();
            shopMgr().BuyInShop(SHOP_ITEM, SHOP_BUILD, count, true);
        };
    }
    make<ResourceUseLayer>(choice)->open();
}
