/*
 * Builds the offer of one piece of goods and works out how many the player can buy at once. The
 * three factories fill in currency, price and count, each from its own source. limit() and item()
 * then work from those fields, but limit() asks for the balance anew on each call.
 */
#include "game/model/alliance/activities/AllianceOffer.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/rules/alliance/AllianceLT.h"
#include <algorithm>

namespace
{
std::int64_t priceOf(int shopID, std::int64_t currency)
{
    const ShopGoods *goods = ShopLogic::GetGoods(shopID);
    return goods ? std::int64_t(valueOf(goods->Cond, currency)) : 0;
}

std::int64_t resultOf(std::int64_t shopID)
{
    const ShopGoods *goods = ShopLogic::GetGoods(int(shopID));
    return goods ? goods->Result.front().key : 0;
}
}

AllianceOffer AllianceOffer::forLoyalty(int shopID)
{
    AllianceOffer offer{shopID, LOYAL_POINT, priceOf(shopID, LOYAL_POINT)};
    if (!AllianceLT::isAlwaysOnSale(shopID))
        offer.count = allianceExtMgr().GetShopItemCount(shopID);
    return offer;
}

AllianceOffer AllianceOffer::forFund(int shopID, bool mayBuy)
{
    // A fund entry's result is itself an ID in the loyalty shop, and the stock is looked up under
    // that one.
    return {shopID, ALLIANCE_FUND, priceOf(shopID, ALLIANCE_FUND),
            allianceExtMgr().GetShopItemCount(int(resultOf(shopID))), mayBuy};
}

AllianceOffer AllianceOffer::forMedals(const ShopGoods &goods)
{
    return {goods.Index, HONOR_MEDAL, std::int64_t(goods.price()), goods.LimitCount - goods.bought};
}

// The fund buys goods of the loyalty shop.
std::int64_t AllianceOffer::item() const
{
    return resultOf(currency == ALLIANCE_FUND ? resultOf(shopID) : shopID);
}

bool AllianceOffer::isNotOpenYet() const
{
    const ShopGoods *goods = ShopLogic::GetGoods(shopID);
    return goods && goods->isNotOpenYet();
}

std::int64_t AllianceOffer::limit() const
{
    if (isNotOpenYet())
        return 0;
    // Unknown goods cost 0 and so give 0 here, not a division by zero. A balance of 1000 at a
    // price of 300 gives 3; a count of 2 lowers that to 2, while an empty count leaves it at 3.
    std::int64_t most = price > 0 ? AllianceExtLogic::GetBalance(currency) / price : 0;
    if (currency != ALLIANCE_FUND) // which buys for everybody
        most = std::min({most, count.value_or(most), ShopLogic::GetUseful(item())});
    // A negative count must not become a negative limit.
    return std::max<std::int64_t>(0, most);
}
