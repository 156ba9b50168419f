/*
 * Keeps the player's troops by kind, with lock, level and counts by state, and the running
 * trainings and healings by time id. Requests go to the server without changing either map;
 * replies, notices and store records do that. Store records come in through AddData, updateTroopLv
 * and UpdateData, and orders through keepOrder, which RemoveTimeQueue undoes when they end.
 * Refresh has to fill the kinds from the tables first, because unlock accepts no others.
 */
#include "game/model/troops/BarracksMgr.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/LvUpMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/troops/BarracksRules.h"
#include "game/rules/troops/TroopLT.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <tuple>

namespace
{
// An order of the current city about these troops.
template <class Message>
Message orderAbout(const TroopCounts &troops)
{
    // The city is the one current at the moment of the call. Kinds with a count of 0 or less are
    // left out, so an order can end up naming no troops.
    Message order;
    write(*order.mutable_city(), cityMgr().GetCurrentCityID());
    for (const auto &[id, count] : troops)
        if (count > 0)
            write(*order.add_troop(), {id, count});
    return order;
}

void sendKind(int action, std::int64_t id)
{
    tutorial::TroopPB order;
    write(*order.mutable_troopid(), id);
    send(CMD_TROOP_MODULE, action, order);
}
}

BarracksMgr::BarracksMgr()
    : QueueOwner{ArmyProQue, HoresProQue, ShootingRangeProQue, SiegeProQue, TrapProQue, CureProQue},
      firstData({STC_TROOP_PRODUCT_DATA_BACK, STC_REQUEST_CURE_TROOP_LIST_BACK}, [this] { reportInit(); })
{
    // Trainings and healings arrive as two separate answers, and firstData is told of each once
    // its entries are stored.
    on(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, &BarracksMgr::ReqTroopProductInfoRsp);
    onGranted(CMD_TROOP_MODULE, STC_REQUEST_TROOP_PRODUCT_BACK, &BarracksMgr::ProductTroopRsp);
    on(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_FINISH, &BarracksMgr::ProductTroopFinishRsp);
    on(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, &BarracksMgr::ReqTroopCureListRsp);
    onGranted(CMD_TROOP_MODULE, STC_CURE_TROOP_BACK, &BarracksMgr::CureTroopRsp);
    on(CMD_TROOP_MODULE, STC_CURE_TROOP_FINISH, &BarracksMgr::CureTroopFinishRsp);
    on(CMD_TROOP_MODULE, STC_DISMISS_TROOP_BACK, &BarracksMgr::DismissTroopRsp);
    onGranted(CMD_TROOP_MODULE, STC_DISMISS_INJURED_TROOP_BACK, &BarracksMgr::DismissCureTroopRsp);
    onGranted(CMD_TROOP_MODULE, STC_UPGRADE_TROOP_BACK, &BarracksMgr::StrengthenTroopRsp);
    onGranted(CMD_TROOP_MODULE, STC_UNLOCK_TROOP_BACK, &BarracksMgr::UnLockTroopRsp);
    // Fills the kinds right away, so lookups work before any server data has come.
    Refresh();
}

void BarracksMgr::Refresh()
{
    orders.clear();
    trooplist.clear();
    // One entry for every kind the tables know. Later code changes these entries but adds none,
    // which UpdateData relies on when it compares old and new.
    for (const std::int64_t id : TroopLT::TroopIDList())
        trooplist[id].ObjectID = id;
    firstData.refreshEventsTrigger();
}

void BarracksMgr::Init()
{
    fetch<tutorial::TroopProductDataPB>(
        CMD_TROOP_MODULE, CTS_TROOP_PRODUCT_DATA, tutorial::TroopProductDataPB(),
        {.granted =
             [this](const auto &all) {
                 // Only this answer lists all running trainings, so only here may absent ones be
                 // dropped, and it happens before the listed ones are stored. The same message as
                 // a notice names just the new ones; dropping there would end trainings that still
                 // run. The healing queue isn't named because ReqTroopCureListRsp clears it from
                 // its own list.
                 dropEnded({ArmyProQue, HoresProQue, ShootingRangeProQue, SiegeProQue, TrapProQue},
                           all.troopproductlist());
                 ReqTroopProductInfoRsp(all);
             },
         .reply = STC_TROOP_PRODUCT_DATA_BACK});
    ReqTroopCureList();
}

