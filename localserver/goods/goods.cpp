/*
 * Lists what a player owns and lets him use items. A request to use one goes through useItems,
 * which checks and takes the items, and then useUp, which starts a buff or opens them and records
 * the deed. What comes out of opened items is drawn by chance and added in one go. A new role's
 * bag is filled here too.
 */
#include "localserver/goods/goods.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/ObjectLT.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/shops/VIPLT.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/chat/chat.h"
#include <algorithm>
#include <map>

namespace
{
tutorial::StoreHouseMsg library(Player &player, const tutorial::StoreHouseMsg &request)
{
    const int wanted = request.cate();
    tutorial::StoreHouseMsg reply;
    reply.set_cate(wanted);
    // A library is gathered from three places: the counted goods, the things with data of their
    // own, and the city. Goods with a count of 0 stay in the player's records but aren't listed.
    for (const auto &[object, count] : player.goods())
        if (count != 0 && ItemLibClassify::GetLibraryOID(object) == wanted) {
            auto &item = *reply.add_item();
            item.mutable_objectid()->set_objectid(int(object));
            item.set_count(count);
        }
    for (const auto &thing : player.things())
        if (ItemLibClassify::GetLibraryOID(thing.objectid().objectid()) == wanted)
            *reply.add_item() = player.thingNow(thing);
    // The city has an object id like any item, so it shows up in its library as a single entry
    // with its present state.
    if (ItemLibClassify::GetLibraryOID(player.city().cityid().objectid()) == wanted) {
        auto &item = *reply.add_item();
        *item.mutable_objectid() = player.city().cityid();
        item.set_count(1);
        *item.mutable_citydata() = player.cityNow();
    }
    return reply;
}

// Of one, however many boxes were opened.
void tellOfPreciousGem(Player &player, const std::map<std::int64_t, std::int64_t> &gains)
{
    constexpr int Precious = 5; // a gem's level
    // The map is sorted by id, so of several precious gems the one with the lowest id is
    // announced.
    for (const auto &[thing, count] : gains)
        if (ItemLibClassify::GetCateIDOID(thing) == GEM && EquipGemLT::GetGemLV(thing) >= Precious)
            return tellKingdom(player, OpenGem, thing);
}

// Each thing that an item may hold has its own chance; of a box with one of many, one comes out.
void open(Player &player, std::int64_t item, std::int64_t count)
{
    const auto results = ObjectLT::GetResult(item);
    double chances = 0;
    for (const ObjectResult &result : results)
        chances += result.rate;
    // Chances that add up to about 1 mean one result out of many; the bit above 1 allows for
    // rounding. Rates of 0.5, 0.3 and 0.2 give exactly one of the three, while two rates of 1 add
    // up to 2 and are each tried separately. A single result is tried against its own rate.
    const bool oneOfMany = results.size() > 1 && chances < 1.01;
    std::map<std::int64_t, std::int64_t> gains;
    const auto gain = [&](const ObjectResult &result) { gains[result.key] += std::int64_t(result.value); };
    for (; count > 0; --count)
        if (oneOfMany)
            gain(player.world.pick(results, &ObjectResult::rate));
        else
            for (const ObjectResult &result : results)
                if (player.world.chance() < result.rate)
                    gain(result);
    // The gains of all boxes are summed first, so the bag changes once however many were opened.
    player.change(gains);
    tellOfPreciousGem(player, gains);
}

int useObject(Player &player, const tutorial::UsePB &order)
{
    // A count of 0 or less uses one item, and no more than 9999 go in one request.
    return useItems(player, order.useid(), std::clamp<std::int64_t>(order.count(), 1, 9999));
}

void fillBag(Player &player, Start start)
{
    constexpr std::pair<int, std::int64_t> first[] = {{GOLD, 300}, {ICON, 1}, {VIP_LV, 1}, {SpeedUp1M, 3}};
    constexpr std::pair<int, std::int64_t> later[] = {
        {GOLD, 20000},    {ICON, 1},           {VIP_EXP, 120},  {VIP_LV, 2},       {KILLS, 0},
        {CHIP_COIN, 500}, {CHAT_RADIO, 3},     {SpeedUp1M, 20}, {SpeedUp15M, 10},  {SpeedUp1H, 5},
        {SpeedUp8H, 2},   {REGRET_PORTIAL, 1}, {Food500, 12},   {Wood300, 12},     {Stone300, 8},
        {Ore300, 8},      {Silver300, 6},      {Gold50, 3},     {HeroExp2K, 5},    {Peace2H, 2},
        {Ruby, 4},        {Sapphire, 4},       {RawHide, 30},   {CoarseCloth, 25}, {MilitiaFragment, 40},
    };

    if (start == Start::Newcomer)
        player.goods().insert(std::begin(first), std::end(first));
    else
        player.goods().insert(std::begin(later), std::end(later));
    // This comes on top of the later list: 20000 and 180000 make 200000 gold, VIP_LV goes from 2
    // to 7, and SpeedUp15M from 10 to 110.
    if (start == Start::Veteran)
        player.change({{GOLD, 180000}, {VIP_LV, 5}, {SpeedUp15M, 100}, {SpeedUp1H, 50}});
}
}

int whyNotUsable(const Player &player, std::int64_t item)
{
    // Every condition has to be met; the first one that the player's level falls short of refuses
    // the item.
    for (const IdValue &condition : ObjectLT::GetCond(item))
        if (player.level(condition.id) < condition.value)
            return Err_COND_NOT_ENOUGH;
    const auto category = ItemLibClassify::GetCateIDOID(item);
    // Buffs are let through before the tests on results, because useUp hands them to startBuff and
    // doesn't open them.
    if (category == BUFF_ITEM)
        return Err_None;
    if (VIPLT::GetUseful(item, int(player.count(VIP_LV)), player.count(VIP_EXP)) == 0)
        return Err_MaxLv;
    // Speed-ups need a wait, boots a march, and experience a hero.
    const auto results = ObjectLT::GetResult(item);
    const bool needsMore = category == SEEP_UP_ITEM || category == EXPEDITION_ITEM || results.empty() ||
                           results.front().key == HERO_EXP;
    return needsMore ? Err_NOT_USE : Err_None;
}

int useItems(Player &player, std::int64_t item, std::int64_t count)
{
    // The count must be at least 1, which useObject sees to. All checks come before the items are
    // taken, so a refusal costs nothing.
    if (player.count(item) < count)
        return Err_Not_Enough;
    if (const int err = whyNotUsable(player, item))
        return err;
    player.change(item, -count);
    useUp(player, item, count);
    return Err_None;
}

// Brings about the effect only: it neither checks the item nor takes it from the bag, so the
// caller must have done both where they are due.
void useUp(Player &player, std::int64_t item, std::int64_t count)
{
    if (ItemLibClassify::GetCateIDOID(item) == BUFF_ITEM)
        startBuff(player, item, count);
    else
        open(player, item, count);
    player.did({Deed::ItemUsed, item, count});
}

void goodsRules(Handlers &on)
{
    on.newRole(fillBag);
    on.on(CMD_STORE_HOUSE, CTS_REQUEST_ITEM_STORE_HOUSE, library);
    on.order(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, useObject);
}
