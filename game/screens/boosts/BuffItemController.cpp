/*
 * Offers the shop items for one kind of boost, each to be used from the bag or bought. A tap runs
 * btnBuyCheck(), which may first ask whether a boost is to be covered, then sends the request and
 * leaves the page. While the page is open, a change in the bag refreshes the rows and
 * event_initnotice refreshes the bar of the running boost.
 */
#include "game/screens/boosts/BuffItemController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/boosts/boosts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/EmptyListLayer.h"

void BuffItemCell::setData(const ShopGoods &sold)
{
    goods = sold;
    // The first entry of Result is the item that is counted, shown and used, so goods in this list
    // need at least one.
    const std::int64_t item = goods.Result.front().key;
    showThing(item);
    showUseOrBuy(std::int64_t(bagMgr().GetCountByOID(item)), goods.price(), false);
}

void BuffItemCell::btnBuyCheck()
{
    // An owned item is used before another is bought, and the price matters just for buying: a
    // player who owns one gets through with nothing to pay with.
    const bool owned = count > 0;
    if (!owned && affordable() <= 0)
        return;
    // Takes copies of the goods and of the choice between using and buying, as it may run later,
    // after the question has been answered, when the row could already show something else.
    const auto start = [owned, goods = goods] {
        if (owned)
            bagMgr().UseGood(goods.Result.front().key);
        else
            shopMgr().BuyInShop(SHOP_ITEM, goods.Index, 1, true);
        if (UINavigationController *pages = gNavigationController())
            pages->popViewController();
    };
    // If the item would cover a boost, start is handed to the question and left for it to run;
    // otherwise it runs at once.
    if (const std::int64_t item = goods.Result.front().key; coversBoost(item))
        askToCoverBoost(item, !owned, start);
    else
        start();
}

void BuffItemController::loadView()
{
    setTitle(boostName(Detail));
    load("boost_page.csb");
    lab_desc->setText(i18n("buff_desc_" + std::to_string(Detail)));
    gViewEvent().on(this, event_initnotice, [this] { showRunning(); });
    showRunning();
    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    list->setDelegateClass([this] {
        return rowsOf<BuffItemCell>(ShopLT::GetBuffShopItemList(Detail), [](const ShopGoods *goods) {
            return *ShopLogic::GetGoods(goods->Index);
        });
    });
    if (!list->rows().empty())
        return;
    auto empty = make<EmptyListLayer>(EmptyListLayer::Contents{.text = i18n("none_blacklist")});
    // Centred across the list and 8 short of its upper end: in a list 600 high, a notice 200 high
    // gets y = 392. It is added once on loading; later refreshes neither add nor remove it.
    empty->setPosition((list->width() - empty->width()) / 2, list->height() - empty->height() - 8);
    list->addChild(std::move(empty));
}

// Whoever has bought one and comes back while the answer is under way would else pay for it again.
void BuffItemController::showRunning()
{
    const Buff *running = buffMgr().GetBuff(Detail);
    showTimeLeft(*bar_time, running);
    lab_desc->setPosition(lab_desc->position().x, running ? 50 : 36);
}
