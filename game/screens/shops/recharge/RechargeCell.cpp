/*
 * Runs the window of a single timed offer, with arrows to its neighbours. The constructor wires
 * the parts and calls readOffers, which sorts the ids and calls fill; browse only moves shown and
 * fills again. A notice from rechargeMgr repeats that path, or closes the window when the shown
 * offer is gone. fill draws the texts, price, figures and list from the manager's record, then
 * makeRoom fits the panels to the number of goods.
 */
#include "game/screens/shops/recharge/RechargeCell.h"
#include "engine/base/whole.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/Launcher.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/shops/recharge/offerLook.h"
#include "game/screens/shops/selling.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/Countdown.h"
#include <algorithm>

RechargeCell::RechargeCell(int offer)
    : WindowBase({.wType = WindowType::Custom, .Cheight = 820}), shown(offer)
{
    load("jiao_qian_jie_mian_more.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    img_shine->run(forever(rotateBy(5, 360)));
    addGlow(*btn_buy, "chongzhi_anniu_long", 4);
    btn_buy->onTap([this] { buy(); });
    btn_back->onTap([this] { browse(-1); });
    btn_next->onTap([this] { browse(1); });

    rechargeMgr().addModuleEventListener(this, [this](auto &) {
        if (!rechargeMgr().GetRechargeInfo(shown))
            return closeWindow();
        readOffers();
    });
    // Paired with onCleanup, which lets the guide speak again when the window goes.
    letChallengeGuideSpeak(false);
    readOffers();
}

void RechargeCell::onCleanup()
{
    letChallengeGuideSpeak(true);
}

void RechargeCell::readOffers()
{
    offers = rechargeMgr().getTopRechargeData();
    // The sort is stable, so offers of the same activity keep the manager's order and the arrows
    // pass through them in a steady sequence.
    std::ranges::stable_sort(offers, {},
                             [](int id) { return rechargeMgr().GetRechargeInfo(id)->activityID; });
    dots->setPageNum(int(offers.size()));
    fill();
}

void RechargeCell::browse(int step)
{
    // With three offers and the last one shown, a step of 1 gives place 3, which is outside the
    // list, so nothing moves.
    const auto place = std::ranges::find(offers, shown) - offers.begin() + step;
    if (place < 0 || place >= std::ssize(offers))
        return;
    shown = offers[place];
    fill();
}

void RechargeCell::fill()
{
    const RechargeData *offer = rechargeMgr().GetRechargeInfo(shown);
    if (!offer)
        return;
    const int place = int(std::ranges::find(offers, shown) - offers.begin());
    btn_back->setVisible(place > 0);
    btn_next->setVisible(place + 1 < std::ssize(offers));
    // Places count from 0, the dots from 1.
    dots->setCurPageIndex(place + 1);

    setWindowTitle(offerLook(offer->activityID).name());
    lab_gold->setText(convertkDecimalStyle(offer->toAmount));
    img_percent->setVisible(offer->scales != 0);
    lab_percent->setText(std::to_string(offer->scales) + "%");
    showPrice(*offer);
    showFigures(offer->activityID);
    // The countdown gets a TimeInfo of its own and holds no pointer into the offer.
    follow(*lab_time, std::make_shared<TimeInfo>(offer->time));
    // The rows must be new before makeRoom counts them.
    list->refreshView();
    makeRoom();
}

// He sees all that he pays for: where there is more of it, there is less of the sky above the stage.
void RechargeCell::makeRoom()
{
    const double goods = std::clamp<double>(double(list->rows().size()), 4, 6);
    // The difference is taken from the present height, so repeated calls don't add up. If the list
    // is 4 rows high and 5 goods come, it grows by one row, the stage shrinks by as much and both
    // panels shift with it; back at 4 goods, the difference is minus one row and all returns.
    // Fewer than 4 goods count as 4, more than 6 as 6.
    const double by = goods * RewardItemCell::Height - list->height();
    list->setSize(list->width(), list->height() + by);
    panel_gold->setPosition(panel_gold->position() + Vec2{0, by});
    panel_stage->setPosition(panel_stage->position() + Vec2{0, by});
    panel_stage->setSize(panel_stage->width(), panel_stage->height() - by);
}

void RechargeCell::showPrice(const RechargeData &offer)
{
    btn_buy->setText(offer.priceStr);
    // The struck-out price appears only with a percentage to show, and not on the huawei channel.
    panel_former->setVisible(offer.scales != 0 && Launcher.CHID != LauncherCHID::huawei);
    lab_former->setText(rechargeMgr().formerPriceText(offer.productID, offer.originalAmount, offer.scales));
    strikeOut(*line_former, *lab_former);
}

void RechargeCell::showFigures(int activityID)
{
    // shownActivity is empty at first, so the first call draws. After that an unchanged activity
    // keeps its figures, and their animations don't start over at each refresh.
    if (std::exchange(shownActivity, activityID) == activityID)
        return;
    stage_area->removeAllChildren();
    const auto add = [this](Ref<Node> figure, Vec2 offset, double scale) {
        figure->setPosition(stage_area->size().center() + offset);
        figure->setScale(scale);
        stage_area->addChild(std::move(figure));
    };
    const OfferLook look = offerLook(activityID);
    if (look.animation)
        add(playing(look.animation), {}, 0.8);
    else
        add(make<Sprite>("gold_HD.png"), {}, 1.4);
    // The figure stands on one side of the centre, and on the other where the language runs from
    // right to left.
    const double beside = layouts().isRightToLeft() ? 150 : -150;
    if (look.hero)
        add(make<SpineAnimationCreate>(look.hero), {beside, -100}, 0.6);
    if (look.figure)
        add(playing(look.figure, {}, 1, look.figureMovement), {beside, 0}, 0.55);
}

TableViewController::Rows RechargeCell::GetAllResourceCell() const
{
    // An alliance gift package among the goods gets no row. An offer that is gone gives an empty
    // list.
    TableViewController::Rows rows;
    if (const RechargeData *offer = rechargeMgr().GetRechargeInfo(shown))
        for (const IdValue &goods : offer->other)
            if (ItemLibClassify::GetCateIDOID(goods.id) != ALLIANCE_GIFT_PACKAGE)
                rows.push_back(
                    tableRow<RewardItemCell>(RewardRow{.itemId = goods.id,
                                                       .itemNum = convertkDecimalStyle(whole(goods.value)),
                                                       .width = list->width(),
                                                       .lineIsfalse = true,
                                                       .bgName = "spr9_txt_pure.png"}));
    return rows;
}

void RechargeCell::buy()
{
    // The player is told only when Recharge returns false; nothing here closes the window.
    if (!rechargeMgr().Recharge(shown))
        say(i18n("tip_error_title"), i18n("tip_pay_error"));
}
