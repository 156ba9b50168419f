/*
 * Lets the player choose one of the goods in the bag, hands its id to the callback and closes the
 * page. A tab only stores the choice and refreshes the list, which then calls GetAllResourceCell
 * for new rows.
 */
#include "game/items/SelectPresentController.h"
#include "game/items/ItemsCell.h"
#include "game/items/bagTabs.h"
#include "game/screens/UINavigationController.h"
#include "game/shop/ShopLogic.h"
#include "game/text/I18n.h"

void SelectPresentController::loadView()
{
    setTitle(i18n("items_proptitle"));
    load("present_picker.csb");
    showGoodsTabs(*tabs, false, [this](DetailTabs chosen) {
        tab = chosen;
        list->refreshView();
    });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    list->loadView(list->size());
}

TableViewController::Rows SelectPresentController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const BagEntry &item : ShopLogic::GetBagInShopOrder(tab)) {
        const ItemsRow row{.item = item, .callback = [this](std::int64_t chosen) {
                               // The callback may let go of this page. Without this reference the
                               // page, and the callback with it, could be destroyed while it still
                               // runs.
                               const Ref<Node> alive(this);
                               callback(chosen);
                               if (UINavigationController *pages = gNavigationController())
                                   pages->popViewController();
                           }};
        rows.push_back(tableRow<ItemsCell>(row, {.cellHeight = row.height()}));
    }
    return rows;
}
