/*
 * Keeps the player's pieces and the forge's jobs in step with the server. Orders to wear, inlay or
 * forge only send a message; the pieces change later through AddData, UpdateData and keepOnly.
 * Jobs are kept under the ID of their time, and ReqMergeEquipListRsp compares them with each new
 * list to find those that have ended. Their times are set through timeQueueMgr. Pieces of other
 * players lie in a map of their own, where GetEquipInfo looks after the player's.
 */
#include "game/model/forge/EquipCardMgr.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "proto/MergeEquipPB.pb.h"
#include "proto/MergeGemPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <set>

namespace
{
// A hero and a piece, or a piece and a gem.
tutorial::EquipCard fitting(ObjectId holder, ObjectId thing, int index)
{
    tutorial::EquipCard order;
    write(*order.mutable_rolecardid(), holder);
    write(*order.mutable_equipid(), thing);
    order.set_index(index);
    return order;
}

tutorial::MergeEquipPB forging(std::int64_t design, bool isInstant, const PairList &materials)
{
    tutorial::MergeEquipPB order;
    order.set_reelid(int(design));
    order.set_isinstant(isInstant);
    write(*order.mutable_item(), materials);
    return order;
}
}

EquipCardMgr::EquipCardMgr() : QueueOwner{EquipMergeProQue}
{
    onGranted(CMD_EQUIP_CARD, STC_REQUEST_EQUIP_CARD_BACK, &EquipCardMgr::ReqEquipCardRsp);
    onGranted(CMD_EQUIP_CARD, STC_REQUEST_DOWN_EQUIP_CARD_BACK, &EquipCardMgr::ReqEquipCardRsp);
    onGranted(CMD_EQUIP_CARD, STC_ONE_KEY_RELOAD_BACK, &EquipCardMgr::ReqOneKeyReloadRsp);
    onGranted(CMD_EQUIP_CARD, STC_MERGE_GEM_BACK, &EquipCardMgr::MergeGemRsp);
    onGranted(CMD_EQUIP_CARD, STC_MERGE_EQUIP_BACK, &EquipCardMgr::MergeEquipRsp);
    onGranted(CMD_EQUIP_CARD, STC_MERGE_EQUIP_ORANGE_BACK, &EquipCardMgr::MergeEquipRsp);
    onGranted(CMD_EQUIP_CARD, STC_BREAK_EQUIP_BACK, &EquipCardMgr::BreakEquipRsp);
    on(CMD_EQUIP_CARD, STC_BREAK_DATA_BACK, &EquipCardMgr::BreakDataRsp);
    on(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, &EquipCardMgr::ReqMergeEquipListRsp);
}

void EquipCardMgr::Refresh()
{
    own.clear();
    otherEquipList.clear();
    equipMergeList.clear();
}

void EquipCardMgr::AddData(const tutorial::StoreItemPB &record)
{
    EquipCardItem piece{.id = ObjectId(record.objectid())};
    // A piece that is known already is a change, not an arrival. It is tried on a copy, so that an
    // identical record causes no news, and own still holds the old state that UpdateData compares
    // with.
    if (const auto *known = record.count() == 1 ? findIn(own, piece.id) : nullptr) {
        EquipCardItem now = *known;
        now.update(record.equipdata());
        if (now != *known)
            UpdateData(record);
        return;
    }
    piece.update(record.equipdata());
    // 1 brings the piece and -1 takes it away; with any other count own stays as it is.
    if (record.count() == 1)
        own[piece.id] = piece;
    else if (record.count() == -1)
        own.erase(piece.id);
    if (piece.wearer)
        heroMgr().updateHeroPower(*piece.wearer);
}

void EquipCardMgr::keepOnly(const std::set<ObjectId> &pieces)
{
    // One event covers however many pieces went, and none is sent when all stayed.
    if (std::erase_if(own, [&](const auto &piece) { return !pieces.contains(piece.first); }))
        dispatchModuleEvent();
}

