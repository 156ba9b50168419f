/*
 * Builds the row for one kind of draw and takes a tap on it through to the request. Price and
 * waiting time are read from buyHeroMgr() whenever they are needed, so the row keeps no copy that
 * could go stale; a timer and an event make it paint again. A tap has to pass the checks for room
 * and for VIP, then payment, before RequestBuyHero() is called. VipDrawCell builds on this row and
 * fills in the parts that are left out here for the VIP kind.
 */
#include "game/screens/heroes/recruit/BuyHeroCell.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/ownRealm.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/recruit/drawChecks.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include "game/ui/payGold.h"

namespace
{
struct DrawLook {
    const char *node, *name, *desc, *ground;
    std::int64_t hero;
    GuidePlace place; // for the guide that explains it
};
// Looked up with int(kind) - 1, so the rows must keep the order of BuyHeroType, counted from 1.
// The VIP row names hero 0 because its hero comes from the event.
constexpr DrawLook looks[] = {
    {"draw_silver", "buy_hero_coin", "buy_hero_sliver_desc", "draw_silver.png", Corvin,
     GuidePlace::SilverDraw},
    {"draw_gold", "buy_hero_gold", "buy_hero_gold_desc", "draw_gold.png", Nizam, GuidePlace::GoldDraw},
    {"draw_vip", "buy_hero_vip", "Vip_tip_special", "draw_vip.png", 0, GuidePlace::None},
};

// What a draw may bring, in per cent.
void showChances(BuyHeroType kind)
{
    const bool isVip = kind == BuyHeroType::vipType;
    // The VIP rule already ends in a line break and the first chance adds another, which leaves a
    // blank line between them. For the other kinds the text is still empty then, so it starts with
    // the first chance.
    std::string text = isVip ? i18n("buy_hero_vip_rule") + "\n" : "";
    for (const DrawOdds &odds : DrawOdds::of(kind, ownRealm().todaysChange(Get_Hero_Change)))
        text += (text.empty() ? "" : "\n") +
                labelled(i18n("draw_pool_" + std::to_string(int(odds.pool))), convertPercent(odds.rate));
    explain(i18n(isVip ? "buy_hero_rule_title" : looks[int(kind) - 1].name), text,
            isVip ? WindowType::Large : WindowType::Medium);
}
}

BuyHeroCell::BuyHeroCell(BuyHeroType kind) : buyType(kind)
{
    const DrawLook &look = looks[int(kind) - 1];
    UseCSBFile("chou_qu_ying_xiong.csb");
    setName(look.node);
    part<Panel>("img_bg").setPicture(look.ground);
    part<Label>("lab_name").setText(i18n(look.name));
    lab_desc->setText(i18n(look.desc));
    for (Label *label : {&*lab_price, &*lab_price_ten})
        label->setIcon(DescriptionLT::GetIcon(price().key));
    if (kind == BuyHeroType::coinType) { // it has no ten draws
        part("panel_ten").setVisible(false);
        Node &once = *btn_once->parent();
        // With the anchor in its middle, half the parent's width centres it: x is 300 in a parent
        // 600 wide.
        once.setAnchor(0.5, once.anchor().y);
        once.setPosition(once.parent()->width() / 2, once.position().y);
    }
    part<Button>("btn_rule").onTap([kind] { showChances(kind); });
    btn_once->onTap([this] { drawCallback(DrawCount::One); });
    btn_ten->onTap([this] { drawCallback(DrawCount::Ten); });
    showPrice();
    every(1, [this] { showPrice(); });
    gViewEvent().on(this, event_get_buy_hero_time, [this] { showPrice(); });
    // The VIP draw has no fixed hero and no guide step. VipDrawCell shows the event's hero itself.
    if (kind == BuyHeroType::vipType)
        return;
    showFigure(look.hero, false);
    newGuideMgr().SetGuideWidget(look.place, *btn_once, [this] { drawCallback(DrawCount::One); });
}

void BuyHeroCell::showFigure(std::int64_t kind, bool moving)
{
    // The old figure goes first, or a new hero would stand on top of it.
    panel_hero->removeAllChildren();
    SpineAnimationCreate::standIn(*panel_hero, kind, moving).setFlipped(layouts().isRightToLeft());
}

// In seconds: 0 means free now, more is the wait. NoFreeDraw stands in when the manager has no
// time to give, and is the only answer for the VIP draw. It must stay below 0 for showPrice() to
// reach its last text.
std::int64_t BuyHeroCell::timeToFree() const
{
    const auto time = buyType == BuyHeroType::coinType   ? buyHeroMgr().getSilverRemainingTime()
                      : buyType == BuyHeroType::goldType ? buyHeroMgr().getGoldRemainingTime()
                                                         : std::nullopt;
    return time.value_or(NoFreeDraw);
}

void BuyHeroCell::showPrice()
{
    const std::int64_t time = timeToFree();
    const bool isFree = time == 0;
    btn_once->setPrice(!isFree);
    btn_once->setText(i18n(isFree ? "de_free" : "recruit_hero"), "button_small");
    const DrawPrice today = price();
    lab_price->setText(convertkDecimalStyle(isFree ? 0 : today.value));
    lab_price_ten->setText(convertkDecimalStyle(today.tens));
    // VipDrawCell writes this label for its own ends. Without the test, the two timers would
    // overwrite each other's text every second.
    if (buyType != BuyHeroType::vipType)
        lab_time->setText(time > 0 ? i18n("before_free", {{"time", getTimeStringBySeconds(time)}})
                          : isFree ? i18n("de_free")
                                   : i18n("free_time_used_up"));
}

void BuyHeroCell::drawCallback(DrawCount count)
{
    // A draw may come free while he is asked whether he wants to pay for it.
    const auto isFree = [this, count] { return count == DrawCount::One && timeToFree() == 0; };
    // Whether there is room for a silver draw's hero is left to the server.
    if (buyType != BuyHeroType::coinType && !hasRoomFor(count))
        return;
    if (buyType == BuyHeroType::vipType && (!buyHeroMgr().isTheEventByVip() || !isVipEnough()))
        return;
    // The featured hero is copied at the tap, but the order may run only after the player has
    // agreed to pay, so the hero is compared again then.
    const auto order = [this, count, isFree, featured = buyHeroMgr().getRewardHeroID()] {
        if (buyType == BuyHeroType::vipType && featured != buyHeroMgr().getRewardHeroID())
            return; // the event has another hero by now
        WaitingView::startWaiting();
        buyHeroMgr().RequestBuyHero({buyType, count, isFree()});
    };
    // A free draw goes straight to order(), even if the player has nothing to pay with. Gold is
    // left to payGold(), which gets the total for the count; other currencies are checked by
    // canPay(), which also tells him what is missing.
    if (!isFree() && price().key == GOLD)
        payGold(price().forDraws(count), i18n(count == DrawCount::One ? "one_draw" : "ten_draws"), this,
                order);
    else if (isFree() || canPay(price(), count, i18n("buy_silver")))
        order();
}
