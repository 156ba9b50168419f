/*
 * Lists the packages of one resource under a bar of tabs. A tap on a tab changes resource and
 * refreshes the list, whose rows GetAllResourceCell builds from that field. Changes of the bag,
 * the shops or the prices refresh the list, while the event for resources refreshes only the
 * amounts on the tabs.
 */
#include "game/screens/goods/ResourceGetController.h"
#include "game/core/constants/measures.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/goods/ResourceItemCell.h"
#include "game/ui/payGold.h"

void ResourceGetController::loadView()
{
    setTitle(i18n("items_type_resource"));
    tabs = make<ResourceGetTab>(resource, [this](int tapped) {
        resource = tapped;
        list->refreshView();
    });
    // The bar falls back to its first tab for a resource it does not have; taking its answer keeps
    // the list in step with the tab that is lit.
    resource = tabs->resource();
    const double top = room().height - tabs->height();
    tabs->setPosition(0, top);
    addChild(tabs, 104);
    list = make<TableViewController>(Size{width(), top - BgBottomHeight - 4},
                                     [this] { return GetAllResourceCell(); });
    list->setName("list");
    list->setPosition(0, BgBottomHeight);
    addChild(list, 103);

    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    shopMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    whenPricesChange(*this, [this] { list->refreshWithLine(); });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { tabs->refreshPlayerProperty(); });
}

TableViewController::Rows ResourceGetController::GetAllResourceCell() const
{
    const ShopLogic::ResourceItems items = ShopLogic::GetShopItemsByCateID(resource);
    TableViewController::Rows rows;
    // What the player has comes before what is on sale. Prices are worked out at each call, which
    // is why a change of prices only needs to refresh the list.
    for (const BagEntry &item : items.owned)
        rows.push_back(tableRow<ResourceItemCell>(ResourceItemRow{.item = item, .itemType = resource}));
    for (const ShopGoods &goods : items.goods)
        rows.push_back(tableRow<ResourceItemCell>(
            ResourceItemRow{.goods = ShopLogic::atTodaysPrice(goods), .itemType = resource}));
    return rows;
}
