/*
 * Turns a Prop into the contents of a ResourceUseLayer and acts on its button: use a piece that is
 * there, or else buy one. contentsFor fixes what the window shows when it opens, while act counts
 * again at the tap. The window may close by itself, through isOver or when the last piece is gone.
 */
#include "game/screens/goods/PropWindow.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/ui/WaitingView.h"

namespace
{
// What the player has counts at the tap, not when the window opened.
void act(const PropWindow::Prop &prop)
{
    if (bagMgr().GetCountByOID(prop.objID) < 1) {
        if (prop.funUse)
            return prop.funUse();
        // Waiting has to start before the purchase is sent, and only where the caller asked for
        // it.
        if (prop.waits)
            WaitingView::startWaiting();
        return shopMgr().BuyInShop(SHOP_ITEM, ShopLogic::GetShopIDByGoodID(prop.objID), 1);
    }
    if (prop.useCallback)
        return prop.useCallback();
    if (ShopLogic::CheckUseCond(ObjectLT::GetCond(prop.objID)).canUse)
        bagMgr().UseGood(prop.objID);
}

ResourceUseLayer::Contents contentsFor(const PropWindow::Prop &prop)
{
    const auto owned = std::int64_t(bagMgr().GetCountByOID(prop.objID));
    const int goods = ShopLogic::GetShopIDByGoodID(prop.objID); // shown as what the server sells by now
    // With none owned but funUse set, the button says use and the thing itself is shown, yet the
    // price remains, because the tap still buys.
    const bool isUsed = owned > 0 || prop.funUse;
    return {.title = prop.title.empty() ? i18n("bottom_pop_info_use_prop") : prop.title,
            .itemId = isUsed || !goods ? prop.objID : goods,
            .buyType = isUsed ? ResourceUseLayer::Use : ResourceUseLayer::Buy,
            .count = owned,
            .maxNum = 1,
            .price = owned > 0 ? 0 : ShopLogic::GetGoldPrice(goods),
            .callback = [prop](std::int64_t) { act(prop); }};
}
}

PropWindow::PropWindow(const Prop &prop) : ResourceUseLayer(contentsFor(prop))
{
    if (prop.isOver)
        everyFrame([this, isOver = prop.isOver](double) {
            if (isOver())
                closeWindow();
        });
    // Only a window that opened with a piece in the bag listens; one that opened to buy would
    // otherwise close at the first change of the bag.
    if (bagMgr().GetCountByOID(prop.objID) >= 1)
        bagMgr().addModuleEventListener(this, [this, item = prop.objID](auto &) {
            if (bagMgr().GetCountByOID(item) < 1)
                closeWindow(); // its button would buy another, and names no price
        });
}
