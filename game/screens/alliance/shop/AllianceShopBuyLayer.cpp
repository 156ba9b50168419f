/*
 * Lets the player choose how many of an offer to buy, shows the total price and places the order.
 * The offer's currency decides the title, the coin, whether the stock is followed and which
 * manager takes the order. Each change of the count runs refresh(), which sets the button, the
 * count and the total together.
 */
#include "game/screens/alliance/shop/AllianceShopBuyLayer.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/alliance/shop/AllianceShopNewCell.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

AllianceShopBuyLayer::AllianceShopBuyLayer(const AllianceOffer &offered)
    : WindowBase(
          {.title = i18n(offered.currency == ALLIANCE_FUND ? "geb_activity_exchange" : "items_lab_buy"),
           .wType = WindowType::Custom,
           .Cheight = 372}),
      offer(offered)
{
    load("alliance_shop_buy.csb");
    showGoods(*this, offer.item());
    if (offer.currency == ALLIANCE_FUND)
        part<Label>("lab_detail")
            .setText(DescriptionLT::GetDes(offer.item()) + "\n" + i18n("goods_for_loyalty_shop"));
    lab_total->setIcon(allianceCoin(offer.currency));
    btn_buy->onTap([this] { buy(); });
    count.set(1, offer.limit(), 1);
    count.onChange([this] { refresh(); });
    refresh();
    // Only loyalty offers are followed while the window is open. For the other currencies the
    // offer stays as it was passed in.
    allianceExtMgr().addModuleEventListener(this, [this](AllianceExtChange change) {
        if (change == AllianceExtChange::shop && offer.currency == LOYAL_POINT)
            followStock();
    });
}

// An ally may be faster.
void AllianceShopBuyLayer::followStock()
{
    // The window holds a copy of the offer, so it is fetched anew by its id. The count chosen so
    // far is handed on together with the new limit.
    offer = AllianceOffer::forLoyalty(offer.shopID);
    count.set(count.count(), offer.limit(), 1);
    refresh();
}

void AllianceShopBuyLayer::refresh()
{
    btn_buy->setEnabled(offer.limit() > 0);
    lab_num->setText(outOf(count.count(), count.most()));
    // At least one piece is priced: at 200 each, a count of 3 shows 600, and a count of 0 still
    // shows 200 beside the disabled button.
    lab_total->setText(convertkDecimalStyle(offer.price * std::max<std::int64_t>(count.count(), 1)));
}

void AllianceShopBuyLayer::buy()
{
    // Medal goods are ordered through shopMgr() and the window closes at once. The other orders go
    // to the alliance's manager, and the window waits until they are granted.
    if (offer.currency == HONOR_MEDAL) {
        shopMgr().BuyInShop(THRONE_SHOP, offer.shopID, count.count());
        return closeWindow();
    }
    WaitingView::startWaiting(&*btn_buy);
    allianceExtMgr().GetAllianceShopItem(offer.shopID, count.count());
    whenGranted(this, [this] { closeWindow(); });
}
