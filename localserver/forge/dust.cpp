#include "game/core/constants/ErrDefine.h"
#include "game/model/forge/DustSlot.h"
#include "game/model/forge/EquipGemLT.h"
#include "localserver/Handlers.h"
#include "localserver/forge/forge.h"
#include "localserver/forge/forge.pb.h"
#include "proto/DustPB.pb.h"

// One material is made at a time; the other orders wait in their slots.
namespace
{
using Slot = saved::DustSlots::Slot;
constexpr const char *Making = "dust"; // in a slot, counted from 0
constexpr int Err_DustSlotsFull = 3113, Err_DustOrSlaves = 3931;

// The first is open from the start.
auto &slotsOf(Player &player)
{
    auto &slots = *player.state<saved::DustSlots>().mutable_slots();
    if (slots.empty())
        slots.Add();
    return slots;
}

PairList costOf(int position)
{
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
        entry.set_status(slot.product()  ? DustSlot::Ready
                         : slot.timeid() ? DustSlot::Producing
                                         : DustSlot::Waiting);
        if (slot.timeid()) {
            *entry.mutable_timeinfo() = player.timeInfo(slot.timeid());
            entry.set_remaining(entry.timeinfo().remaining());
        }
    }
    while (list.dustslot_size() < DustSlots)
        list.add_dustslot();
    player.send(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);
}

void beginNext(Player &player)
{
    auto &slots = slotsOf(player);
    const auto next =
        std::ranges::find_if(slots, [](const Slot &slot) { return slot.position() && !slot.product(); });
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
    slot.Clear();
}

std::int64_t drawProduct(World &world, int position)
{
    const PairList &products = EquipGemLT::GetMaterialCombine(position)->Material;
    double luck = world.chance();
    for (const IdValue &product : products)
        if ((luck -= product.value) < 0)
            return product.id;
    return products.front().id;
}

void makingEnded(Player &player, const Timer &making, bool finished)
{
    Slot &slot = slotsOf(player)[int(making.subject())];
    slot.clear_timeid();
    if (finished)
        slot.set_product(drawProduct(player.world, slot.position()));
    else
        clear(player, slot);
    beginNext(player);
    sendSlots(player);
}

int order(Player &player, int position)
{
    if (!EquipGemLT::GetMaterialCombine(position))
        return Err_Type;
    auto &slots = slotsOf(player);
    const auto free = std::ranges::find(slots, 0, &Slot::position);
    if (free == slots.end())
        return Err_DustSlotsFull;
    if (!player.pay(costOf(position)))
        return Err_DustOrSlaves;
    free->set_position(position);
    beginNext(player);
    return Err_None;
}

void orderRequest(Player &player, const tutorial::MergeMaterialPB &request)
{
    player.answer(CMD_EQUIP_CARD, STC_MERGE_MATERIAL_BACK, request, order(player, request.id()));
    sendSlots(player);
}

int handleSlot(Player &player, DustOperation operation, int number)
{
    auto &slots = slotsOf(player);
    switch (operation) {
    case DustOperation::addMaterial:
        if (const auto gold = EquipGemLT::GetMaterialGold(number); !gold || number != slots.size() + 1)
            return Err_Type;
        else if (!player.pay({{GOLD, double(*gold)}}))
            return Err_Gold;
        slots.Add();
        return Err_None;
    case DustOperation::chanelMaterial:
        if (number < 1 || number > slots.size() || !slots[number - 1].position() ||
            slots[number - 1].timeid())
            return Err_Type;
        clear(player, slots[number - 1]);
        return Err_None;
    case DustOperation::collect:
        for (Slot &slot : slots)
            if (slot.product())
                clear(player, slot);
        return Err_None;
    }
    return Err_Type;
}

void slotRequest(Player &player, const tutorial::DustSlotHandlePB &request)
{
    const int err = handleSlot(player, DustOperation(request.type()), request.slot());
    player.answer(CMD_EQUIP_CARD, STC_DUST_SLOT_HANDLE_BACK, request, err);
    sendSlots(player);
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
        silver += double(row->Demand) * materials.back().value;
        dust += double(row->dust) * materials.back().value;
    }
    if (!player.has(materials))
        return Err_Not_Enough;
    if (!player.pay({{SILVER, silver}}))
        return Err_money;
    player.pay(materials);
    player.change(Dust_COUNT, std::int64_t(dust));
    return Err_None;
}

void resolveRequest(Player &player, const tutorial::BreakMaterialPB &request)
{
    player.answer(CMD_EQUIP_CARD, STC_BREAK_MATERIAL_BACK, request, resolve(player, request));
}
}

void dustRules(Handlers &on)
{
    on.timer(Making, makingEnded, [](Player &player, const Timer &) { sendSlots(player); });
    on.on(CMD_EQUIP_CARD, CTS_DUST_LIST, sendSlots);
    on.on(CMD_EQUIP_CARD, CTS_MERGE_MATERIAL, orderRequest);
    on.on(CMD_EQUIP_CARD, CTS_DUST_SLOT_HANDLE, slotRequest);
    on.on(CMD_EQUIP_CARD, CTS_BREAK_MATERIAL, resolveRequest);
}
