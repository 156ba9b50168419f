/*
 * Sells draws for heroes and their shards and gives out what was drawn. An order passes payFor,
 * which tests the limits and takes the price or the free draw, and then prizesOf, which throws the
 * luck and keeps the promises of the first and of ten draws. The saved draws remember those
 * promises and when the next free draw is due. The waiting times shown to the phone and the test
 * of a free draw both come from waitFor, so they agree. The week's VIP hero follows from the clock
 * alone and is saved nowhere.
 */
#include "localserver/heroes/draws.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/events.h"
#include "game/core/constants/heroes.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/heroes/HeroDraw.h"
#include "game/rules/heroes/HeroLT.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/events/events.h"
#include "localserver/heroes/heroes.h"
#include "localserver/heroes/heroes.pb.h"
#include "proto/RoulettePB.pb.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace
{
constexpr std::int64_t Day = 86400, Week = 7 * Day;
// A free silver draw comes every ten minutes, up to the daily limit, and a free gold one every two
// days.
constexpr double SilverWait = 600, GoldWait = 2 * Day;
constexpr int FreeSilverADay = 5;

using enum DrawPool;

struct Pools {
    std::map<int, std::vector<ObjectResult>> byType; // a DrawPool

    Pools()
    {
        for (TableReader cell("L_HDrawRate"); cell.next();) {
            int type = 0;
            cell("Type", type);
            // The size is read before this row adds its type, so the first row is held against 1,
            // the second against 2.
            cell.expectTurn("Type", type, std::ssize(byType) + 1);
            cell("ItemId", byType[type]);
        }
    }
};
const Lookup<Pools> pools;

// Pools before EventShards come from the table and the rest from the week's hero, so the order of
// DrawPool matters. A hero of the event must have shards, as the result is used untested.
std::int64_t thingOf(World &world, DrawPool pool)
{
    if (pool < EventShards)
        return world.pick(pools->byType.at(int(pool)), &ObjectResult::rate).key;
    const std::int64_t hero = vipDrawEvent(world).hero;
    return pool == EventHero ? hero : *HeroLT::GetHeroDebris(hero);
}

ObjectCount luck(World &world, BuyHeroType kind)
{
    const auto all = DrawOdds::of(kind, todaysChange(world, Get_Hero_Change));
    const DrawOdds &odds = world.pick(all, &DrawOdds::rate);
    // The dice start at 0, hence the 1: with most at 3 there are 1 to 3 pieces.
    return {thingOf(world, odds.pool), 1 + world.dice(odds.most)};
}

// The first silver draw brings shards enough for a hero, the first gold draw a hero, and ten draws at least
// one.
std::vector<ObjectCount> prizesOf(Player &player, const HeroDraw &draw)
{
    World &world = player.world;
    auto &draws = player.state<saved::Draws>();
    std::vector<ObjectCount> prizes(draw.TType == DrawCount::Ten ? 10 : 1);
    std::ranges::generate(prizes, [&] { return luck(world, draw.LType); });
    // What luck threw is dropped for the promised shards. No more than one prize is lost by it,
    // since payFor refuses ten silver draws.
    if (draw.LType == BuyHeroType::coinType && !draws.hasdrawnsilver()) {
        draws.set_hasdrawnsilver(true);
        return {{thingOf(world, GreenShards), ShardsForHero}};
    }
    const bool firstGold = draw.LType == BuyHeroType::goldType && !draws.hasdrawngold();
    // The first gold draw is used up even if luck brought a hero by itself.
    draws.set_hasdrawngold(draws.hasdrawngold() || firstGold);
    // Only heroes have shards of their own, so having them tells a hero from a shard.
    const auto isHero = [](const ObjectCount &prize) { return HeroLT::GetHeroDebris(prize.id).has_value(); };
    // The hero takes the place of a random prize, so ten draws still give ten.
    if ((firstGold || prizes.size() > 1) && std::ranges::none_of(prizes, isHero))
        prizes[world.dice(int(prizes.size()))] = {thingOf(world, BlueHero), 1};
    return prizes;
}

// Seconds until it is free, or NoFreeDraw.
std::int64_t waitFor(const Player &player, BuyHeroType kind)
{
    const auto &draws = player.state<saved::Draws>();
    const bool silver = kind == BuyHeroType::coinType;
    // The count is good only for the day saved with it. On a later day it is ignored, though the
    // ten minutes since the last free draw still hold.
    if (kind == BuyHeroType::vipType ||
        (silver && draws.day() == player.world.today() && draws.silverfreethatday() >= FreeSilverADay))
        return NoFreeDraw;
    const double freeAt = silver ? draws.silverfreeat() : draws.goldfreeat();
    // Rounded up, so that 0.2 seconds show as 1 and not as free.
    return std::int64_t(std::ceil(std::max(0.0, freeAt - player.world.now())));
}

int takeFreeDraw(Player &player, const HeroDraw &draw)
{
    // The phone counts whole seconds, and may be one ahead.
    if (const auto wait = waitFor(player, draw.LType); wait < 0 || wait > 1 || draw.TType != DrawCount::One)
        return Err_TavernLottery_FreeTime;
    auto &draws = player.state<saved::Draws>();
    if (draw.LType == BuyHeroType::goldType) {
        draws.set_goldfreeat(player.world.now() + GoldWait);
        return Err_None;
    }
    draws.set_silverfreeat(player.world.now() + SilverWait);
    // Reads the saved day, so it must come before set_day: after five draws yesterday the count
    // starts again at 1.
    draws.set_silverfreethatday(draws.day() == player.world.today() ? draws.silverfreethatday() + 1 : 1);
    draws.set_day(player.world.today());
    return Err_None;
}

// Takes nothing until all conditions are met. A free draw passes the same limits as a paid one.
int payFor(Player &player, const HeroDraw &draw)
{
    const bool ten = draw.TType == DrawCount::Ten;
    // Both values are plain numbers from the phone, so ranges are tested before anything relies on
    // them. Silver is sold one draw at a time.
    if (draw.LType < BuyHeroType::coinType || draw.LType > BuyHeroType::vipType ||
        (ten ? draw.LType == BuyHeroType::coinType : draw.TType != DrawCount::One))
        return Err_NOT_USE;
    if (heroesOf(player).size() >= (ten ? HeroMaxForTenDraws : hero_max))
        return Err_Hero_MaxCount;
    if (draw.LType == BuyHeroType::vipType && (!enjoys(player, PropertyAdditionID::VipActiveBuff) ||
                                               player.count(VIP_LV) < vipDrawEvent(player.world).needVipLv))
        return Err_TavernLottery_CondNotMeet;
    if (draw.isFree)
        return takeFreeDraw(player, draw);
    const auto price = DrawPrice::of(draw.LType, int(player.level(Build_Cate::Build_Castle)),
                                     todaysChange(player.world, Get_Hero));
    if (player.pay({{price.key, double(price.forDraws(draw.TType))}}))
        return Err_None;
    return price.key == SILVER ? Err_money : Err_TavernLottery_CondNotMeet;
}

int drawHeroes(Player &player, tutorial::TavernLotteryRequestPB &order)
{
    const HeroDraw draw{BuyHeroType(order.ltype()), DrawCount(order.ttype()), order.isfree()};
    // The order goes back as the answer, so its list must hold nothing but the prizes added below.
    order.clear_rewardlist();
    if (const int err = payFor(player, draw))
        return err;
    // Room is looked at again for each prize, because a hero given earlier in the same ten may
    // have taken the last place.
    for (ObjectCount prize : prizesOf(player, draw)) {
        // A hero for whom there is no room comes as shards.
        if (const auto shard = HeroLT::GetHeroDebris(prize.id); shard && heroesOf(player).size() >= hero_max)
            prize = {*shard, ShardsForHero};
        player.change(prize.id, prize.count, int(TavernLotterySys));
        write(*order.add_rewardlist(), prize);
    }
    player.did({Deed::HeroDrawn, order.ltype(), order.rewardlist_size()});
    return Err_None;
}

tutorial::TavernLotteryRefreshTimePB freeTimes(const Player &player)
{
    const VipDrawEvent event = vipDrawEvent(player.world);
    tutorial::TavernLotteryRefreshTimePB reply;
    reply.set_rewardheroid(int(event.hero));
    reply.set_isopenvip(true);
    reply.set_needviplv(event.needVipLv);
    reply.set_silverremainingtime(waitFor(player, BuyHeroType::coinType));
    reply.set_goldremainingtime(waitFor(player, BuyHeroType::goldType));
    return reply;
}
}

VipDrawEvent vipDrawEvent(const World &world)
{
    constexpr int heroes[] = {Aurelian, Godfrey, Sinan, Cyrus, Galahad, Kael, Darius, Anselm, Silas};
    // Ten weeks and 100 seconds after the start of the clock, turn is 10 % 9 = 1: the second hero,
    // id 9002, with 604800 - 100 = 604700 seconds remaining. After the ninth hero the first
    // returns.
    const auto now = std::int64_t(world.now());
    const auto turn = int(now / Week % std::ssize(heroes));
    return {.id = 9001 + turn, .hero = heroes[turn], .remaining = Week - now % Week, .needVipLv = 2};
}

void heroDrawRules(Handlers &on)
{
    on.order(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY, drawHeroes);
    on.on(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME, freeTimes);
}
