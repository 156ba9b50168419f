#include "game/items/SelectPresentController.h"
#include "game/core/constants/objectCateID.h"
#include "game/items/ItemsCell.h"
#include "game/screens/UINavigationController.h"
#include "game/text/I18n.h"

namespace
{
// The shop's order, in which the player knows the things; what the shop lacks comes first.
std::map<std::int64_t, int> shopOrder()
{
    std::map<std::int64_t, int> order;
    for (const int number : ShopLT::GetShopIDList(SHOP_ITEM)) {
        const ShopGoods &goods = *ShopLT::GetGoods(number);
        order[goods.Result.front().key] = goods.Result.size() > 2 ? 0 : goods.Order.value_or(0);
    }
    return order;
}
}

void SelectPresentController::loadView()
{
    setTitle(i18n("items_proptitle"));
    load("present_picker.csb");
    tabs->setTitle({i18n("items_type_special"), i18n("items_type_packages"), i18n("items_type_speedup"),
                    i18n("items_type_treasure")},
                   [this](int tag) {
                       tab = DetailTabs(tag);
                       list->refreshView();
                   });
    tabs->setImgTexture(
        {"Icon_bag_special.png", "Icon_bag_resource.png", "Icon_bag_speed.png", "Icon_bag_treasure.png"});
    int place = 0;
    for (const DetailTabs shown : {Special_S, ResChest_S, SpeedUp_S, Treasure_S})
        tabs->setButtonTagValue(++place, int(shown));
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    list->loadView(list->size());
}

TableViewController::Rows SelectPresentController::GetAllResourceCell()
{
    std::map<std::int64_t, int> order = shopOrder();
    std::vector<BagEntry> items = bagMgr().GetSortShopBagInfo(tab);
    std::ranges::stable_sort(items, {}, [&](const BagEntry &item) { return order[item.GoodID.ObjectID]; });
    TableViewController::Rows rows;
    for (const BagEntry &item : items) {
        const ItemsRow row{.item = item, .callback = [this](std::int64_t chosen) {
                               const Ref<Node> alive(this);
                               callback(chosen);
                               if (UINavigationController *pages = gNavigationController())
                                   pages->popViewController();
                           }};
        rows.push_back(tableRow<ItemsCell>(row, {.cellHeight = row.height()}));
    }
    return rows;
}
