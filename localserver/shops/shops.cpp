/*
 * Sells the catalogue's goods in shops that are open daily, on an occasion, or for good. openingOf
 * says whether a shop is open and since when, and that beginning also governs the limits: when it
 * changes, purchasesIn forgets what was bought there. Each way of buying goes through payInShop,
 * which checks the opening, the limit and the conditions, takes the price and counts the purchase.
 * Its callers then put the goods in the bag, use them up or hasten a timer, and the answer shows
 * the shop as it stands afterwards.
 */
#include "localserver/shops/shops.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/shops/Catalogue.h"
#include "game/samples/shopMessages.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/goods/goods.h"
#include "localserver/shops/shops.pb.h"
#include "proto/ShopPB.pb.h"
#include <algorithm>
#include <map>
#include <optional>

namespace
{
constexpr std::int64_t RevengeSeconds = 8 * 3600;

// From each shop to the key that tells the phone of its opening. A shop entered here is also
// occasional, opens for single players and never follows a festival.
const std::map<int, int> revengeBonuses{{PVPLOST_SHOP_ITEM, PropertyAdditionID::PVPLostShopBuff},
                                        {HERO_DEATH_SHOP_ITEM, PropertyAdditionID::HeroDeathShopBuff},
                                        {TROOP_DEATH_SHOP_ITEM, PropertyAdditionID::TroopDeathShopBuff}};

bool isOccasional(int shop)
{
    return revengeBonuses.contains(shop) || shop == ACTIVITY_SHOP_ITEM || shop == FASTING_MONTH_SHOP;
}

struct Opening {
    std::int64_t begin = 0, end = 0;
};

// Nothing while it is closed. The usual shops open anew each day; the castle's gifts are given once.
std::optional<Opening> openingOf(const Player &player, int shop)
{
    const auto now = std::int64_t(player.world.now());
    constexpr std::int64_t Year = 365 * ONE_DAY_SEC;
    // The beginning stays 0, so its limits are never renewed. The end moves once a year: on day
    // 400 it is day 365 + 730 = 1095, always more than a year off.
    if (shop == CITY_LV_REWARD_SHOP_ITEM) // it never closes, and says the same each time
        return Opening{0, now - now % Year + 2 * Year};
    // With 86400 seconds to a day, at 90000 the shop is open from 86400 to 172800. The new
    // beginning at each turn of the day is what renews its limits.
    if (!isOccasional(shop))
        return Opening{now - now % ONE_DAY_SEC, now - now % ONE_DAY_SEC + ONE_DAY_SEC};
    // The player's own opening goes before the kingdom's. One that is over stays saved and is
    // passed by, so a running festival may still open the shop below.
    for (const Owner *owner : std::initializer_list<const Owner *>{&player, &player.world}) {
        const auto &shops = owner->state<saved::ShopOpenings>().shops();
        if (shops.contains(shop) && shops.at(shop).end() > now)
            return Opening{shops.at(shop).begin(), shops.at(shop).end()};
    }
    if (revengeBonuses.contains(shop))
        return {};
    const auto festival =
        runningEvent(player.world, shop == ACTIVITY_SHOP_ITEM ? EventClass::MonsterFestival : BoxFestival);
    if (!festival)
        return {};
    // A festival of 3 days that ends on day 20 began on day 17. The beginning holds while it runs,
    // so a limit is for the whole festival and not for each day.
    return Opening{festival->end - ONE_DAY_SEC * festival->plan.Days, festival->end};
}

// How often the player has bought each of the goods since their shop opened.
auto &purchasesIn(Player &player, int shop, const Opening &opening)
{
    auto &purchases = player.state<saved::Purchases>();
    // The exchange saves the new beginning and yields the old one. If they differ the shop has
    // opened anew, and the counts of its own goods alone are dropped. It happens when somebody
    // looks or buys, so the counts must be read through here.
    if (std::exchange((*purchases.mutable_since())[shop], opening.begin) != opening.begin)
        for (const int number : Catalogue::GetShopIDList(shop))
            purchases.mutable_bought()->erase(number);
    return *purchases.mutable_bought();
}

// A shop as it stands for this player.
tutorial::ShopPB shopOf(Player &player, int shop)
{
    tutorial::ShopPB reply;
    reply.set_managerid(shop);
    reply.set_systime(serverTimeText(player.world.now()));
    const auto opening = openingOf(player, shop);
    // A closed shop is still answered, with its number and the time but without goods.
    if (!opening)
        return reply;
    reply.set_begintime(serverTimeText(double(opening->begin)));
    reply.set_endtime(serverTimeText(double(opening->end)));
    for (const int number : Catalogue::GetShopIDList(shop))
        addGoods(reply, *Catalogue::GetGoods(number), valueIn(purchasesIn(player, shop, *opening), number));
    return reply;
}

int shop(Player &player, const tutorial::ShopPB &request, tutorial::ShopPB &answer)
{
    answer = shopOf(player, request.managerid());
    return openingOf(player, request.managerid()) ? Err_None : Err_Shop_Close;
}

std::int64_t wanted(const tutorial::ShopPB &request)
{
    // A count of 0, or none at all, buys one, and 20000 buys 9999. This also keeps prices and
    // limits from being reckoned with a negative count.
    return std::clamp<std::int64_t>(request.count(), 1, 9999);
}

int whyNotUsedAtOnce(const Player &player, const ShopGoods &goods)
{
    // Asked before the payment, so that nobody pays for what he can't use now.
    for (const ObjectResult &part : goods.Result)
        if (const int err = whyNotUsable(player, part.key))
            return err;
    return Err_None;
}

// What is bought to be used at once never lies in the bag, and the phone hears only of what it gives.
int buyAndUse(Player &player, const ShopGoods *goods, std::int64_t count)
{
    // Unknown goods pass here and are refused by payInShop, so they are surely there once it has
    // succeeded.
    if (const int err = goods ? whyNotUsedAtOnce(player, *goods) : Err_None)
        return err;
    if (const int err = payInShop(player, goods, count))
        return err;
    for (const ObjectResult &part : goods->Result)
        useUp(player, part.key, std::int64_t(part.value) * count);
    return Err_None;
}

int buyGoods(Player &player, const tutorial::ShopPB &order, tutorial::ShopPB &answer)
{
    const ShopGoods *goods = Catalogue::GetGoods(order.shopid());
    const int err = order.use() ? buyAndUse(player, goods, wanted(order)) : buy(player, goods, wanted(order));
    // Read after the purchase, so that the phone sees the new counts, or the old ones if it
    // failed.
    answer = shopOf(player, goods ? goods->shop : 0);
    answer.set_shopid(order.shopid());
    return err;
}

int buySpeedUp(Player &player, const tutorial::ShopPB &order, tutorial::ShopPB &answer)
{
    const ShopGoods *goods = Catalogue::GetGoods(order.shopid());
    // The payment is handed over as a function for speedUp to call, and is not taken beforehand.
    // Only the first part of the goods counts: a value of 5 bought 3 times gives 15.
    const int err = goods ? player.speedUp(order.timeid(), goods->Result[0].key,
                                           std::int64_t(goods->Result[0].value) * wanted(order),
                                           [&] { return payInShop(player, goods, wanted(order)); })
                          : Err_NOT_USE;
    player.tellHastened(order.timeid());
    answer = shopOf(player, goods ? goods->shop : 0);
    answer.set_shopid(order.shopid());
    answer.set_timeid(order.timeid());
    return err;
}

// Goods for the asking, as testers of other servers get them. It has no answer of its own.
void refuseFreeGoods(Player &player)
{
    player.answer(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, tutorial::ShopPB(), Err_NOT_SELL);
}

void openForEverybody(World &world, std::int64_t number)
{
    const int wanted = int(number);
    // A revenge shop opens for each player by himself in the loop below. Any other opens once for
    // the world, and must do so before the loop, as shopOf looks for that opening.
    if (!revengeBonuses.contains(wanted))
        openShop(world, wanted, ONE_DAY_SEC);
    for (const auto &[id, player] : world.everybody())
        if (revengeBonuses.contains(wanted))
            openRevengeShop(*player, wanted);
        else
            player->answer(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shopOf(*player, wanted), Err_None);
}
}

