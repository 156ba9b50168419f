#include "game/screens/boosts/BuffItemController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/boosts/boosts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/EmptyListLayer.h"

void BuffItemCell::setData(const BuffItemRow &record)
{
    row = record;
    const std::int64_t item = row.goods.Result.front().key;
    showThing(item);
    showUseOrBuy(std::int64_t(bagMgr().GetCountByOID(item)), row.goods.price());
}

void BuffItemCell::btnBuyCheck()
{
    const bool owned = count > 0;
    if (!owned && affordable() <= 0)
        return;
    const auto start = [owned, goods = row.goods] {
        if (owned)
            bagMgr().UseGood(goods.Result.front().key);
        else
            shopMgr().BuyInShop(SHOP_ITEM, goods.Index, 1, true);
        if (UINavigationController *pages = gNavigationController())
            pages->popViewController();
    };
    if (const std::int64_t item = row.goods.Result.front().key; coversBoost(item))
        askToCoverBoost(item, !owned, start);
    else
        start();
}

void BuffItemController::loadView()
{
    setTitle(boostName(Detail));
    load("boost_page.csb");
    lab_desc->setText(i18n("buff_desc_" + std::to_string(Detail)));
    list->setDelegateClass([this] {
        TableViewController::Rows rows;
        for (const ShopGoods *goods : ShopLT::GetBuffShopItemList(Detail))
            rows.push_back(tableRow<BuffItemCell>(BuffItemRow{*goods, Detail}));
        return rows;
    });
    if (!list->rows().empty())
        return;
    auto empty = make<EmptyListLayer>(EmptyListLayer::Contents{.text = i18n("none_blacklist")});
    empty->setPosition((list->width() - empty->width()) / 2, list->height() - empty->height() - 8);
    list->addChild(std::move(empty));
}
