#include "game/screens/heroes/recruit/BuyHeroCell.h"

#include "engine/files/Preferences.h"
#include "engine/tree/Sprite.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/recruit/drawChecks.h"
#include "game/ui/WaitingView.h"

namespace
{
struct DrawLook {
    const char *node, *name, *desc, *ground;
    std::int64_t hero;
};
constexpr DrawLook looks[] = {
    {"draw_silver", "buy_hero_coin", "buy_hero_sliver_desc", "draw_silver.png", 10001},
    {"draw_gold", "buy_hero_gold", "buy_hero_gold_desc", "draw_gold.png", 12001},
    {"draw_vip", "buy_hero_vip", "Vip_tip_special", "draw_vip.png", 0},
};

// Whether there is room for a silver draw's hero is left to the server.
void placeOrder(const HeroDraw &draw, const DrawPrice &price)
{
    if (draw.LType != BuyHeroType::coinType && !hasRoomFor(draw.TType))
        return;
    if (draw.LType == BuyHeroType::vipType && (!buyHeroMgr().isTheEventByVip() || !isVipEnough()))
        return;
    if (!draw.isFree && !canPay(price, draw.TType, i18n("buy_silver")))
        return;
    WaitingView::startWaiting();
    buyHeroMgr().RequestBuyHero(draw);
}
}

BuyHeroCell::BuyHeroCell(BuyHeroType kind) : buyType(kind), price(buyHeroMgr().getRecruitMoney(kind))
{
    const DrawLook &look = looks[int(kind) - 1];
    UseCSBFile("chou_qu_ying_xiong.csb");
    setName(look.node);
    find<Panel>("img_bg")->setPicture(look.ground);
    find<Label>("lab_name")->setText(i18n(look.name));
    lab_desc->setText(i18n(look.desc));
    for (Label *label : {&*lab_price, &*lab_price_ten})
        label->setIcon(DescriptionLT::GetIcon(price.key));
    lab_price->setText(convertkDecimalStyle(price.value));
    lab_price_ten->setText(convertkDecimalStyle(price.tens));
    if (kind == BuyHeroType::coinType) { // it has no ten draws
        find("panel_ten")->setVisible(false);
        Node &once = *btn_once->parent();
        once.setAnchor(0.5, once.anchor().y);
        once.setPosition(once.parent()->width() / 2, once.position().y);
    }
    btn_once->onTap([this] { drawCallback(DrawCount::One); });
    btn_ten->onTap([this] { drawCallback(DrawCount::Ten); });
    if (kind == BuyHeroType::vipType)
        return;

    showFigure(look.hero, false);
    showTime();
    every(1, [this] { showTime(); });
    gViewEvent().on(this, event_get_buy_hero_time, [this] { showTime(); });
}

void BuyHeroCell::showFigure(std::int64_t kind, bool moving)
{
    auto figure = make<SpineAnimationCreate>(kind, moving);
    figure->fitInto(panel_hero->height());
    figure->setFlipped(isArabLanguageVersion());
    figure->setPosition(panel_hero->width() / 2, 0);
    panel_hero->removeAllChildren();
    panel_hero->addChild(figure);
}

std::int64_t BuyHeroCell::timeToFree() const
{
    const auto time = buyType == BuyHeroType::coinType   ? buyHeroMgr().getSilverRemainingTime()
                      : buyType == BuyHeroType::goldType ? buyHeroMgr().getGoldRemainingTime()
                                                         : std::nullopt;
    return time.value_or(NoFreeDraw);
}

void BuyHeroCell::showTime()
{
    const std::int64_t time = timeToFree();
    btn_once->setText(i18n(time == 0 ? "de_free" : "recruit_hero"), "button_small");
    lab_price->setText(convertkDecimalStyle(time == 0 ? 0 : price.value));
    lab_time->setText(time > 0    ? getTimeStringBySeconds(double(time)) + i18n("before_free")
                      : time == 0 ? i18n("de_free")
                                  : i18n("free_time_used_up"));
}

void BuyHeroCell::drawCallback(DrawCount count)
{
    const HeroDraw draw{buyType, count, count == DrawCount::One && timeToFree() == 0};
    const bool spendsGold = buyType != BuyHeroType::coinType && !draw.isFree;
    if (spendsGold && preferences().text("instant_setting", "on") == "on")
        askWhether(i18n("tip_default_title"), i18n("cost_or_not"),
                   [draw, price = price] { placeOrder(draw, price); });
    else
        placeOrder(draw, price);
}
