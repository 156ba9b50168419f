/*
 * Offers one thing for use when the player has some and for sale when not, for himself or for a
 * hero. btnBuyCheck narrows the amount step by step, then uses a single owned piece at once or
 * lets the player choose. The same function then sends the request that fits.
 */
#include "game/screens/goods/ResourceItemCell.h"
#include "game/core/constants/heroes.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/screens/shops/selling.h"
#include "game/ui/WaitingView.h"

void ResourceItemCell::setData(const ResourceItemRow &record)
{
    row = record;
    objID = row.goods ? row.goods->Result.front().key : row.item.GoodID.ObjectID;
    showThing(objID);
    showUseOrBuy(std::int64_t(bagMgr().GetCountByOID(objID)), row.goods ? row.goods->price() : 0);
}

bool ResourceItemCell::isMaster() const
{
    if (!row.heroid)
        return false;
    const int level = heroMgr().GetLevel(*row.heroid);
    // The highest level is tested first, so a hero who has reached it gets that message even if
    // the cap is met too.
    const char *why = level >= HeroMaxLv               ? "tip_hero_max_lv"
                      : level >= HeroLogic::levelCap() ? "hero_reach_castle"
                                                       : nullptr;
    if (why)
        say(i18n(why));
    return why;
}

void ResourceItemCell::btnBuyCheck()
{
    if (isMaster())
        return;
    const bool owned = count > 0;
    if (owned && !row.heroid && !ShopLogic::CheckUseCond(ObjectLT::GetCond(objID)).canUse)
        return;
    std::int64_t most = usefulPieces(objID);
    if (most > 0)
        most = std::min(most, owned ? std::min(count, MostAtOnce) : affordable());
    // A hero takes no more than brings him to the level cap: with 40 of use, 25 owned and 7
    // needed, 7 remain, if MostAtOnce is no lower.
    if (const HeroItem *hero = row.heroid ? heroMgr().GetHeroItemByID(*row.heroid) : nullptr)
        most = std::min(most, hero->itemsTo(HeroLogic::levelCap(), objID));
    if (most <= 0)
        return;

    // When a piece is owned, shop and goods are 0, and that 0 later tells use from purchase. A
    // hero's request carries goods along, so it serves both cases.
    const auto use = [hero = row.heroid, item = objID, shop = owned ? 0 : row.goods->shop,
                      goods = owned ? 0 : row.goods->Index](std::int64_t pieces) {
        WaitingView::startWaiting();
        if (hero)
            heroMgr().UsePropAddHeroEXP(*hero, item, pieces, goods);
        else if (goods)
            shopMgr().BuyInShop(shop, goods, pieces, true);
        else
            bagMgr().UseGood(item, pieces);
    };
    // A purchase goes on to the window even for one piece, so gold is not spent at the first tap.
    if (owned && most == 1)
        return use(1);
    if (row.itemType && BuildingLogic::CheckResourceCapacity(row.itemType))
        return;
    choose({.itemId = objID, .maxNum = most, .callback = use});
}
