/*
 * Shows the first goods of a special shop as a list, and above it the hero's experience when the
 * shop is the one for that and a hero is given. The list asks GetAllResourceCell for its rows, and
 * changes of the bag or the shops refresh it. Whether a row uses what it buys depends on isCanUse.
 */
#include "game/screens/goods/PropGetController.h"
#include "game/core/constants/measures.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ItemsCell.h"
#include "game/screens/goods/ResourceItemCell.h"
#include "game/screens/heroes/details/HeroExpCell.h"
#include "game/ui/UINavigationController.h"

void PropGetController::loadView()
{
    setTitle(shop.title.empty() ? DescriptionLT::GetName(shop.managerid) : shop.title);
    double top = room().height;
    // The hero's cell takes its height off top before the list is made, since the list's size is
    // worked out from what remains.
    if (shop.managerid == HERO_GET_EXP_SHOP_ITEM && shop.heroid) {
        auto pool = make<HeroExpCell>(*shop.heroid);
        top -= pool->height();
        pool->setPosition(0, top);
        addChild(pool, 103);
    }
    list = make<TableViewController>(Size{width(), top - BgBottomHeight},
                                     [this] { return GetAllResourceCell(); });
    list->setName("list");
    list->setPosition(0, BgBottomHeight);
    addChild(list, 102);
    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    shopMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    newGuideMgr().stepDone(GuidePlace::MissingMaterial);
}

TableViewController::Rows PropGetController::GetAllResourceCell() const
{
    constexpr std::size_t countPerPage = 5;
    TableViewController::Rows rows;
    for (const ShopGoods &listed : ShopLogic::GetShopItemList(shop.managerid)) {
        // Goods beyond the fifth are left out, in the order in which the shop lists them.
        if (rows.size() == countPerPage)
            break;
        // The listed entry serves only for its index; the row gets the goods that GetGoods returns
        // for it.
        const ShopGoods &goods = *ShopLogic::GetGoods(listed.Index);
        // Only this kind of row takes the hero along; an ItemsCell just buys.
        if (shop.isCanUse)
            rows.push_back(
                tableRow<ResourceItemCell>(ResourceItemRow{.goods = goods, .heroid = shop.heroid}));
        else
            rows.push_back(tableRow<ItemsCell>(ItemsRow{.goods = goods}));
    }
    return rows;
}

void openGetMore(int shop)
{
    openOver<PropGetController>(PropGetController::Shop{.managerid = shop, .isCanUse = true});
}
