/*
 * A wheel of fortune in two steps. spin takes the price, draws the prize and saves it; collect
 * later hands it over and frees the wheel. In between, the saved cell is what marks a waiting
 * prize, so rouletteOf can show the same result again after a new request. A spin for gold also
 * draws a card that multiplies the prize.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/rules/events/LuckyWheel.h"
#include "localserver/Handlers.h"
#include "localserver/chat/chat.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "proto/RoulettePB.pb.h"
#include <algorithm>
#include <functional>
#include <vector>

namespace
{
constexpr IdValue BaseCost{CHIP_COIN, 100}, ExCost{GOLD, 100};
constexpr int RouletteBase = 0, RouletteEx = 1; // a spin for chips, and one for gold
constexpr int Jackpot = 2;                      // the rank of prizes of which the kingdom is told

// Cells count from 1 and 0 means that no prize is waiting, so callers must check for 0 first.
const LuckyPrize &cellOf(const saved::Wheels &won)
{
    return luckyWheel().at(std::size_t(won.cell() - 1));
}

IdValue prizeOf(const saved::Wheels &won)
{
    const IdValue prize = cellOf(won).BaseReward;
    // A spin for chips saves factor 0, which counts as 1 here.
    return {prize.id, prize.value * std::max(1, won.factor())};
}

tutorial::RoulettePB rouletteOf(const Player &player)
{
    tutorial::RoulettePB reply;
    reply.set_id(1);
    write(*reply.mutable_basecost(), BaseCost);
    write(*reply.mutable_excost(), ExCost);
    for (const LuckyPrize &cell : luckyWheel()) {
        auto &shown = *reply.add_roulettelist();
        // The size already includes the entry just added, so the first cell gets index 1, matching
        // the saved cell.
        shown.set_index(reply.roulettelist_size());
        shown.set_rank(cell.Rank);
        write(*shown.mutable_reward(), cell.BaseReward);
    }
    if (const auto &won = player.state<saved::Wheels>(); won.cell()) {
        reply.set_rewardflag(true);
        reply.set_index(won.cell());
        reply.set_rewardtype(won.factor() ? RouletteEx : RouletteBase);
        write(*reply.mutable_reward(), prizeOf(won));
        reply.set_gain(won.gain());
        const IdValue single = cellOf(won).BaseReward;
        // After a spin for gold, lists the prize at each possible factor: a single value of 50
        // shows as 50, 100, 150 and so on.
        for (int factor = 1; won.factor() && factor <= int(std::size(LuckyCards)); ++factor)
            write(*reply.add_exrewardlist(), IdValue{single.id, single.value * factor});
    }
    return reply;
}

int spin(Player &player, const tutorial::RoulettePB &order)
{
    auto &won = player.state<saved::Wheels>();
    const bool forGold = order.rewardtype() == RouletteEx;
    // A prize not yet collected blocks the next spin, which would overwrite it. Unknown kinds of
    // spin are refused here too, before anything is paid.
    if (won.cell() || (!forGold && order.rewardtype() != RouletteBase))
        return Err_Local_Data;
    if (!player.pay({forGold ? ExCost : BaseCost}))
        return forGold ? Err_Gold : Err_Not_Enough;
    const LuckyPrize &cell = player.world.pick(luckyWheel(), &LuckyPrize::Rate);
    // Cell and card must stay references into their tables, since their positions are found below
    // from their addresses. The factor is the card's position from 1; its own number is the weight
    // in the draw.
    const int &card = player.world.pick(LuckyCards, std::identity());
    won.set_cell(1 + int(&cell - luckyWheel().data()));
    won.set_factor(forGold ? 1 + int(&card - LuckyCards) : 0);
    // Fixed at the spin, so the amount shown is the amount collected. Cell and factor must be set
    // before this, as prizeOf reads them.
    won.set_gain(std::int64_t(todaysGain(player.world, Get_Lucky, {prizeOf(won)}).front().value));
    player.did({Deed::WheelSpun});
    return Err_None;
}

int collect(Player &player, const tutorial::RoulettePB &)
{
    auto &won = player.state<saved::Wheels>();
    if (!won.cell())
        return Err_Aready_Done;
    const IdValue prize = prizeOf(won);
    const std::int64_t gain = won.has_gain() ? won.gain() : std::int64_t(prize.value); // of an older world
    player.change(prize.id, gain, int(RouletteSys));
    if (cellOf(won).Rank >= Jackpot)
        tellKingdom(player, Roulette_NoColor, prize.id, gain);
    // Comes last because cellOf still needs the cell above. Factor and gain stay behind until the
    // next spin overwrites them.
    won.clear_cell();
    return Err_None;
}
}

void rouletteRules(Handlers &on)
{
    on.on(CMD_ROULETTE_MODULE, CTS_REQUEST_ROULETTE_LIST, rouletteOf);
    on.order(CMD_ROULETTE_MODULE, CTS_BEGIN_RAND_ROULETTE, spin, rouletteOf);
    on.order(CMD_ROULETTE_MODULE, CTS_GET_ROULETTE_REWARD, collect, rouletteOf);
}
