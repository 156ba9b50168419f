#include "game/screens/boosts/BuffItemController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/boosts/boosts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/EmptyListLayer.h"

void BuffItemCell::setData(const ShopGoods &sold)
{
    goods = sold;
    const std::int64_t item = goods.Result.front().key;
    showThing(item);
    showUseOrBuy(std::int64_t(bagMgr().GetCountByOID(item)), goods.price(), false);
}

void BuffItemCell::btnBuyCheck()
{
    const bool owned = count > 0;
    if (!owned && affordable() <= 0)
        return;
    const auto start = [owned, goods = goods] {
        if (owned)
            bagMgr().UseGood(goods.Result.front().key);
        else
            shopMgr().BuyInShop(SHOP_ITEM, goods.Index, 1, true);
        if (UINavigationController *pages = gNavigationController())
            pages->popViewController();
    };
    if (const std::int64_t item = goods.Result.front().key; coversBoost(item))
        askToCoverBoost(item, !owned, start);
    else
        start();
}

void BuffItemController::loadView()
{
    loadKind("boost_page.csb");
    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    list->setDelegateClass([this] {
        return rowsOf<BuffItemCell>(ShopLT::GetBuffShopItemList(Detail), [](const ShopGoods *goods) {
            return *ShopLogic::GetGoods(goods->Index);
        });
    });
    if (!list->rows().empty())
        return;
    auto empty = make<EmptyListLayer>(EmptyListLayer::Contents{.text = i18n("none_blacklist")});
    empty->setPosition((list->width() - empty->width()) / 2, list->height() - empty->height() - 8);
    list->addChild(std::move(empty));
}
