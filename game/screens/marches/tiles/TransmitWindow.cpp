/*
 * Moves the player's city with an item from the bag, and sells him that item when he has none. The
 * number in the bag decides, at each redraw and again at each tap, whether the button moves or
 * buys. Buying leaves the window open: once the bag reports a change the button is redrawn, and
 * another tap makes the move.
 */
#include "game/screens/marches/tiles/TransmitWindow.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/items.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/cityPlace.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/marches/marchTexts.h"
#include "game/ui/WaitingView.h"
#include "game/ui/payGold.h"

namespace
{
std::int64_t owned()
{
    return std::int64_t(bagMgr().GetCountByOID(SENIOR_PORTIAL));
}

std::int64_t price()
{
    constexpr std::int64_t WithoutShop = 300;
    // The fallback keeps both the label and the gold check working when the shop has no entry for
    // the item.
    const auto goods = ShopLogic::GetInfoByShopID(SHOP_SENIOR_PORTIAL);
    return goods ? std::int64_t(goods->price()) : WithoutShop;
}
}

TransmitWindow::TransmitWindow(MapPoint point)
    : WindowBase(
          {.title = DescriptionLT::GetName(SENIOR_PORTIAL), .wType = WindowType::Custom, .Cheight = 400}),
      point(point)
{
    load("chuan_song.csb");
    img_item->setPicture(DescriptionLT::GetIcon(SENIOR_PORTIAL));
    lab_pos->setText(labelled(i18n("own_position"), placeText(point)));
    btn_transmit->onTap([this] { btnTransmitCallback(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { showItems(); });
    whenPricesChange(*this, [this] { showItems(); });
    showItems();
}

void TransmitWindow::showItems()
{
    lab_own->setText(labelled(i18n("transmit_own"), owned()));
    // The plus binds tighter than the question mark, so the line break belongs to the hint about
    // buying, and an owner gets no blank first line.
    lab_desc->setText((owned() ? "" : i18n("transmit_buy", {{"move", i18n("transmit_song")}}) + "\n") +
                      i18n("transmit_desc"));
    btn_transmit->setText(owned() > 0 ? i18n("transmit_song") : "");
    btn_transmit->setPrice(owned() == 0);
    panel_price->setVisible(owned() == 0);
    lab_gold->setText(convertkDecimalStyle(price()));
}

void TransmitWindow::btnTransmitCallback()
{
    // Searched again at each tap, because the map may have changed since the window opened.
    // Without a place it stops before anything is used or bought.
    const auto place = findCityPlace(point);
    if (!place)
        return ErrHandle::Handle(Err_MapPoint_NoRoom);
    if (owned() > 0) {
        worldMapMgr().ReqMoveCity(*place);
        closeWindow();
    } else if (!worldMapMgr().GetArmyList().empty()) { // the server would refuse, once he has paid
        ErrHandle::Handle(Err_Armies_Outside);
    } else if (playerMgr().GetGoodsCount(GOLD) < price()) {
        ErrHandle::PopGoToRecharge();
        closeWindow();
    } else {
        WaitingView::startWaiting(&*btn_transmit);
        shopMgr().BuyInShop(SHOP_ITEM, SHOP_SENIOR_PORTIAL, 1);
    }
}
