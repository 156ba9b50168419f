#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/Handlers.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "proto/RoulettePB.pb.h"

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
struct Wheel {
    std::vector<ReelRow> reels = readTable<ReelRow>("L_Wheel");
};
const Lookup<Wheel> wheel;

const ReelRow &reelRow(int index)
{
    return wheel->reels.at(std::size_t(index - 1));
}

bool isDrawn(const saved::Wheels &state, int slot)
{
    return std::ranges::count(state.drawn(), slot) > 0;
}

// The chosen reel's slots that still hold their prize, from 1.
std::vector<int> slotsLeft(const saved::Wheels &state)
{
    std::vector<int> slots;
    for (int slot = 1; state.reel() && slot <= int(reelRow(state.reel()).Rewards.size()); ++slot)
        if (!isDrawn(state, slot))
            slots.push_back(slot);
    return slots;
}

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
    const std::int64_t left = index == state.reel() ? std::ssize(slotsLeft(state)) : all;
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
        prize.set_rewardflag(index == state.reel() && isDrawn(state, reel.wheelrewardlist_size()));
    }
    return reel;
}

void answerWithWheel(const Player &player, int action, int err = Err_None)
{
    const auto &state = player.state<saved::Wheels>();
    tutorial::WheelPB reply;
    reply.set_id(state.reel());
    reply.mutable_wheelcost()->set_value(ChoiceCost);
    for (int index = 1; index <= int(wheel->reels.size()); ++index)
        *reply.add_wheellist() = recordOf(state, index);
    player.answer(CMD_ROULETTE_MODULE, action, reply, err);
}

void listRequest(Player &player)
{
    answerWithWheel(player, STC_GET_WHEELS_LIST_BACK);
}

void chooseRequest(Player &player)
{
    if (!player.pay({{GOLD, ChoiceCost}}))
        return player.answer(CMD_ROULETTE_MODULE, STC_GET_SINGLE_WHEEL_BACK, tutorial::SingleWheelPB(),
                             Err_Gold);
    auto &state = player.state<saved::Wheels>();
    choose(state, 1 + player.world.dice(int(wheel->reels.size())));
    player.did({Deed::WheelSpun});
    player.send(CMD_ROULETTE_MODULE, STC_GET_SINGLE_WHEEL_BACK, recordOf(state, state.reel()));
}

int payFor(Player &player, bool takesAll)
{
    const auto &state = player.state<saved::Wheels>();
    if (slotsLeft(state).empty())
        return Err_COND_NOT_ENOUGH;
    const std::int64_t price = takesAll ? priceOfRest(state, state.reel()) : reelRow(state.reel()).cost;
    return player.pay({{GOLD, double(price)}}) ? Err_None : Err_Gold;
}

void take(Player &player, int slot)
{
    auto &state = player.state<saved::Wheels>();
    state.add_drawn(slot);
    player.give({reelRow(state.reel()).Rewards[std::size_t(slot - 1)]}, int(WheelSys));
    player.did({Deed::WheelSpun});
}

void drawRequest(Player &player)
{
    if (const int err = payFor(player, false))
        return player.answer(CMD_ROULETTE_MODULE, STC_GET_WHEEL_REWARD_BACK, tutorial::SingleWheelPB(), err);
    auto &state = player.state<saved::Wheels>();
    const std::vector<int> slots = slotsLeft(state);
    const int won = slots[std::size_t(player.world.dice(int(slots.size())))];
    take(player, won);
    tutorial::SingleWheelPB reply = recordOf(state, state.reel());
    reply.set_rewardindex(won);
    player.send(CMD_ROULETTE_MODULE, STC_GET_WHEEL_REWARD_BACK, reply);
    if (slots.size() == 1)
        choose(state, 0);
}

void takeAllRequest(Player &player)
{
    const int err = payFor(player, true);
    if (auto &state = player.state<saved::Wheels>(); err == Err_None) {
        for (const int slot : slotsLeft(state))
            take(player, slot);
        choose(state, 0);
    }
    answerWithWheel(player, STC_GET_WHEEL_ALL_REWARD_BACK, err);
}

void resetRequest(Player &player)
{
    choose(player.state<saved::Wheels>(), 0);
    answerWithWheel(player, STC_GET_WHEEL_RESET_BACK);
}
}

void wheelRules(Handlers &on)
{
    on.on(CMD_ROULETTE_MODULE, CTS_GET_WHEELS_LIST, listRequest);
    on.on(CMD_ROULETTE_MODULE, CTS_GET_SINGLE_WHEEL, chooseRequest);
    on.on(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_REWARD, drawRequest);
    on.on(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_ALL_REWARD, takeAllRequest);
    on.on(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_RESET, resetRequest);
}