void EquipCardMgr::UpdateData(const tutorial::StoreItemPB &record)
{
    auto *found = findIn(own, ObjectId(record.objectid()));
    if (!found)
        return;
    const EquipCardItem before = *found;
    found->update(record.equipdata());
    // A copy, so that a listener may change own without pulling the piece away from the lines
    // below.
    const EquipCardItem piece = *found;
    // Only a socket that was filled or emptied counts: 0 to 7 tells of gem 7 inlaid, 7 to 0 of gem
    // 7 taken out, and 7 to 8 of nothing.
    for (const auto &[socket, was] : before.slot)
        if (const std::int64_t now = piece.gemIn(socket); (was == 0) != (now == 0))
            gemsChanged.tell({now ? now : was, now != 0});
    dispatchObjectIDEvent({piece.id.ObjectID, piece.id.PrivateID});
    dispatchModuleEvent({OperateType::CHANGE, piece.id.ObjectID, piece.id.PrivateID});
    if (piece.wearer)
        heroMgr().updateHeroPower(*piece.wearer);
}

void EquipCardMgr::AddOtherEquipData(const tutorial::EquipPB &data)
{
    EquipCardItem piece{.id = ObjectId(data.equipid())};
    piece.update(data);
    otherEquipList[piece.id] = piece;
}

const EquipCardItem *EquipCardMgr::GetEquipInfo(ObjectId id) const
{
    for (const auto *list : {&own, &otherEquipList})
        if (auto *found = findIn(*list, id))
            return found;
    return nullptr;
}

std::int64_t EquipCardMgr::GetCount(std::int64_t ObjectID) const
{
    // Counts from the first piece of this kind to the first of a later one. With pieces (500, 1),
    // (500, 2) and (503, 1), 500 gives 2 and 501 gives 0. This needs ObjectId to sort by ObjectID
    // before PrivateID, and a bare number to stand before all pieces of its kind.
    return std::distance(own.lower_bound(ObjectID), own.lower_bound(ObjectID + 1));
}

void EquipCardMgr::WearEquip(ObjectId hero, ObjectId equipment, int slot)
{
    if (own.contains(equipment))
        send(CMD_EQUIP_CARD, CTS_REQUEST_EQUIP_CARD, fitting(hero, equipment, slot));
}

void EquipCardMgr::UnloadEquip(ObjectId hero, ObjectId equipment, int slot)
{
    if (own.contains(equipment))
        send(CMD_EQUIP_CARD, CTS_REQUEST_DOWN_EQUIP_CARD, fitting(hero, equipment, slot));
}

void EquipCardMgr::InlayGem(ObjectId equipment, ObjectId gem, int socket)
{
    // Goes out under WearEquip's command, with the piece in the hero's field and the gem in the
    // piece's.
    if (own.contains(equipment))
        send(CMD_EQUIP_CARD, CTS_REQUEST_EQUIP_CARD, fitting(equipment, gem, socket));
}

void EquipCardMgr::UnloadGem(ObjectId equipment, ObjectId gem, int socket, GemDown_Cate way, int goods)
{
    if (!own.contains(equipment))
        return;
    tutorial::EquipCard order = fitting(equipment, gem, socket);
    order.set_gemdowntype(int(way));
    if (goods) {
        order.set_buy(true);
        order.set_shopid(goods);
    }
    send(CMD_EQUIP_CARD, CTS_REQUEST_DOWN_EQUIP_CARD, order);
}

void EquipCardMgr::ReqEquipCardRsp(const tutorial::EquipCard &) {}

void EquipCardMgr::DisintegrateEquip(ObjectId equipment)
{
    if (!own.contains(equipment))
        return;
    tutorial::BreakEquipData order;
    write(*order.mutable_equipid(), equipment);
    send(CMD_EQUIP_CARD, CTS_BREAK_EQUIP, order);
}

void EquipCardMgr::BreakEquipRsp(const tutorial::BreakEquipData &)
{
    gViewEvent().dispatch(event_dismiss_equip_back);
    heroMgr().setHeroEquipWithPosition();
}

void EquipCardMgr::OneKeyReload(ObjectId hero)
{
    tutorial::OneKeyReloadPB order;
    write(*order.mutable_heroid(), hero);
    send(CMD_EQUIP_CARD, CTS_ONE_KEY_RELOAD, order);
}

void EquipCardMgr::ReqOneKeyReloadRsp(const tutorial::OneKeyReloadPB &) {}

void EquipCardMgr::MergeEquip(std::int64_t design, bool isInstant, const PairList &materials)
{
    send(CMD_EQUIP_CARD, CTS_MERGE_EQUIP, forging(design, isInstant, materials));
}

