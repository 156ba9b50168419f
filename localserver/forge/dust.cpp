/*
 * Turns dust and slaves into materials, slot by slot, and breaks materials down into dust again.
 * An order pays its cost and fills the first free slot; beginNext starts a timer for a waiting
 * slot when none is running. When the timer ends, makingEnded draws the product, or gives the cost
 * back, and sets the next slot going. The slots live in the player's saved state, and a running
 * timer finds its slot by index, so slots are emptied in place and never removed.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/rules/forge/DustSlot.h"
#include "game/rules/forge/EquipGemLT.h"
#include "localserver/Handlers.h"
#include "localserver/forge/forge.pb.h"
#include "proto/DustPB.pb.h"
#include <algorithm>

// One material is made at a time; the other orders wait in their slots.
namespace
{
using Slot = saved::DustSlots::Slot;
constexpr const char *Making = "dust"; // in a slot, counted from 0

// The first is open from the start.
auto &slotsOf(Player &player)
{
    // The first slot is added on first use, so callers can count on at least one.
    auto &slots = *player.state<saved::DustSlots>().mutable_slots();
    if (slots.empty())
        slots.Add();
    return slots;
}

PairList costOf(int position)
{
    // Only for a position that the table knows, since the row is dereferenced without a check.
    const MaterialCombineRow &row = *EquipGemLT::GetMaterialCombine(position);
    return {{Dust_COUNT, double(row.dust)}, {SLAVE_COUNT, double(row.slaves)}};
}

void sendSlots(Player &player)
{
    tutorial::MergeDustListPB list;
    for (const Slot &slot : slotsOf(player)) {
        auto &entry = *list.add_dustslot();
        entry.set_isunlock(true);
        entry.set_id(slot.position());
        // The order of the tests matters: a product means ready, a timer means in the making, and
        // whatever is left counts as waiting, an empty slot included.
        entry.set_status(slot.product()  ? DustSlot::Ready
                         : slot.timeid() ? DustSlot::Producing
                                         : DustSlot::Waiting);
        if (slot.timeid()) {
            *entry.mutable_timeinfo() = player.timeInfo(slot.timeid());
            entry.set_remaining(entry.timeinfo().remaining());
        }
    }
    // The rest of the list is filled up with blank entries, which lack the unlocked mark, so the
    // client gets at least DustSlots entries.
    while (list.dustslot_size() < DustSlots)
        list.add_dustslot();
    player.send(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);
}

void beginNext(Player &player)
{
    auto &slots = slotsOf(player);
    // The first slot in the row goes first, not the oldest order. If slot 1 is emptied and filled
    // again while slot 2 is being made and slot 3 waits, slot 1 comes before slot 3.
    const auto next = std::ranges::find_if(slots, [](const Slot &slot) {
        return !slot.product() && EquipGemLT::GetMaterialCombine(slot.position());
    });
    // Doing nothing while a timer runs lets order call this after every new order. The subject is
    // the slot's index, by which makingEnded finds it again.
    if (next != slots.end() && player.timers(Making).empty())
        next->set_timeid(player.start({.kind = Making,
                                       .queue = DustQue,
                                       .seconds = EquipGemLT::GetMaterialCombine(next->position())->Time,
                                       .subject = next - slots.begin()}));
}

// What is ready goes into the bag; of any other order its cost does.
void clear(Player &player, Slot &slot)
{
    if (slot.product())
        player.change(slot.product(), 1);
    else
        player.give(costOf(slot.position()));
    // This resets the fields but keeps the slot, so it stays unlocked and the indexes of the
    // others don't shift.
    slot.Clear();
}

void makingEnded(Player &player, const Timer &making, bool finished)
{
    Slot &slot = slotsOf(player)[int(making.subject())];
    // The slot must stop naming the ended timer before anything else, or it would go on being
    // shown as in the making.
    slot.clear_timeid();
    const MaterialCombineRow *made = EquipGemLT::GetMaterialCombine(slot.position());
    if (!made) // the table has changed meanwhile
        slot.Clear();
    else if (finished)
        slot.set_product(player.world.pick(made->Material, &IdValue::value).id);
    else
        clear(player, slot);
    // A slot called off has been emptied by now, so the same order isn't picked up again.
    beginNext(player);
    sendSlots(player);
}

int order(Player &player, const tutorial::MergeMaterialPB &request)
{
    const int position = request.id();
    if (!EquipGemLT::GetMaterialCombine(position))
        return Err_Type;
    auto &slots = slotsOf(player);
    // Position 0 marks a free slot. A finished one keeps its position beside the product, so it
    // stays taken until it is collected.
    const auto free = std::ranges::find(slots, 0, &Slot::position);
    if (free == slots.end())
        return Err_Dust_Slots_Full;
    // Payment comes after the search for a slot, so a full row costs the player nothing.
    if (!player.pay(costOf(position)))
        return Err_Dust_Or_Slaves;
    free->set_position(position);
    beginNext(player);
    sendSlots(player);
    return Err_None;
}

int handleSlot(Player &player, const tutorial::DustSlotHandlePB &order)
{
    const int number = order.slot();
    auto &slots = slotsOf(player);
    switch (DustOperation(order.type())) {
    case DustOperation::addMaterial:
        // Slots are opened strictly in turn: with 2 open, only number 3 is accepted. A number
        // without a gold price can't be opened at all.
        if (const auto gold = EquipGemLT::GetMaterialGold(number); !gold || number != slots.size() + 1)
            return Err_Type;
        else if (!player.pay({{GOLD, double(*gold)}}))
            return Err_Gold;
        slots.Add();
        break;
    case DustOperation::chanelMaterial:
        // The request counts slots from 1, the list from 0. A slot with a running timer is refused
        // here; its cost comes back through makingEnded when that timer is called off.
        if (number < 1 || number > slots.size() || !slots[number - 1].position() ||
            slots[number - 1].timeid())
            return Err_Type;
        clear(player, slots[number - 1]);
        break;
    case DustOperation::collect:
        // Takes in every finished slot at once, whatever slot the request names.
        for (Slot &slot : slots)
            if (slot.product())
                clear(player, slot);
        break;
    default:
        return Err_Type;
    }
    sendSlots(player);
    return Err_None;
}

int resolve(Player &player, const tutorial::BreakMaterialPB &request)
{
    PairList materials;
    double silver = 0, dust = 0;
    for (const auto &item : request.item()) {
        const MaterialResolveRow *row = EquipGemLT::GetMaterialResolve(item.key());
        if (!row || item.value() < 1)
            return Err_Type;
        materials.push_back({item.key(), double(item.value())});
        // Both sums grow by the row's figure times the count: with a Demand of 20 and 3 dust, 5
        // pieces cost 200 / 2 = 100 silver and give 15 dust.
        silver += double(row->Demand) * materials.back().value;
        dust += double(row->dust) * materials.back().value;
    }
    // Materials are checked first and taken last, so a player short of silver keeps them.
    if (!player.has(materials))
        return Err_Not_Enough;
    if (!player.pay({{SILVER, silver}}))
        return Err_money;
    player.pay(materials);
    player.change(Dust_COUNT, std::int64_t(dust));
    return Err_None;
}
}

void dustRules(Handlers &on)
{
    on.timer(Making, makingEnded, [](Player &player, const Timer &) { sendSlots(player); });
    on.on(CMD_EQUIP_CARD, CTS_DUST_LIST, sendSlots);
    on.order(CMD_EQUIP_CARD, CTS_MERGE_MATERIAL, order);
    on.order(CMD_EQUIP_CARD, CTS_DUST_SLOT_HANDLE, handleSlot);
    on.order(CMD_EQUIP_CARD, CTS_BREAK_MATERIAL, resolve);
}
