/*
 * Runs the page of an exchange shop, whose allshopid decides the layout, the merchant's words and
 * whether time can close it. Changes in the shop, the bag or the refresh events lead to
 * refreshView, which renews the words, the token counts and the rows. A tick each second renews
 * the words alone, for the countdown, and closes the page when a timed shop runs out. A tap on a
 * row goes to exchange, which puts the gold question before the choice of amount where gold is the
 * price.
 */
#include "game/screens/shops/merchant/ExchangeShopController.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/shops/merchant/merchantShops.h"
#include "game/screens/shops/selling.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/payGold.h"
#include "game/ui/placing.h"
#include <algorithm>

namespace
{
// Both the number of token counters at the top of the token shop and the number of goods in one
// grade.
constexpr std::size_t TokenKinds = 4;
constexpr const char *grades[] = {"grade_one_book", "grade_two_book", "grade_three_book", "grade_four_book"};

std::int64_t currencyOf(const ShopGoods &goods)
{
    // Goods without a condition are sold for gold; otherwise the first condition names the
    // currency.
    return goods.Cond.empty() ? std::int64_t(GOLD) : goods.Cond.front().id;
}

std::vector<ShopGoods> goodsOf(int shop)
{
    std::vector<ShopGoods> goods = shopMgr().GetShopInfo(shop);
    // Goods on a detail tab are left out of the rows and of the token counters alike.
    std::erase_if(goods, [](const ShopGoods &one) { return one.DetailTab != 0; });
    return goods;
}

void exchange(const ShopGoods &goods, Node *row)
{
    if (usefulPieces(goods.Result.front().key) == 0)
        return; // nor is he asked for gold
    // Copies the two numbers it needs, so that it doesn't depend on the goods if payGold calls it
    // later.
    const auto instantExchange = [shop = goods.shop, number = goods.Index] {
        chooseAmountAndBuy(shop, number);
    };
    if (currencyOf(goods) == GOLD)
        payGold(std::int64_t(goods.price()), DescriptionLT::GetName(goods.Result.front().key), row,
                instantExchange);
    else
        instantExchange();
}

class GradeTitleCell : public LayoutNode
{
public:
    GradeTitleCell() { UseCSBFile("army_token_title.csb"); }
    void setData(const char *key) { lab_grade->setText(i18n(key)); }

private:
    Part<Label> lab_grade{this, "lab_grade"};
};

class ExchangeShopCellView : public LayoutNode
{
public:
    ExchangeShopCellView() { UseCSBFile("exchange_shop_cell.csb"); }

    void setData(const ShopGoods &goods)
    {
        showThing(*price_area, currencyOf(goods));
        lab_price->setText(priceLabel(goods.price()));
        showThing(*goods_area, goods.Result.front().key);
        lab_name->setText(DescriptionLT::GetName(goods.Result.front().key));
        lab_amount->setText(priceLabel(goods.Result.front().value));
        // left() is tested for having a value, not for being above zero: a count of 0 is still
        // shown, and goods without a count get an empty text. Goods that aren't open yet say so
        // whatever is left.
        lab_left->setText(goods.isNotOpenYet() ? i18n("not_open_yet")
                          : goods.left()       ? i18n("shop_goods_left", {{"num", *goods.left()}})
                                               : "");
        btn_exchange->setText(i18n(currencyOf(goods) == GOLD ? "items_lab_buy" : "geb_activity_exchange"),
                              "button_small");
        // Stays off while the player can't afford a single piece.
        btn_exchange->setEnabled(ShopLogic::GetMostAffordable(goods) > 0);
        // The goods are copied into the handler, because the reference may be gone by the time of
        // the tap.
        btn_exchange->onTap([this, goods] { exchange(goods, this); });
    }

private:
    static void showThing(Node &area, std::int64_t thing)
    {
        auto cell = make<GetItemCellLayer>(Reward{thing});
        cell->HideCountLayer(false);
        // Emptied first, or a second setData would lay a new icon over the old one.
        area.removeAllChildren();
        fitInto(area, cell);
    }

    Part<Node> price_area{this, "price_area"}, goods_area{this, "goods_area"};
    Part<Label> lab_price{this, "lab_price"}, lab_name{this, "lab_name"}, lab_amount{this, "lab_amount"},
        lab_left{this, "lab_left"};
    Part<Button> btn_exchange{this, "btn_exchange"};
};
}

