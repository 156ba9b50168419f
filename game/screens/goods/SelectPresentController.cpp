/*
 * Lists the bag's entries for the chosen tab and reports the one that is picked. Changing the tab
 * refreshes the list, which fetches its rows from GetAllResourceCell.
 */
#include "game/screens/goods/SelectPresentController.h"
#include "game/core/text/I18n.h"
#include "game/model/shops/ShopLogic.h"
#include "game/screens/goods/ItemsCell.h"
#include "game/screens/goods/bagTabs.h"
#include "game/ui/UINavigationController.h"

void SelectPresentController::loadView()
{
    setTitle(i18n("items_proptitle"));
    load("present_picker.csb");
    // False leaves out the war tab.
    showGoodsTabs(*tabs, false, [this](DetailTabs chosen) {
        tab = chosen;
        list->refreshView();
    });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

TableViewController::Rows SelectPresentController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const BagEntry &item : ShopLogic::GetBagInShopOrder(tab)) {
        const ItemsRow row{.item = item, .callback = [this](std::int64_t chosen) {
                               // Called before the page closes, since the page owns the callback.
                               callback(chosen);
                               closePage(*this);
                           }};
        rows.push_back(tableRow<ItemsCell>(row, {.cellHeight = row.height()}));
    }
    return rows;
}
