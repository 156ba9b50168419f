#include "game/screens/alliance/shop/shopPages.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/AllianceLT.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/alliance/shop/AllianceShopNewCell.h"
#include "game/ui/widgets/TabBar.h"

AllianceShopBaseController::AllianceShopBaseController(std::int64_t currency, const char *layout)
    : currency(currency), layout(layout)
{
    setTitle(i18n("alliance_shop"));
}

void AllianceShopBaseController::loadView()
{
    load(layout);
    img_money->setPicture(allianceCoin(currency));
    lab_money_name->setText(DescriptionLT::GetName(currency));
    showBalance();
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

void AllianceShopBaseController::followAllianceShop()
{
    allianceBaseMgr().addCateIDEventListener(this, currency, [this](auto &) { showBalance(); });
    allianceExtMgr().addModuleEventListener(this, [this](AllianceExtChange change) {
        if (change == AllianceExtChange::shop)
            refresh();
    });
    allianceExtMgr().RequestAllianceShop();
}

void AllianceShopBaseController::refresh()
{
    showBalance();
    list->refreshWithLine();
}

void AllianceShopBaseController::showBalance()
{
    lab_money_num->setText(convertkDecimalStyle(AllianceExtLogic::GetBalance(currency)));
}

AllianceShopController::AllianceShopController() : AllianceShopBaseController(LOYAL_POINT) {}

TableViewController::Rows AllianceShopController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    for (const int shopID : AllianceLT::GetAlwaysOnSale())
        rows.push_back(tableRow<AllianceShopNewCell>(AllianceOffer::forLoyalty(shopID)));
    for (const AllianceShop::Stock &stock : allianceExtMgr().AllianceShopItemList())
        rows.push_back(tableRow<AllianceShopNewCell>(AllianceOffer::forLoyalty(stock.shopID)));
    return rows;
}

AllianceCatalogueController::AllianceCatalogueController()
    : AllianceShopBaseController(ALLIANCE_FUND, "alliance_catalogue_page.csb"),
      isDroit(allianceBaseMgr().CheckPositionAuthority(AllianceRights::Operation::UseAllianceFundShop))
{
}

void AllianceCatalogueController::viewDidLoad()
{
    auto *tabs = &part<TabBarFiveBtnLayer>("tabs");
    tabs->setTitle({i18n("items_type_war"), i18n("items_type_treasure"), i18n("items_type_special"),
                    i18n("items_type_speedup")},
                   [this](int tag) {
                       curTag = tag;
                       list->refreshView();
                   });
    tabs->setImgTexture(
        {"Icon_bag_war.png", "Icon_bag_treasure.png", "Icon_bag_special.png", "Icon_bag_speed.png"});
    followAllianceShop();
}

TableViewController::Rows AllianceCatalogueController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    for (const int shopID : AllianceLT::GetAllianceFundShopItemList(curTag))
        rows.push_back(tableRow<AllianceShopNewCell>(AllianceOffer::forFund(shopID, isDroit)));
    return rows;
}

AllianceHonorMedalController::AllianceHonorMedalController() : AllianceShopBaseController(HONOR_MEDAL) {}

void AllianceHonorMedalController::viewDidLoad()
{
    shopMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
}

TableViewController::Rows AllianceHonorMedalController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    for (const ShopGoods &goods : shopMgr().GetShopInfo(THRONE_SHOP))
        if (goods.DetailTab == 0)
            rows.push_back(tableRow<AllianceShopNewCell>(AllianceOffer::forMedals(goods)));
    return rows;
}
