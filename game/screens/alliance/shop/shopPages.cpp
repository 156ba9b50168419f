/*
 * Fills one alliance shop page, whose currency, fixed at construction, decides the layout, the
 * events it listens to and where its goods come from. loadView hands GetAllResourceCell to the
 * list as the source of rows, which turns table entries and the managers' stock into offers. Later
 * events lead to showBalance alone or to refresh, which renews the rows as well.
 */
#include "game/screens/alliance/shop/shopPages.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/screens/alliance/shop/AllianceShopNewCell.h"
#include "game/ui/widgets/TabBar.h"

AllianceShopBaseController::AllianceShopBaseController(std::int64_t currency)
    : currency(currency),
      isDroit(allianceBaseMgr().CheckPositionAuthority(AllianceRights::Operation::UseAllianceFundShop))
{
}

void AllianceShopBaseController::loadView()
{
    // Both layouts have to hold "list" and "lab_money_num", since the steps below use them for
    // each currency.
    const bool isCatalogue = currency == ALLIANCE_FUND;
    setTitle(i18n("alliance_shop"));
    load(isCatalogue ? "alliance_catalogue_page.csb" : "alliance_shop_page.csb");
    part<Sprite>("img_money").setPicture(allianceCoin(currency));
    part<Label>("lab_money_name").setText(DescriptionLT::GetName(currency));
    if (isCatalogue)
        showCatalogueTabs();
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    showBalance();
    // Medals are watched through the player and the shop manager. The early return skips the
    // alliance's events and the request for its shop, which the medal rows don't read.
    if (currency == HONOR_MEDAL) {
        playerMgr().addObjectIDEventListener(this, HONOR_MEDAL, 0, [this](auto &) { showBalance(); });
        return shopMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
    }
    allianceBaseMgr().addCateIDEventListener(this, currency, [this](auto &) { showBalance(); });
    allianceExtMgr().addModuleEventListener(this, [this](AllianceExtChange change) {
        if (change == AllianceExtChange::shop)
            refresh();
    });
    allianceExtMgr().RequestAllianceShop();
}

void AllianceShopBaseController::showCatalogueTabs()
{
    auto &tabs = part<TabBarFiveBtnLayer>("tabs");
    tabs.setTitle({i18n("items_type_war"), i18n("items_type_treasure"), i18n("items_type_special"),
                   i18n("items_type_speedup")},
                  [this](int tag) {
                      // The tag has to be stored before the list is refreshed, because
                      // GetAllResourceCell reads it to choose the fund's goods.
                      curTag = tag;
                      list->refreshView();
                  });
    tabs.setImgTexture(
        {"Icon_bag_war.png", "Icon_bag_treasure.png", "Icon_bag_special.png", "Icon_bag_speed.png"});
}

void AllianceShopBaseController::showBalance()
{
    lab_money_num->setText(convertkDecimalStyle(AllianceExtLogic::GetBalance(currency)));
}

void AllianceShopBaseController::refresh()
{
    showBalance();
    list->refreshWithLine();
}

TableViewController::Rows AllianceShopBaseController::GetAllResourceCell() const
{
    std::vector<AllianceOffer> offers;
    // The fixed goods come first and the stock after them. Nothing merges the two, so a shopID in
    // both would get two rows.
    if (currency == LOYAL_POINT) {
        for (const int shopID : AllianceLT::GetAlwaysOnSale())
            offers.push_back(AllianceOffer::forLoyalty(shopID));
        for (const AllianceShop::Stock &stock : allianceExtMgr().AllianceShopItemList())
            offers.push_back(AllianceOffer::forLoyalty(stock.shopID));
    } else if (currency == ALLIANCE_FUND) {
        for (const int shopID : AllianceLT::GetAllianceFundShopItemList(curTag))
            offers.push_back(AllianceOffer::forFund(shopID, isDroit));
    } else {
        // Any currency other than loyalty and the fund ends here, and goods with a DetailTab other
        // than 0 are left out.
        for (const ShopGoods &goods : shopMgr().GetShopInfo(THRONE_SHOP))
            if (goods.DetailTab == 0)
                offers.push_back(AllianceOffer::forMedals(goods));
    }
    return rowsOf<AllianceShopNewCell>(offers);
}