// Removes the orders of the given queues whose time id isn't among the running entries.
// GetQueueOrders hands out copies, so RemoveTimeQueue can erase from the map during the loop. An
// empty list ends every order in these queues.
template <class Entries>
void BarracksMgr::dropEnded(std::initializer_list<QueueType> queues, const Entries &running)
{
    const auto timeOf = [](const auto &entry) { return entry.timeinfo().timeid(); };
    for (const QueueType queue : queues)
        for (const QueueOrder &order : GetQueueOrders(queue))
            if (!std::ranges::count(running, order.timeInfo->timeID, timeOf))
                RemoveTimeQueue(order.timeInfo->timeID, queue);
}

void BarracksMgr::ReqTroopCureList()
{
    fetch(CMD_TROOP_MODULE, CTS_REQUEST_CURE_TROOP_LIST, tutorial::CureTroopListPB());
}

// The kinds and how many there are of each.

TroopItem *BarracksMgr::unlock(std::int64_t id, int level)
{
    // Marks a kind as unlocked at the given level. An id that the tables lack is logged and gives
    // null, so callers have to test the result before they use it.
    TroopItem *item = findIn(trooplist, id);
    if (!item) {
        logLine("the tables know no troop " + std::to_string(id));
        return nullptr;
    }
    item->UnLock = true;
    item->troopLevel = level;
    return item;
}

void BarracksMgr::AddData(const tutorial::StoreItemPB &record)
{
    const std::int64_t id = record.objectid().objectid();
    const int level = record.troopdata().lv();
    // Compared before unlock overwrites the old values; afterwards every record would look known
    // and no change would be told.
    const bool isKnown = CheckTroopLock(id) && getTroopLv(id) == level;
    if (unlock(id, level) && !isKnown)
        dispatchModuleEvent({OperateType::CHANGE, id});
}

void BarracksMgr::updateTroopLv(const tutorial::StoreItemPB &record)
{
    // Unlike AddData this raises no event, even when the level changes.
    unlock(record.objectid().objectid(), record.troopdata().lv());
}

void BarracksMgr::UpdateData(const std::vector<TroopGroup> &groups)
{
    // The copy is what the changes are measured against once all counts have been rewritten.
    const auto before = trooplist;
    // States missing from the new groups must vanish, so the counts are emptied first. Lock and
    // level stay: a kind of which no troops are left remains unlocked.
    for (auto &[id, item] : trooplist)
        item.stateCount.clear();
    for (const TroopGroup &group : groups)
        for (const Troop &troop : group.troopData)
            if (TroopItem *item = unlock(troop.troopID, std::max(troop.lv, 1)))
                item->stateCount[group.state] = troop.count;
    if (trooplist == before)
        return;
    // Only a new lock state or level is told kind by kind; a changed count alone leads just to the
    // two general events below. at() finds every id because the loop above adds no kinds.
    for (const auto &[id, item] : trooplist)
        if (const TroopItem &was = before.at(id);
            std::tie(was.UnLock, was.troopLevel) != std::tie(item.UnLock, item.troopLevel))
            dispatchModuleEvent({OperateType::CHANGE, id});
    gViewEvent().dispatch(event_ArmyCount_Change);
    gViewEvent().dispatch(event_hospital_cure_army);
}

const TroopItem *BarracksMgr::GetTroopItem(std::int64_t id) const
{
    // Null for a kind the tables lack. The pointer leads into the map, so Refresh makes it
    // invalid; the same goes for those from getTroops.
    return findIn(trooplist, id);
}

