/*
 * Holds helpers for the shops: a notice to the challenge guide, the limit on useful amounts, the
 * window that asks how many to buy, and the look of prices. chooseAmountAndBuy builds on
 * usefulPieces and leaves the purchase itself to the callback of its window.
 */
#include "game/screens/shops/selling.h"
#include "engine/base/whole.h"
#include "engine/text/Label.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/spare/LimitedChallenge.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

void letChallengeGuideSpeak(bool state)
{
    gViewEvent().dispatch(event_limit_challenge_stop_chat, ChallengeChat{.state = state});
}

std::int64_t usefulPieces(std::int64_t item)
{
    const std::int64_t pieces = ShopLogic::GetUseful(item);
    const bool isFragment = ItemLibClassify::GetCateIDOID(item) == ARMY_PIECE;
    // Only a zero pops up the tip: one text for army pieces, the one about the VIP level for
    // everything else.
    if (pieces == 0)
        popUnlockTip(i18n(isFragment ? "troop_lv_max_tip" : "vip_lv_max_tip"));
    return pieces;
}

void chooseAmountAndBuy(int shop, int number)
{
    const ShopGoods *goods = shopMgr().findGoods(number);
    if (!goods)
        return;
    const std::int64_t item = goods->Result.front().key;
    // If the player can pay for 7 and use 3, the most is 3. usefulPieces is called whatever he can
    // afford, so its tip can appear even where the price alone rules the purchase out.
    const std::int64_t most = std::min(ShopLogic::GetMostAffordable(*goods), usefulPieces(item));
    if (most < 1)
        return;
    // Copies shop and number, because it runs from the window after this function has returned.
    const auto buy = [=](std::int64_t count) {
        WaitingView::startWaiting();
        shopMgr().BuyInShop(shop, number, count);
    };
    auto window = make<ResourceUseLayer>(ResourceUseLayer::Contents{.title = i18n("items_lab_buy"),
                                                                    .itemId = number,
                                                                    .buyType = ResourceUseLayer::Buy,
                                                                    .count = playerMgr().GetGoodsCount(item),
                                                                    .maxNum = most,
                                                                    .price = goods->price(),
                                                                    .callback = buy});
    // An empty Cond has no first entry to take a picture from, so the window then keeps its own.
    if (!goods->Cond.empty())
        window->setImg(goods->Cond.front().id);
    window->open(Layer::UpperWindows);
}

std::string priceLabel(double amount)
{
    return "x" + convertkDecimalStyle(whole(amount));
}

void strikeOut(Node &line, const Label &price)
{
    constexpr double Beyond = 12;
    line.setScale({(price.layout().size().width + Beyond) / line.width(), 1});
}
