/*
 * Forges equipment from designs, combines gems and breaks pieces down into material. A forging is
 * either delivered at once for gold or kept as a timer, which carries the design, the piece
 * already drawn and what lay on the anvil. When that timer ends, the piece is delivered or the
 * anvil's contents are refunded, and the client gets the new list of jobs. Each order makes its
 * checks before it takes anything from the player.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/qualities.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/forge/ForgeRules.h"
#include "game/rules/goods/CostRules.h"
#include "localserver/Handlers.h"
#include "localserver/forge/equipment.h"
#include "localserver/heroes/heroes.h"
#include "proto/MergeEquipPB.pb.h"
#include "proto/MergeGemPB.pb.h"

namespace
{
constexpr const char *Forging = "forging"; // of a design; its detail is the piece that will come out

bool isMaterial(std::int64_t id)
{
    return ItemLibClassify::GetCateIDOID(id) == MATERIAL;
}

void sendJobs(Player &player)
{
    tutorial::MergeEquipListPB list;
    for (const Timer &job : player.timers(Forging)) {
        auto &entry = *list.add_mergelist();
        entry.set_timeid(job.id());
        *entry.mutable_timeinfo() = player.timeInfo(job.id());
        entry.set_reelid(int(job.subject()));
        *entry.mutable_city() = player.city().cityid();
        // For an orange design the paid list also holds the source piece, which is no material and
        // is left out here.
        for (const auto &[id, count] : job.paid())
            if (isMaterial(id))
                write(*entry.add_item(), {id, count});
    }
    player.send(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, list);
}

void deliver(Player &player, std::int64_t piece)
{
    givePiece(player, piece);
    // Quality counts from 1 here, so a white piece is reported as 1. breakDown counts from 0
    // instead, because it uses the number as an index.
    const int quality = int(ForgeRules::GetColor(piece)) - int(Colors::WHITE) + 1;
    player.did({.kind = Deed::Forged, .subject = piece, .level = quality});
}

// Who calls it off gets back what lay on the anvil, but not the silver.
void forgingEnded(Player &player, const Timer &job, bool finished)
{
    // The refund works from the job's paid list, which forge fills with the anvil's contents and
    // not with the bill.
    finished ? deliver(player, job.detail()) : player.refund(job);
    sendJobs(player);
}

// The materials and the sort of design set the odds. One entry is drawn by its weight, and its
// first part picks which version of the design comes out.
std::int64_t drawResult(World &world, const MergeEquipRow &design, const PairList &materials)
{
    const ForgeOdds odds = ForgeRules::GetRate(materials, design.isOrange());
    return EquipGemLT::GetMergeResult(design.Index,
                                      int(world.pick(odds, &ForgeOdds::value_type::second).first));
}

// What the request names, each once; nothing when something of it is no material.
PairList materialsOf(const tutorial::MergeEquipPB &request)
{
    PairList materials;
    for (const auto &item : request.item()) {
        // One bad entry voids the whole request; it is not skipped, so the player never forges
        // with less than he named.
        if (item.value() <= 0 || !EquipGemLT::GetReplaceMaterial(item.key()))
            return {};
        materials = CostRules::MergeCond(materials, {{item.key(), double(item.value())}});
    }
    return materials;
}

// Serves ordinary and orange designs alike, and checks that the design is of the sort the request
// came in for. Paying the bill is the last step that can refuse; materials and source piece are
// touched only after it.
template <bool isOrange>
int forge(Player &player, const tutorial::MergeEquipPB &request)
{
    const MergeEquipRow *design = EquipGemLT::GetDesign(request.reelid());
    if (!design || design->isOrange() != isOrange)
        return Err_Type;
    const PairList materials = materialsOf(request);
    const ObjectId source(request.equipid());
    // The source piece has to count when the anvil is compared with the design, but it is not paid
    // for like a material. It is therefore added to this copy only, and destroyPiece removes it
    // later.
    PairList onAnvil = materials;
    if (isOrange && findPiece(player, source))
        onAnvil.push_back({source.ObjectID, 1});
    if (!ForgeRules::makesDesign(design->Index, onAnvil) || !player.has(materials))
        return Err_Object_Enough;
    // Destroying the piece would strip it from a hero who is away with an army.
    if (isOrange && isOnTheMarch(player, source))
        return Err_Equip_weared;
    if (bestHeroLevel(player) < valueOf(design->Cond, HERO_LV))
        return Err_Lv_Not_Enough;
    // A single timed forging may run at a time. An instant one needs no timer and goes through
    // even while another is running.
    if (!request.isinstant() && !player.timers(Forging).empty())
        return Err_Smith_Busy;

    // The gold for an instant forging replaces the bill's cost and is not added to it. The
    // materials are due either way.
    const Bill bill = ForgeRules::forgingBill(player, design->Index);
    if (!player.pay(request.isinstant() ? PairList{{GOLD, double(bill.goldAtOnce(player))}} : bill.cost))
        return request.isinstant() ? Err_Gold : Err_money;
    // The result needn't be looked at, since player.has has already confirmed the materials.
    player.pay(materials);
    if (isOrange)
        destroyPiece(player, source);
    // The outcome is drawn when the work starts, not when it ends. It waits in the timer's detail,
    // and sendJobs doesn't show it to the client.
    const std::int64_t result = drawResult(player.world, *design, materials);
    if (request.isinstant()) {
        deliver(player, result);
        return Err_None;
    }
    player.start({.kind = Forging,
                  .queue = EquipMergeProQue,
                  .seconds = bill.seconds,
                  .subject = design->Index,
                  .detail = result,
                  .paid = onAnvil});
    sendJobs(player);
    return Err_None;
}

int combine(Player &player, const tutorial::MergeGemPB &order)
{
    const std::int64_t made = order.gemid(), count = order.count();
    const PairList cond = EquipGemLT::GetMergeGemCond(made);
    if (cond.empty() || count < 1)
        return Err_Type;
    // The price is for one gem and is multiplied by the count: at 4 stones a gem, 3 gems take 12.
    if (!player.pay({{cond.front().id, cond.front().value * double(count)}}))
        return Err_Not_Enough;
    player.change(made, count);
    player.did({Deed::Combined, made, count});
    return Err_None;
}

// A piece leaves one of its materials behind, in its own colour.
int breakDown(Player &player, const tutorial::BreakEquipData &order)
{
    const ObjectId piece(order.equipid());
    if (!findPiece(player, piece))
        return Err_Weapon_NULL;
    // White is 0 here, and the number serves twice below: to get back to the white id and to pick
    // the material's colour.
    const int quality = int(ForgeRules::GetColor(piece.ObjectID)) - int(Colors::WHITE);
    if (ForgeRules::GetColor(piece.ObjectID) >= Colors::ORANGE)
        return Err_Equip_Type;
    if (isOnTheMarch(player, piece))
        return Err_Equip_weared;
    destroyPiece(player, piece);
    // Each step of colour adds 10000 to a piece's id, and materials are looked up by the white
    // one. With quality 2, 20000 is taken off. A piece without listed materials is still gone, and
    // leaves nothing.
    const PairList materials = ForgeRules::GetMaterials(piece.ObjectID - 10000 * quality);
    if (materials.empty())
        return Err_None;
    const IdValue &left = player.world.oneOf(materials);
    player.change(EquipGemLT::GetReplaceMaterial(left.id).value()[std::size_t(quality)], 1);
    return Err_None;
}
}

void craftRules(Handlers &on)
{
    on.timer(Forging, forgingEnded, [](Player &player, const Timer &) { sendJobs(player); });
    on.on(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_LIST, sendJobs);
    // The two commands share one body, and the template argument stops a design of one sort from
    // being forged through the other's command.
    on.order(CMD_EQUIP_CARD, CTS_MERGE_EQUIP, forge<false>);
    on.order(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_ORANGE, forge<true>);
    on.order(CMD_EQUIP_CARD, CTS_MERGE_GEM, combine);
    on.order(CMD_EQUIP_CARD, CTS_BREAK_EQUIP, breakDown);
}