std::vector<const TroopItem *> BarracksMgr::getTroops(int category) const
{
    std::vector<const TroopItem *> items;
    // Kinds come in ascending order of id, locked ones and those without troops included.
    for (const auto &[id, item] : trooplist)
        if (ItemLibClassify::GetCateIDOID(id) == category)
            items.push_back(&item);
    return items;
}

bool BarracksMgr::CheckTroopLock(std::int64_t id) const
{
    return valueIn(trooplist, id).UnLock;
}

int BarracksMgr::getTroopLv(std::int64_t id) const
{
    return valueIn(trooplist, id).troopLevel;
}

std::int64_t BarracksMgr::GetIdleTroopCount(std::int64_t id) const
{
    return valueIn(trooplist, id).idle();
}

std::int64_t BarracksMgr::GetIdleTroopTotalCount(int category) const
{
    std::int64_t sum = 0;
    for (const TroopItem *item : getTroops(category))
        sum += item->idle();
    return sum;
}

ObjectCounts BarracksMgr::GetTroopCountInfo(int category, const std::vector<std::int64_t> &only) const
{
    ObjectCounts counts;
    // An empty filter lets every kind of the category through. Kinds with no idle troops are left
    // out.
    for (const TroopItem *item : getTroops(category))
        if (item->idle() > 0 && (only.empty() || std::ranges::count(only, item->ObjectID)))
            counts.push_back({item->ObjectID, item->idle()});
    // The map runs upwards by id, so this puts the highest ids first.
    std::ranges::reverse(counts);
    return counts;
}

std::vector<TroopGroup> BarracksMgr::allTroops() const
{
    std::vector<TroopGroup> groups;
    // Troops from the store become one group per kind and state, at the kind's present level. The
    // armies of the city are added as they are, with the levels they carry themselves.
    for (const auto &[id, item] : trooplist)
        for (const auto &[state, count] : item.stateCount)
            groups.push_back({state, {{id, item.troopLevel, count}}});
    for (const CityArmy &army : cityMgr().city().armyList)
        groups.insert(groups.end(), army.troopData.begin(), army.troopData.end());
    return groups;
}

std::int64_t BarracksMgr::GetTroopDataPower(int category) const
{
    std::int64_t power = 0;
    for (const TroopGroup &group : allTroops())
        for (const Troop &troop : group.troopData)
            if (group.isReady() && ItemLibClassify::GetCateIDOID(troop.troopID) == category)
                power += troop.count * TroopLT::GetPower(troop.troopID, troop.lv);
    return power;
}

double BarracksMgr::GetTroopUpKeep() const
{
    // The upkeep of reinforcements comes from the embassy, since allTroops doesn't contain them.
    return BarracksRules::upkeep(ownRealm(), allTroops(), embassyMgr().GetReinforceTroopUpKeep());
}

double BarracksMgr::GetUpKeepOf(std::int64_t id, std::int64_t count) const
{
    // Treats the troops as an idle group at the kind's present level, so the same rules and
    // bonuses apply as for the whole army.
    return BarracksRules::upkeep(ownRealm(), {{TroopState::Troop_Idle, {{id, getTroopLv(id), count}}}});
}

// Training.

bool BarracksMgr::ProductTroop(std::int64_t id, std::int64_t count, ProductionMode mode)
{
    // False means that nothing was sent. True says only that the order is on its way; the server
    // can still refuse it.
    if (!CheckTroopLock(id)) {
        logLine("the troop " + std::to_string(id) + " is locked");
        return false;
    }
    auto order = orderAbout<tutorial::TroopProductPB>({{id, count}});
    order.set_productionmode(int(mode));
    send(CMD_TROOP_MODULE, CTS_REQUEST_TROOP_PRODUCT, order);
    return true;
}

void BarracksMgr::ProductTroopRsp(const tutorial::TroopProductPB &)
{
    // The guide moves on only if it waits for this very step, so ordinary trainings don't disturb
    // it.
    if (newGuideMgr().isWaitingFor(GuidePlace::TrainAtOnce))
        newGuideMgr().doNextStep();
}