void tellFestivalShops(Player &player)
{
    for (const int shop : {ACTIVITY_SHOP_ITEM, FASTING_MONTH_SHOP})
        if (openingOf(player, shop))
            player.answer(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shopOf(player, shop), Err_None);
}

void openShop(Owner &owner, int shop, std::int64_t seconds)
{
    auto &opening = (*owner.state<saved::ShopOpenings>().mutable_shops())[shop];
    // The new beginning is what makes purchasesIn drop the old counts, so opening a shop again
    // renews its limits even if it was still open.
    opening.set_begin(std::int64_t(owner.world.now()));
    opening.set_end(opening.begin() + seconds);
}

// A further loss doesn't make one that is open last longer.
void openRevengeShop(Player &player, int shop)
{
    // Leaving early also keeps its beginning, and with it the limits, and sends no second notice.
    if (openingOf(player, shop))
        return;
    openShop(player, shop, RevengeSeconds);
    tutorial::SingleDataPB notice;
    // The shop must be one of the map's keys, as at() throws for any other.
    notice.set_key(revengeBonuses.at(shop));
    notice.set_value(1);
    player.send(CMD_BUFF_MODULE, STC_ADD_SHOPBUFF, notice);
}

int payInShop(Player &player, const ShopGoods *goods, std::int64_t count)
{
    if (!goods)
        return Err_ITEM_NULL;
    if (goods->isNotOpenYet())
        return Err_NOT_SELL;
    const auto opening = openingOf(player, goods->shop);
    if (!opening)
        return Err_Shop_Close;
    // Fetched before the limit is looked at, so that counts from an earlier opening don't stand in
    // the way.
    auto &bought = purchasesIn(player, goods->shop, *opening);
    // A limit of 0 or less is none. With a limit of 5 and 3 bought, an order for 3 more is refused
    // whole, not cut down to 2.
    if (goods->LimitCount > 0 && bought[goods->Index] + count > goods->LimitCount)
        return Err_OVER_BUY_COUNT;
    PairList price;
    for (const IdValue &part : Catalogue::GetCond(player, goods->shop, goods->Index)) {
        // A building among the conditions is a level to have reached: it is neither paid nor
        // multiplied. The rest is the price, so 50 for one makes 150 for three.
        if (ItemLibClassify::GetCateIDOID(part.id) != BUILDING)
            price.push_back({part.id, part.value * double(count)});
        else if (player.level(part.id) < part.value)
            return Err_COND_NOT_ENOUGH;
    }
    if (!player.pay(price))
        return Err_Shop_Cond;
    // Counted only once it is paid, so a failed purchase uses up nothing of the limit.
    bought[goods->Index] += int(count);
    player.did({Deed::Bought, goods->shop, count});
    return Err_None;
}

int buy(Player &player, const ShopGoods *goods, std::int64_t count)
{
    if (const int err = payInShop(player, goods, count))
        return err;
    PairList content;
    for (const ObjectResult &part : goods->Result)
        content.push_back({part.key, part.value * double(count)});
    player.give(content);
    return Err_None;
}

void shopsRules(Handlers &on)
{
    on.order(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_DATA, shop);
    on.order(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, buyGoods);
    on.order(CMD_SHOP_MODULE, CTS_GET_AND_USE_SPEED_ITEM, buySpeedUp);
    on.on(CMD_SHOP_MODULE, CTS_REQUEST_ADD_ITEM, refuseFreeGoods);
    on.deed(Deed::Defeated, [](Player &player) { openRevengeShop(player, PVPLOST_SHOP_ITEM); });
    on.trouble("shop", openForEverybody);
}
