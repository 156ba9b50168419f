/*
 * A wheel of reels, played for gold. chooseReel charges for a randomly drawn reel; its prizes are
 * then bought one at a time through drawOne or all together through takeAll. The saved state is
 * the number of the chosen reel, 0 for none, and the slots already drawn from it. Payment goes
 * through payFor, which also refuses when there is nothing left to draw, and choose starts or ends
 * a reel.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/Handlers.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "proto/RoulettePB.pb.h"
#include <algorithm>
#include <vector>

namespace
{
constexpr std::int64_t ChoiceCost = 50;

struct ReelRow {
    std::int64_t point = 0, cost = 0, allCost = 0;
    PairList Rewards;

    void read(TableReader &cell)
    {
        cell("point", point).positive("cost", cost).positive("allCost", allCost)("Rewards", Rewards);
    }
};
const Lookup<std::vector<ReelRow>> wheel([] { return readTable<ReelRow>("L_Wheel"); });

// Reels count from 1, so this must not be called with 0, the mark for no chosen reel.
const ReelRow &reelRow(int index)
{
    return wheel->at(std::size_t(index - 1));
}

bool isDrawn(const saved::Wheels &state, int slot)
{
    return std::ranges::count(state.drawn(), slot) > 0;
}

// The chosen reel's slots that still hold their prize, from 1.
std::vector<int> slotsLeft(const saved::Wheels &state)
{
    std::vector<int> slots;
    // The reel is tested before its row is looked up, so without a chosen reel the list is simply
    // empty.
    for (int slot = 1; state.reel() && slot <= int(reelRow(state.reel()).Rewards.size()); ++slot)
        if (!isDrawn(state, slot))
            slots.push_back(slot);
    return slots;
}

// The drawn slots belong to the former reel and must go with it, or the new one would start with
// prizes missing. Reel 0 ends the round.
void choose(saved::Wheels &state, int reel)
{
    state.set_reel(reel);
    state.clear_drawn();
}

// For all prizes that are left; a whole reel's together are cheaper than one by one.
std::int64_t priceOfRest(const saved::Wheels &state, int index)
{
    const ReelRow &row = reelRow(index);
    const auto all = std::int64_t(row.Rewards.size());
    // Only the chosen reel can have lost prizes; any other is priced as full.
    const std::int64_t left = index == state.reel() ? std::ssize(slotsLeft(state)) : all;
    // The whole reel's price is shared out over what is left and rounded up, unless single draws
    // cost less. With 8 prizes, cost 10 and allCost 60, three left cost the smaller of 30 and 22.5
    // rounded up, so 23. The division needs a reel with at least one prize.
    return std::min(row.cost * left, (row.allCost * left + all - 1) / all);
}

tutorial::SingleWheelPB recordOf(const saved::Wheels &state, int index)
{
    const ReelRow &row = reelRow(index);
    tutorial::SingleWheelPB reel;
    reel.set_index(index);
    reel.set_point(row.point);
    reel.mutable_cost()->set_value(row.cost);
    reel.mutable_allcost()->set_value(priceOfRest(state, index));
    for (const IdValue &goods : row.Rewards) {
        auto &prize = *reel.add_wheelrewardlist();
        write(*prize.mutable_reward(), goods);
        // The size includes the prize just added, so it equals the slot's number from 1.
        prize.set_rewardflag(index == state.reel() && isDrawn(state, reel.wheelrewardlist_size()));
    }
    return reel;
}

tutorial::WheelPB wheelOf(const Player &player)
{
    const auto &state = player.state<saved::Wheels>();
    tutorial::WheelPB reply;
    reply.set_id(state.reel());
    reply.mutable_wheelcost()->set_value(ChoiceCost);
    for (int index = 1; index <= int(wheel->size()); ++index)
        *reply.add_wheellist() = recordOf(state, index);
    return reply;
}

int chooseReel(Player &player, const tutorial::WheelPB &, tutorial::SingleWheelPB &answer)
{
    if (!player.pay({{GOLD, ChoiceCost}}))
        return Err_Gold;
    auto &state = player.state<saved::Wheels>();
    // Replaces a reel that still holds prizes, and its drawn slots are forgotten.
    choose(state, 1 + player.world.dice(int(wheel->size())));
    player.did({Deed::WheelSpun});
    answer = recordOf(state, state.reel());
    return Err_None;
}

int payFor(Player &player, bool takesAll)
{
    const auto &state = player.state<saved::Wheels>();
    // Also catches the case of no chosen reel, which has to happen before reelRow is asked for a
    // price.
    if (slotsLeft(state).empty())
        return Err_COND_NOT_ENOUGH;
    const std::int64_t price = takesAll ? priceOfRest(state, state.reel()) : reelRow(state.reel()).cost;
    return player.pay({{GOLD, double(price)}}) ? Err_None : Err_Gold;
}

// Marks the slot and hands out its prize; slot 1 is the first in Rewards. The price must have been
// paid and the slot must still be free, as neither is checked here. Each prize counts as a deed of
// its own.
void take(Player &player, int slot)
{
    auto &state = player.state<saved::Wheels>();
    state.add_drawn(slot);
    player.give({reelRow(state.reel()).Rewards[std::size_t(slot - 1)]}, int(WheelSys));
    player.did({Deed::WheelSpun});
}

int drawOne(Player &player, const tutorial::WheelPB &, tutorial::SingleWheelPB &answer)
{
    if (const int err = payFor(player, false))
        return err;
    auto &state = player.state<saved::Wheels>();
    const std::vector<int> slots = slotsLeft(state);
    const int won = player.world.oneOf(slots);
    take(player, won);
    // Recorded before the reel may be laid aside below, so the answer still shows it with the last
    // prize marked as drawn.
    answer = recordOf(state, state.reel());
    answer.set_rewardindex(won);
    // The slots were listed before the draw, so one entry means that this was the last prize.
    if (slots.size() == 1)
        choose(state, 0);
    return Err_None;
}

int takeAll(Player &player, const tutorial::WheelPB &)
{
    if (const int err = payFor(player, true))
        return err;
    auto &state = player.state<saved::Wheels>();
    // The list is made once before the first prize is taken, so marking slots as drawn doesn't
    // disturb the loop.
    for (const int slot : slotsLeft(state))
        take(player, slot);
    choose(state, 0);
    return Err_None;
}

// Gives up the chosen reel and whatever it still holds, without charge or refund.
int reset(Player &player, const tutorial::WheelPB &)
{
    choose(player.state<saved::Wheels>(), 0);
    return Err_None;
}
}

void wheelRules(Handlers &on)
{
    on.on(CMD_ROULETTE_MODULE, CTS_GET_WHEELS_LIST, wheelOf);
    on.order(CMD_ROULETTE_MODULE, CTS_GET_SINGLE_WHEEL, chooseReel);
    on.order(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_REWARD, drawOne);
    on.order(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_ALL_REWARD, takeAll, wheelOf);
    on.order(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_RESET, reset, wheelOf);
}
