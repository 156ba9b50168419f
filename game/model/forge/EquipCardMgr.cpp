#include "game/model/forge/EquipCardMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "proto/MergeEquipPB.pb.h"
#include "proto/MergeGemPB.pb.h"
#include "proto/StoreHouse.pb.h"

namespace
{
void write(tutorial::ObjectIDPB &message, ObjectId id)
{
    message.set_objectid(int(id.ObjectID));
    message.set_privateid(id.PrivateID);
}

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
    for (const IdValue &material : materials) {
        auto &item = *order.add_item();
        item.set_key(int(material.id));
        item.set_value(std::int64_t(material.value));
    }
    return order;
}

// A refusal is shown.
bool accepted(int err)
{
    if (err != Err_None)
        ErrHandle::Handle(err);
    return err == Err_None;
}

void announce(OperateType type, std::int64_t timeID)
{
    timeQueueMgr().dispatchQueueEvent(type, EquipMergeProQue, timeID);
}
}

EquipCardMgr &equipCardMgr()
{
    return sharedMgr<EquipCardMgr>();
}

EquipCardMgr::EquipCardMgr() : QueueOwner{EquipMergeProQue}
{
    on(CMD_EQUIP_CARD, STC_REQUEST_EQUIP_CARD_BACK, &EquipCardMgr::ReqEquipCardRsp);
    on(CMD_EQUIP_CARD, STC_REQUEST_DOWN_EQUIP_CARD_BACK, &EquipCardMgr::ReqEquipCardRsp);
    on(CMD_EQUIP_CARD, STC_ONE_KEY_RELOAD_BACK, &EquipCardMgr::ReqOneKeyReloadRsp);
    on(CMD_EQUIP_CARD, STC_MERGE_GEM_BACK, &EquipCardMgr::MergeGemRsp);
    on(CMD_EQUIP_CARD, STC_MERGE_EQUIP_BACK, &EquipCardMgr::MergeEquipRsp);
    on(CMD_EQUIP_CARD, STC_MERGE_EQUIP_ORANGE_BACK, &EquipCardMgr::MergeEquipRsp);
    on(CMD_EQUIP_CARD, STC_BREAK_EQUIP_BACK, &EquipCardMgr::BreakEquipRsp);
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
    if (record.count() == 1 && own.contains(piece.id))
        return UpdateData(record);
    piece.update(record.equipdata());
    if (record.count() == 1)
        own[piece.id] = piece;
    else if (record.count() == -1)
        own.erase(piece.id);
    if (piece.wearer)
        heroMgr().updateHeroPower(*piece.wearer);
}

void EquipCardMgr::keepOnly(const std::set<ObjectId> &pieces)
{
    if (std::erase_if(own, [&](const auto &piece) { return !pieces.contains(piece.first); }))
        dispatchModuleEvent();
}

void EquipCardMgr::UpdateData(const tutorial::StoreItemPB &record)
{
    const auto found = own.find(ObjectId(record.objectid()));
    if (found == own.end())
        return;
    const EquipCardItem before = found->second;
    found->second.update(record.equipdata());
    const EquipCardItem piece = found->second;
    for (const auto &[socket, was] : before.slot)
        if (const std::int64_t now = piece.gemIn(socket); (was == 0) != (now == 0))
            gemListeners.tell({now ? now : was, now != 0});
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
        if (const auto found = list->find(id); found != list->end())
            return &found->second;
    return nullptr;
}

std::int64_t EquipCardMgr::GetCount(std::int64_t ObjectID) const
{
    return std::distance(own.lower_bound(ObjectID), own.lower_bound(ObjectID + 1));
}

Subscription EquipCardMgr::addGemListener(std::function<void(const GemChange &)> listener)
{
    return gemListeners.add(std::move(listener));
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

void EquipCardMgr::ReqEquipCardRsp(const tutorial::EquipCard &reply)
{
    accepted(reply.err());
}

void EquipCardMgr::DisintegrateEquip(ObjectId equipment)
{
    if (!own.contains(equipment))
        return;
    tutorial::BreakEquipData order;
    write(*order.mutable_equipid(), equipment);
    send(CMD_EQUIP_CARD, CTS_BREAK_EQUIP, order);
}

void EquipCardMgr::BreakEquipRsp(const tutorial::BreakEquipData &reply)
{
    if (accepted(reply.err()))
        gViewEvent().dispatch(event_dismiss_equip_back);
    heroMgr().setHeroEquipWithPosition();
}

void EquipCardMgr::OneKeyReload(ObjectId hero)
{
    tutorial::OneKeyReloadPB order;
    write(*order.mutable_heroid(), hero);
    send(CMD_EQUIP_CARD, CTS_ONE_KEY_RELOAD, order);
}

void EquipCardMgr::ReqOneKeyReloadRsp(const tutorial::OneKeyReloadPB &reply)
{
    accepted(reply.err());
}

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
    screens().stopWaiting();
    if (!accepted(reply.err()))
        return;
    dataAnalysisMgr().firstForgeEquip();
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

void EquipCardMgr::MergeGemRsp(const tutorial::MergeGemPB &reply)
{
    screens().stopWaiting();
    if (accepted(reply.err()))
        gViewEvent().dispatch(event_combine_gem_success);
}

void EquipCardMgr::ReqMergeEquipList()
{
    send(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_LIST, tutorial::MergeEquipListPB());
}

void EquipCardMgr::ReqMergeEquipListRsp(const tutorial::MergeEquipListPB &list)
{
    auto ended = equipMergeList;
    for (const auto &entry : list.mergelist())
        ended.erase(entry.timeid());
    for (const auto &[timeID, job] : ended) {
        gViewEvent().dispatch(event_merge_equipment_success, ForgeSuccess{job.order.ObjectID});
        RemoveTimeQueue(timeID, EquipMergeProQue);
    }
    for (const auto &entry : list.mergelist()) {
        Job &job = equipMergeList[entry.timeid()];
        const auto time = job.order.timeInfo ? job.order.timeInfo : std::make_shared<TimeInfo>();
        *time = TimeInfo(entry.timeinfo());
        job = {{.timeInfo = time, .ObjectID = entry.reelid()}, ObjectId(entry.city())};
        for (const auto &material : entry.item())
            job.order.materialList.emplace_back(material.key(), material.value());
        announce(OperateType::ADD, entry.timeid());
    }
    reportInit();
}

std::shared_ptr<const TimeInfo> EquipCardMgr::GetForgeTime(std::int64_t design) const
{
    for (const QueueOrder &order : GetQueueOrders(EquipMergeProQue))
        if (order.ObjectID == design)
            return order.timeInfo;
    return nullptr;
}

std::vector<QueueOrder> EquipCardMgr::GetQueueOrders(QueueType) const
{
    std::vector<QueueOrder> orders;
    for (const auto &[timeID, job] : equipMergeList)
        if (job.city == cityMgr().GetCurrentCityID())
            orders.push_back(job.order);
    return orders;
}

void EquipCardMgr::UpdateTimeQueue(const TimeInfo &time)
{
    const auto found = equipMergeList.find(time.timeID);
    if (found == equipMergeList.end())
        return;
    *found->second.order.timeInfo = time;
    announce(OperateType::CHANGE, time.timeID);
}

void EquipCardMgr::RemoveTimeQueue(std::int64_t timeID, QueueType)
{
    if (equipMergeList.erase(timeID))
        announce(OperateType::REMOVE, timeID);
}
