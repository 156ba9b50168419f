/*
 * Answers from the tables of gift levels and rewards, which share one Lookup, and sorts the goods
 * of Catalogue onto shelves by their tab. Lists are returned as copies, so callers can change them
 * without touching the tables.
 */
#include "game/rules/alliance/AllianceLT.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/shops/Catalogue.h"

void AllianceReward::read(TableReader &cell)
{
    cell("Id", Id).once()("Type", Type)("Reward", Reward).positive("LoginMemberCount", LoginMemberCount);
}

namespace
{
struct GiftLevel {
    int lv = 0, giftCount = 0;
    std::int64_t exp = 0;

    void read(TableReader &cell) { cell("lv", lv).positive("exp", exp)("giftCount", giftCount); }
};

struct Tables {
    std::vector<GiftLevel> giftLevels = readNumbered("L_AllianceGiftData", "lv", &GiftLevel::lv);
    std::vector<AllianceReward> rewards = readTable<AllianceReward>("L_AllianceReward");
};
const Lookup<Tables> tables;

std::vector<int> shelf(int shop, int tab)
{
    std::vector<int> goods = Catalogue::GetShopIDList(shop);
    // Each id from GetShopIDList must be known to GetGoods, as the result is used without a check.
    // isAlwaysOnSale does check, since its id comes from the caller.
    std::erase_if(goods, [tab](int shopID) { return Catalogue::GetGoods(shopID)->DetailTab != tab; });
    return goods;
}
}

int AllianceLT::GetMaxGiftLevel()
{
    // The number of rows serves as the highest level, which holds while the levels run from 1
    // without gaps.
    return int(tables->giftLevels.size());
}

std::optional<std::int64_t> AllianceLT::GetEXP(int lv)
{
    const GiftLevel *level = findBy(tables->giftLevels, lv, &GiftLevel::lv);
    // nullopt tells a level that doesn't exist from one with a number.
    return level ? std::optional(level->exp) : std::nullopt;
}

int AllianceLT::GetGiftCount(int lv)
{
    const GiftLevel *level = findBy(tables->giftLevels, lv, &GiftLevel::lv);
    return level ? level->giftCount : 0;
}

std::vector<AllianceReward> AllianceLT::GetActiveOrLogin(alliancePayType type)
{
    std::vector<AllianceReward> steps = tables->rewards;
    std::erase_if(steps, [type](const AllianceReward &step) { return step.Type != type; });
    return steps;
}

std::vector<int> AllianceLT::GetAlwaysOnSale()
{
    return shelf(ALLIANCE_LOYALTY_SHOP_ITEM, 0);
}

bool AllianceLT::isAlwaysOnSale(int shopID)
{
    const ShopGoods *goods = Catalogue::GetGoods(shopID);
    // Must apply the same test as shelf() with tab 0, or it would disagree with GetAlwaysOnSale.
    return goods && goods->shop == ALLIANCE_LOYALTY_SHOP_ITEM && goods->DetailTab == 0;
}

std::vector<int> AllianceLT::GetAllianceFundShopItemList(int tab)
{
    return shelf(ALLIANCE_FUND_SHOP_ITME, tab);
}