void ExchangeShopController::loadView()
{
    setTitle(i18n(titleOfShop(allshopid)));
    // The token shop needs its own layout, for refreshOwnTokenCount looks up the numbered
    // img_token_ and lab_token_ parts in it.
    load(allshopid == ARM_MONEY_SHOP ? "army_token_change_top.csb" : "shop_list_page.csb");
    if (allshopid == FASTING_MONTH_SHOP)
        setFace("merchant_ramadan.png"); // no goblin sells what reminds many of a holy month
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    shopMgr().addModuleEventListener(this, [this](const ShopChange &change) {
        if (change.managerID == allshopid)
            refreshView();
    });
    // Not filtered, unlike the shop's changes: what the player owns bears on the counts in the
    // words and on which buttons are enabled.
    bagMgr().addModuleEventListener(this, [this](auto &) { refreshView(); });
    gViewEvent().on(this, {event_refresh_recharge_person, event_token_refresh_back},
                    [this] { refreshView(); });
    // The first tick is handed to after instead of being called here, since it may close the page
    // that is still loading.
    after(0, [this] { tick(); });
    every(1, [this] { tick(); });
    refreshView();
}

void ExchangeShopController::refreshView()
{
    setDescription(description());
    if (allshopid == ARM_MONEY_SHOP)
        refreshOwnTokenCount();
    list->refreshWithLine();
}

void ExchangeShopController::refreshOwnTokenCount()
{
    const std::vector<ShopGoods> goods = goodsOf(allshopid);
    // The first four goods stand for the four kinds of token. With fewer goods, the remaining
    // counters are left as the layout has them.
    for (std::size_t slot = 0; slot < std::min(TokenKinds, goods.size()); ++slot) {
        const std::int64_t token = currencyOf(goods[slot]);
        const std::string number = std::to_string(slot + 1);
        part<Sprite>("img_token_" + number).setPicture(DescriptionLT::GetIcon(token));
        part<Label>("lab_token_" + number)
            .setText(convertThousandToK(double(playerMgr().GetGoodsCount(token))));
    }
}

bool ExchangeShopController::hasCountdown() const
{
    // These two shops show no countdown in description, and tick doesn't close them.
    return allshopid != ARM_MONEY_SHOP && allshopid != FASTING_MONTH_SHOP;
}

void ExchangeShopController::tick()
{
    setDescription(description());
    if (hasCountdown() && shopMgr().GetShopOpenLastTime(allshopid) <= 0)
        closePage(*this);
}

std::string ExchangeShopController::description() const
{
    const auto owned = [](std::int64_t token) {
        return "\n" + i18n("geb_activity_own", {{"num", playerMgr().GetGoodsCount(token)}});
    };
    // This is the whole list, including the goods that goodsOf drops.
    const std::vector<ShopGoods> &goods = shopMgr().GetShopInfo(allshopid);
    const std::string time = getTimeStringBySeconds(shopMgr().GetShopOpenLastTime(allshopid));
    const std::string countdown = "\n" + i18n("goblin_shop_time", {{"time", time}});
    switch (allshopid) {
    case ARM_MONEY_SHOP:
        return i18n("token_desc");
    case FASTING_MONTH_SHOP:
        return i18n("roast_duck_des") + owned(RAMADAN_LIGHT);
    case ACTIVITY_SHOP_ITEM:
        // The front is read only when there are goods; an empty shop asks for the count of id 0
        // instead.
        return i18n("geb_activity_shop_tip") + owned(goods.empty() ? 0 : currencyOf(goods.front())) +
               countdown;
    default:
        // For other shops the id of the shop is also the key of its description.
        return DescriptionLT::GetDes(allshopid) + countdown;
    }
}

TableViewController::Rows ExchangeShopController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    const std::vector<ShopGoods> goods = goodsOf(allshopid);
    for (std::size_t place = 0; place < goods.size(); ++place) {
        // Place 5 gives 5 / 4 = 1, the second grade. Titles go before places 0, 4, 8 and 12; from
        // place 16 on there is no name left in grades, so the goods follow without a title.
        const std::size_t grade = place / TokenKinds;
        if (allshopid == ARM_MONEY_SHOP && place % TokenKinds == 0 && grade < std::size(grades))
            rows.push_back(tableRow<GradeTitleCell>(grades[grade], {.cellHeight = 60}));
        rows.push_back(tableRow<ExchangeShopCellView>(goods[place], {.cellHeight = 122}));
    }
    return rows;
}
