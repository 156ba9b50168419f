/*
 * Shows shop goods or bag entries in one shared list, depending on the main tab and on the kind
 * chosen for that side. Tabs, bag, shop and prices don't touch rows themselves: they refresh the
 * list, whose delegate builds the rows anew from the current state. If the shop's goods aren't
 * there yet, loadView requests them.
 */
#include "game/screens/goods/ShopBagviewController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ItemsCell.h"
#include "game/screens/goods/bagTabs.h"
#include "game/ui/payGold.h"
#include <algorithm>

void ShopBagviewController::loadView()
{
    setTitle(i18n("items_proptitle"));
    load("shop_bag_page.csb");
    main_tabs->setTitle({i18n("items_shop"), i18n("items_bag")}, [this](int tab) { showMainTab(tab); });
    showGoodsTabs(*shop_tabs, true, [this](DetailTabs tab) {
        shopTab = tab;
        list->refreshView();
    });
    showGoodsTabs(*bag_tabs, false, [this](DetailTabs tab) {
        bagTab = tab;
        list->refreshView();
    });
    list->setDelegateClass([this] {
        auto rows = GetAllResourceCell();
        // An empty bag is reported at once, an empty shop tab only when the shop has goods at all;
        // until they arrive, no rows doesn't mean nothing is sold.
        nothing->setVisible(rows.empty() && (mainTab == Bag || !shopMgr().GetShopInfo(SHOP_ITEM).empty()));
        return rows;
    });
    // Comes after the delegate is set, so that the list can be filled. During the guide the page
    // opens on the bag.
    main_tabs->switchTab(newGuideMgr().isGuideing() ? Bag : Shop);

    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    shopMgr().addModuleEventListener(this, [this](const ShopChange &change) {
        // Changes of other shops don't concern this list.
        if (change.managerID == SHOP_ITEM)
            list->refreshWithLine();
    });
    whenPricesChange(*this, [this] { list->refreshWithLine(); });
    if (shopMgr().GetShopInfo(SHOP_ITEM).empty())
        shopMgr().ReqShopInfo(SHOP_ITEM);
}

void ShopBagviewController::showMainTab(int tab)
{
    mainTab = MainTab(tab);
    shop_tabs->setVisible(mainTab == Shop);
    bag_tabs->setVisible(mainTab == Bag);
    list->refreshView();
}

TableViewController::Rows ShopBagviewController::GetAllResourceCell() const
{
    std::vector<ItemsRow> records;
    if (mainTab == Bag)
        for (const BagEntry &item : ShopLogic::GetBagInShopOrder(bagTab))
            records.push_back({.item = item});
    else
        for (const ShopGoods &goods : shopMgr().GetShopInfo(SHOP_ITEM))
            if (goods.DetailTab == int(shopTab))
                records.push_back({.goods = ShopLogic::atTodaysPrice(goods)});
    // Only shop records have goods to read the order from. Goods without an order count as 0:
    // orders 3, none, 1 become none, 1, 3. Equal ones keep their sequence.
    if (mainTab == Shop)
        std::ranges::stable_sort(records, {},
                                 [](const ItemsRow &record) { return record.goods->Order.value_or(0); });
    TableViewController::Rows rows;
    for (const ItemsRow &record : records)
        rows.push_back(tableRow<ItemsCell>(record, {.cellHeight = record.height()}));
    return rows;
}