// Stores a training or healing under its time id, whether it is new or already known, and passes
// its time to the queues. Its id is that of the last troop named, its count the sum of all: 30 of
// one kind and 20 of another make an order of 50 under the second kind's id.
template <class Entry>
void BarracksMgr::keepOrder(const Entry &entry)
{
    // Has to come before the map is indexed, since that would insert an order without a time, and
    // the queue lookups read the time of every order.
    if (entry.troop().empty())
        return logLine("an order of the barracks names no troops");
    const TimeInfo time(entry.timeinfo());
    QueueOrder &order = orders[time.timeID];
    // The existing time object goes into the new value, so replacing the order's content doesn't
    // lose it.
    QueueOrder now{.timeInfo = order.timeInfo, .ObjectID = entry.troop().rbegin()->key()};
    for (const auto &troop : entry.troop())
        now.count += troop.value();
    const bool isOther = takeOver(order, now);
    timeQueueMgr().setTime(order.timeInfo, time.queueCate, time, isOther);
}

// As a notice it lists what is new; other trainings go on.
void BarracksMgr::ReqTroopProductInfoRsp(const tutorial::TroopProductDataPB &reply)
{
    for (const auto &entry : reply.troopproductlist())
        keepOrder(entry);
    // Comes after the entries are stored, so whoever waits for the first data finds the orders in
    // place.
    firstData.notifyEvent(STC_TROOP_PRODUCT_DATA_BACK);
}

void BarracksMgr::ProductTroopFinishRsp(const tutorial::TroopProductPB &notice)
{
    // The notice is matched by time id, and the stored order tells which queue it ran in. If the
    // order is already gone, only this removal is skipped; the event and the messages still
    // follow.
    if (const QueueOrder *order = findIn(orders, notice.timeid()))
        RemoveTimeQueue(notice.timeid(), order->timeInfo->queueCate);
    gViewEvent().dispatch(event_Operate_Army_Back);
    for (const auto &troop : notice.troop())
        if (ItemLibClassify::GetCateIDOID(troop.key()) == ARMY)
            screens().showPictureToast(
                i18n("produce_finish_title"),
                i18n("produce_finish_des",
                     {{"name", DescriptionLT::GetName(troop.key())}, {"num", troop.value()}}),
                std::to_string(troop.key()) + "_head.png");
}

// Healing.

void BarracksMgr::CureTroop(const TroopCounts &wounded, ProductionMode mode)
{
    // All wounded kinds go into one order, which then runs under a single time id.
    auto order = orderAbout<tutorial::CureTroopPB>(wounded);
    order.set_productionmode(int(mode));
    send(CMD_TROOP_MODULE, CTS_CURE_TROOP, order);
}

void BarracksMgr::CureTroopRsp(const tutorial::CureTroopPB &)
{
    gViewEvent().dispatch(event_troop_cure_back);
}

// Healings that it doesn't list are over.
void BarracksMgr::ReqTroopCureListRsp(const tutorial::CureTroopListPB &reply)
{
    // This answer is always the full list, so healings can be dropped here before the rest is
    // stored. An empty list ends them all.
    dropEnded({CureProQue}, reply.curetrooplist());
    for (const auto &entry : reply.curetrooplist())
        keepOrder(entry);
    firstData.notifyEvent(STC_REQUEST_CURE_TROOP_LIST_BACK);
}

void BarracksMgr::CureTroopFinishRsp(const tutorial::CureTroopPB &notice)
{
    // Healings have a queue of their own, so unlike a finished training this needs no lookup of
    // the order.
    RemoveTimeQueue(notice.timeinfo().timeid(), CureProQue);
}

// Dismissal.

void BarracksMgr::DismissTroop(std::int64_t id, std::int64_t count)
{
    // For a locked kind nothing is sent, and the caller isn't told.
    if (CheckTroopLock(id))
        send(CMD_TROOP_MODULE, CTS_DISMISS_TROOP, orderAbout<tutorial::TroopProductPB>({{id, count}}));
}

