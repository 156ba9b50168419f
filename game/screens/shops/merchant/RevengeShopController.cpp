/*
 * Lists the goods of one timed shop with former and present price, stock and contents, and leaves
 * a purchase to chooseAmountAndBuy(). Changes of this shop and the supply event rebuild the rows,
 * while tick() runs each second and closes the page when the time is up.
 */
#include "game/screens/shops/merchant/RevengeShopController.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/shops/GoodsCard.h"
#include "game/screens/shops/merchant/merchantShops.h"
#include "game/screens/shops/selling.h"
#include "game/ui/UINavigationController.h"

namespace
{
class RevengeShopGoldCellView : public GoodsCard
{
public:
    RevengeShopGoldCellView() { UseCSBFile("exchange_shop_gold_cell.csb"); }

    void setData(const ShopGoods &goods)
    {
        // Goods without an old condition show their present price as the former one too.
        lab_former->setText(priceLabel(goods.oldCond.empty() ? goods.price() : goods.oldCond.front().value));
        strikeOut(*line_former, *lab_former);
        lab_price->setText(priceLabel(goods.price()));
        // The test asks whether there is a limit, not whether it is above 0, so 0 left is still
        // written.
        lab_left->setText(goods.left() ? i18n("shop_goods_left", {{"num", *goods.left()}}) : "");
        btn_exchange->setEnabled(ShopLogic::GetMostAffordable(goods) > 0);
        // Shop and index are copied, not the goods, whose data may have been replaced by the time
        // of the tap.
        btn_exchange->onTap([shop = goods.shop, number = goods.Index] { chooseAmountAndBuy(shop, number); });
        PairList content;
        for (const ObjectResult &part : goods.Result)
            content.push_back({part.key, part.value});
        showLines(content);
    }

private:
    Part<Label> lab_former{this, "lab_former"}, lab_price{this, "lab_price"}, lab_left{this, "lab_left"};
    Part<Node> line_former{this, "line_former"};
    Part<Button> btn_exchange{this, "btn_exchange"};
};
}

void RevengeShopController::loadView()
{
    setTitle(i18n(titleOfShop(allshopid)));
    load("revenge_shop.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    shopMgr().addModuleEventListener(this, [this](const ShopChange &change) {
        if (change.managerID == allshopid)
            list->refreshWithLine();
    });
    gViewEvent().on(this, event_UpdateSupShop, [this] { list->refreshWithLine(); });
    // The first tick waits until loadView() is done, since it closes the page if the time is
    // already over.
    after(0, [this] { tick(); });
    every(1, [this] { tick(); });
}

void RevengeShopController::tick()
{
    const std::int64_t left = shopMgr().GetShopOpenLastTime(allshopid);
    lab_time->setText(i18n("remaining_time", {{"time", getTimeStringBySeconds(left)}}));
    if (left <= 0)
        closePage(*this);
}

TableViewController::Rows RevengeShopController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    // Goods with another DetailTab than 0 are left out. The row height follows the number of
    // results, the same parts that setData() lists as lines.
    for (const ShopGoods &goods : shopMgr().GetShopInfo(allshopid))
        if (goods.DetailTab == 0)
            rows.push_back(tableRow<RevengeShopGoldCellView>(
                goods, {.cellHeight = GoodsCard::heightFor(goods.Result.size())}));
    return rows;
}
