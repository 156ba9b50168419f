#include "game/screens/alliance/shop/AllianceShopBuyLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/alliance/shop/AllianceShopNewCell.h"
#include "game/ui/WaitingView.h"

AllianceShopBuyLayer::AllianceShopBuyLayer(const AllianceOffer &offered)
    : AllianceGoodsWindow(offered,
                          offered.currency == ALLIANCE_FUND ? i18n("exchange") : i18n("items_lab_buy"), 372),
      limit(offered.limit())
{
    load("alliance_shop_buy.csb");
    lab_total->setIcon(allianceCoin(offer.currency));
    btn_down->onTap([this] { setCount(count - 1); });
    btn_up->onTap([this] { setCount(count + 1); });
    btn_buy->onTap([this] { buy(); });
    slider_count->onChange([this](int percent) {
        if (!movingSlider)
            setCount(((limit - 1) * percent + 99) / 100 + 1);
    });
    for (Widget *control : std::initializer_list<Widget *>{&*btn_down, &*btn_up, &*btn_buy, &*slider_count})
        control->setEnabled(limit > 0);
    setCount(1);

    allianceExtMgr().addModuleEventListener(this, [this](AllianceExtChange change) {
        if (change == AllianceExtChange::shop)
            closeWindow();
    });
}

void AllianceShopBuyLayer::setCount(std::int64_t wanted)
{
    count = std::min(std::max<std::int64_t>(wanted, 1), limit);
    lab_num->setText(convertkDecimalStyle(count) + " / " + convertkDecimalStyle(limit));
    lab_total->setText(convertkDecimalStyle(offer.price * std::max<std::int64_t>(count, 1)));
    movingSlider = true;
    slider_count->setPercent(limit > 0 ? int(100 * count / limit) : 0);
    movingSlider = false;
}

void AllianceShopBuyLayer::buy()
{
    if (offer.currency == HONOR_MEDAL) {
        shopMgr().BuyInShop(THRONE_SHOP, offer.shopID, count);
        return closeWindow();
    }
    WaitingView::startWaiting(&*btn_buy);
    allianceExtMgr().GetAllianceShopItem(offer.shopID, count);
}