void EquipCardMgr::MergeEquipOrange(std::int64_t design, bool isInstant, const PairList &materials,
                                    ObjectId source)
{
    tutorial::MergeEquipPB order = forging(design, isInstant, materials);
    order.set_isadvanced(true);
    write(*order.mutable_equipid(), source);
    send(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_ORANGE, order);
}

void EquipCardMgr::MergeEquipRsp(const tutorial::MergeEquipPB &reply)
{
    dataAnalysisMgr().firstForgeEquip();
    // An instant job is done with its answer. A timed one reports its success from
    // ReqMergeEquipListRsp, once the list no longer holds it.
    if (reply.isinstant())
        gViewEvent().dispatch(event_merge_equipment_success, ForgeSuccess{reply.reelid()});
}

void EquipCardMgr::MergeGemOrMaterial(std::int64_t made, std::int64_t count)
{
    tutorial::MergeGemPB order;
    order.set_gemid(int(made));
    order.set_count(count);
    send(CMD_EQUIP_CARD, CTS_MERGE_GEM, order);
}

void EquipCardMgr::MergeGemRsp(const tutorial::MergeGemPB &)
{
    gViewEvent().dispatch(event_combine_gem_success);
}

void EquipCardMgr::ReqMergeEquipList()
{
    fetch(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_LIST, tutorial::MergeEquipListPB());
}

void EquipCardMgr::ReqMergeEquipListRsp(const tutorial::MergeEquipListPB &list)
{
    // Starts with all known jobs and strikes those still listed. With jobs 11 and 12 known and 12
    // and 13 listed, 11 has ended and 13 is new. It has to be a copy, because RemoveTimeQueue
    // takes entries out of equipMergeList during the loop below.
    auto ended = equipMergeList;
    for (const auto &entry : list.mergelist())
        ended.erase(entry.timeid());
    for (const auto &[timeID, job] : ended) {
        gViewEvent().dispatch(event_merge_equipment_success, ForgeSuccess{job.order.ObjectID});
        RemoveTimeQueue(timeID, EquipMergeProQue);
    }
    for (const auto &entry : list.mergelist()) {
        // A new ID gets an empty job here. The job's own timeInfo is handed back to it, so that
        // the same one lives on, and the listed time goes in through setTime.
        Job &job = equipMergeList[entry.timeid()];
        const bool isOther = takeOver(job, {{.timeInfo = job.order.timeInfo,
                                             .ObjectID = entry.reelid(),
                                             .materialList = pairsOf(entry.item())},
                                            ObjectId(entry.city())});
        timeQueueMgr().setTime(job.order.timeInfo, EquipMergeProQue, TimeInfo(entry.timeinfo()), isOther);
    }
    reportInit();
}

std::shared_ptr<const TimeInfo> EquipCardMgr::GetForgeTime(std::int64_t design) const
{
    // Searches the current city's jobs only, so a design that is forged in another city gives
    // nothing. With several jobs for one design, the one with the lowest time ID is taken.
    for (const QueueOrder &order : GetQueueOrders(EquipMergeProQue))
        if (order.ObjectID == design)
            return order.timeInfo;
    return nullptr;
}

std::vector<QueueOrder> EquipCardMgr::GetQueueOrders(QueueType) const
{
    std::vector<QueueOrder> orders;
    // Jobs of other cities stay in the map and appear here once theirs is the current one.
    for (const auto &[timeID, job] : equipMergeList)
        if (job.city == cityMgr().GetCurrentCityID())
            orders.push_back(job.order);
    return orders;
}

void EquipCardMgr::UpdateTimeQueue(const TimeInfo &time)
{
    if (Job *job = findIn(equipMergeList, time.timeID))
        timeQueueMgr().setTime(job->order.timeInfo, EquipMergeProQue, time);
}

void EquipCardMgr::RemoveTimeQueue(std::int64_t timeID, QueueType)
{
    // extract takes the job out of the map but keeps it alive for setTime, so whoever asks
    // GetQueueOrders during that call no longer sees it. An unknown ID, or a second removal, does
    // nothing.
    if (auto job = equipMergeList.extract(timeID))
        timeQueueMgr().setTime(job.mapped().order.timeInfo, EquipMergeProQue);
}
