/*
 * Offers to remove a building either at once, by using up a charge, or through a builder's work.
 * UpdateInfo runs at the start, each second and on bag changes, and derives the time, the words
 * and what is visible from the current state. The destroy button has two meanings, buy or use, and
 * both its label and its callback ask the bag which applies. Both ways of demolition send the same
 * city order with a different mode, then close the window and return to the main page.
 */
#include "game/screens/city/buildings/DestroyOrDeconstructWindow.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"

namespace
{
// Gives the price for both the label and the test of the player's gold, so the two agree. Without
// a shop entry it is NotOnSale.
std::int64_t chargePrice()
{
    constexpr std::int64_t NotOnSale = 100000;
    const auto goods = ShopLogic::GetInfoByShopID(SHOP_CHARGE);
    return goods ? std::int64_t(goods->price()) : NotOnSale;
}

bool ownsCharge()
{
    return bagMgr().GetCountByOID(BlastingPowder) > 0;
}
}

DestroyOrDeconstructWindow::DestroyOrDeconstructWindow(ObjectId building)
    : WindowBase({.title = i18n("de_title"), .wType = WindowType::Custom, .Cheight = 450}), building(building)
{
    load("chai_chu_tan_chuang.csb");
    img_item->setPicture(DescriptionLT::GetIcon(BlastingPowder));
    btn_destroy->onTap([this] { btnDestroyCallBack(); });
    btn_deconstruct->onTap([this] { btnDeconstructCallBack(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { UpdateInfo(); });
    every(1, [this] { UpdateInfo(); }); // a builder comes or goes, a boost or a day ends
    UpdateInfo();
}

void DestroyOrDeconstructWindow::UpdateInfo()
{
    // If the building has gone while the window is open, or the table has no time for its level,
    // the calculation starts from 0 seconds.
    const BuildingItem *item = cityMgr().city().GetBuilding(building);
    const std::int64_t seconds = BuildingLogic::GetRealTime(
        item ? BuildLT::GetDeconstructTime(building.ObjectID, item->Lv).value_or(0) : 0);
    lab_time->setText(getTimeStringBySeconds(seconds));

    // What a builder may finish for nothing as soon as he has begun is worth no gold.
    const bool isNeedless = seconds <= VipLogic::GetBuildingSpeedUpTime() && !BuildingLogic::checkQueue();
    // With 300 free seconds, a job of 240 counts as needless only if checkQueue() is false as
    // well; otherwise the text speaks of the charge.
    lab_desc_1->setText(i18n(isNeedless ? "de_desc_needless" : "de_desc_destroy"));
    lab_own->setText(labelled(i18n("items_own"), std::int64_t(bagMgr().GetCountByOID(BlastingPowder))));
    btn_destroy->setText(i18n(ownsCharge() ? "items_lab_use" : "items_lab_buy"), "button_small");
    // A charge already in the bag can be used in any case. The button goes away only when one
    // would have to be bought for a job that is needless.
    btn_destroy->setVisible(ownsCharge() || !isNeedless);
    // Shown only in the remaining case, where a charge is worth buying and none is there.
    img_left->setVisible(!ownsCharge() && !isNeedless);
    lab_price->setText(convertkDecimalStyle(chargePrice()));
}

// The first tap may only buy the charge; the next one uses it.
void DestroyOrDeconstructWindow::btnDestroyCallBack()
{
    // The bag is asked again at the tap, so a charge that arrived since the last refresh is used
    // and not bought twice.
    if (ownsCharge()) {
        cityMgr().DemolishBuilding(building.ObjectID, building.PrivateID, PM_Instant);
        closeWindow();
        return popToMain();
    }
    // The window stays open after the purchase. When the charge reaches the bag, the listener runs
    // UpdateInfo and the button changes from buying to using.
    if (chargePrice() <= playerMgr().GetGoodsCount(GOLD)) {
        WaitingView::startWaiting(&*btn_destroy);
        return shopMgr().BuyInShop(SHOP_ITEM, SHOP_CHARGE, 1);
    }
    // Too little gold closes the window before the way to more of it opens.
    closeWindow();
    ErrHandle::PopGoToRecharge();
}

void DestroyOrDeconstructWindow::btnDeconstructCallBack()
{
    cityMgr().DemolishBuilding(building.ObjectID, building.PrivateID, PM_Resources);
    closeWindow();
    popToMain();
}