void BarracksMgr::DismissTroopRsp(const tutorial::TroopProductPB &reply)
{
    // Only a refusal raises this event, so that the barracks view can show the unchanged troops
    // again.
    if (!ErrHandle::isGranted(reply.err()))
        gViewEvent().dispatch(event_refresh_barracks);
}

void BarracksMgr::DismissCureTroop(std::int64_t id, std::int64_t count)
{
    if (CheckTroopLock(id))
        send(CMD_TROOP_MODULE, CTS_DISMISS_INJURED_TROOP,
             orderAbout<tutorial::TroopProductPB>({{id, count}}));
}

void BarracksMgr::DismissCureTroopRsp(const tutorial::TroopProductPB &)
{
    gViewEvent().dispatch(event_dismiss_cure_back);
}

// Unlocking and strengthening. The store has told of the new level before the reply comes.

bool BarracksMgr::StrengthenTroop(std::int64_t id)
{
    // A locked kind can't be strengthened; ReqUnLockTroop is the way to its first level.
    if (!CheckTroopLock(id))
        return false;
    sendKind(CTS_UPGRADE_TROOP, id);
    return true;
}

void BarracksMgr::StrengthenTroopRsp(const tutorial::TroopPB &reply)
{
    const std::int64_t id = reply.troopid().objectid();
    // This is already the new level, so the one before it is counted back: at level 5 the view
    // shows 4 and 5, with the power of each. If the store's record came after the reply, both
    // would be one too low.
    const int level = getTroopLv(id);
    lvUpMgr().addLvUpLayer(LvUp{.type = LvUpType::Troop,
                                .id = id,
                                .lv = {level - 1, level},
                                .power = {TroopLT::GetPower(id, level - 1), TroopLT::GetPower(id, level)}});
    gViewEvent().dispatch(event_arm_strengthen_back);
}

void BarracksMgr::ReqUnLockTroop(std::int64_t id)
{
    sendKind(CTS_UNLOCK_TROOP, id);
}

void BarracksMgr::UnLockTroopRsp(const tutorial::TroopPB &reply)
{
    // Announces the unlocking but doesn't mark the kind itself; that is done by unlock when the
    // store's record comes in.
    screens().showTip(i18n("dust_unlock_success"));
    gViewEvent().dispatch(event_new_troop_unlock_back,
                          TroopChange{OperateType::ADD, reply.troopid().objectid()});
}

// The running times.

std::vector<QueueOrder> BarracksMgr::trainings() const
{
    std::vector<QueueOrder> found;
    // Everything except healing counts as training, so traps are in the list too.
    for (const auto &[timeID, order] : orders)
        if (order.timeInfo->queueCate != CureProQue)
            found.push_back(order);
    return found;
}

std::vector<QueueOrder> BarracksMgr::GetQueueOrders(QueueType type) const
{
    // Returns copies, so the caller may add or remove orders while going through them.
    std::vector<QueueOrder> found;
    for (const auto &[timeID, order] : orders)
        if (order.timeInfo->queueCate == type)
            found.push_back(order);
    return found;
}

void BarracksMgr::UpdateTimeQueue(const TimeInfo &time)
{
    // Times of unknown orders are ignored: a time alone doesn't say which troops it is for, and
    // only keepOrder creates entries.
    if (QueueOrder *order = findIn(orders, time.timeID))
        timeQueueMgr().setTime(order->timeInfo, time.queueCate, time);
}

void BarracksMgr::RemoveTimeQueue(std::int64_t timeID, QueueType type)
{
    // The order leaves the map before the queues hear of it, so anyone who reacts no longer finds
    // it, while the extracted node keeps its time alive until the call is done. A second removal
    // of the same id does nothing.
    if (auto order = orders.extract(timeID))
        timeQueueMgr().setTime(order.mapped().timeInfo, type);
}

double BarracksMgr::GetReduceUpKeepPercentage() const
{
    return ownRealm().bonus(PropertyAdditionID::ReduceUpKeep);
}
