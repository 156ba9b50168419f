/*
 * Keeps the armies that are out, by armyID, and sends the player's orders for them. An order
 * leaves as a message; the server's answer comes later to a handler, which changes armyList,
 * starts a waiting time or tells the views by an event. Sending an order therefore changes nothing
 * here by itself. Of the two waiting times, the one for reinforcements lives in memory and the one
 * for merchants in the preferences.
 */
#include "game/model/marches/ArmyMgr.h"
#include "engine/base/find.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/questions.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/ArmyPB.pb.h"
#include "proto/BattleRecord.pb.h"
#include "proto/globalcmd.h"

namespace
{
// What the player has chosen, without what he took back.
ObjectCounts chosen(ObjectCounts list)
{
    std::erase_if(list, [](const ObjectCount &entry) { return entry.count <= 0; });
    return list;
}

// The time of the next transport outlasts the game, for each player of the phone.
std::string transportKey()
{
    return "trade_resource" + std::to_string(playerMgr().GetPlayerid());
}

std::string marchRefusal(int error)
{
    switch (error) {
    case Err_Once_Reinforce:
        return i18n("have_reinforced_tip");
    case Err_My_Embassy_CountLimit:
        return i18n("support_max");
    case Err_Help_Alliance:
        return i18n("support_no_in_alliance");
    case Err_Max_Move_Time:
        return i18n("tip_over_limit_distance");
    // Other errors have no text of their own here; ErrHandle still gets their code.
    default:
        return "";
    }
}
}

ArmyMgr::ArmyMgr()
{
    on(CMD_ARMY_MODULE, STC_REQUEST_ARMYLIST_BACK, &ArmyMgr::ReqArmyListRsp);
    on(CMD_ARMY_MODULE, STC_ADD_ARMY, &ArmyMgr::AddArmyRsp);
    on(CMD_ARMY_MODULE, STC_BACK_CITY_ARMY, &ArmyMgr::BackCityArmyRsp);
    // The handlers registered with onGranted look at no error code themselves. ReqToBattleRsp is
    // missing from this list because ReqToBattle hands it over with each request.
    onGranted(CMD_ARMY_MODULE, STC_REQUSET_ARMY_BUSINESS_BACK, &ArmyMgr::ReqBusinessRsp);
    onGranted(CMD_ARMY_MODULE, STC_SPEED_UP_BATTLEQUEUE_BACK, &ArmyMgr::ReqSpeedUpBattleQueueRsp);
    onGranted(CMD_ARMY_MODULE, STC_BACK_BATTLEQUEUE_BACK, &ArmyMgr::ReqCallBackArmyRsp);
    onRefusal<tutorial::DeclareBattlePB>(CMD_ARMY_MODULE, STC_ALLIANCE_DECLARD_BATTLE_BACK);
    onRefusal<tutorial::AllBattleRecordListPB>(CMD_ARMY_MODULE, STC_SEND_RECORD);
}

void ArmyMgr::Refresh()
{
    // Clears only what is in memory: the merchants' rest is stored under the player's id and
    // stays.
    armyList.clear();
    helpTime = 0;
}

// --- Who is out

void ArmyMgr::ReqArmyList()
{
    fetch(CMD_ARMY_MODULE, CTS_REQUEST_ARMYLIST);
}

void ArmyMgr::ReqArmyListRsp(const tutorial::ArmyInfoListPB &reply)
{
    // The reply is the whole list, so armies it doesn't name are dropped. With 1, 2 and 3 known
    // and 2 and 4 in the reply, 1 and 3 go, 2 is replaced and 4 is added; an empty reply clears
    // everything.
    std::erase_if(armyList, [&](const auto &known) {
        return !std::ranges::count(reply.armylist(), known.first, &tutorial::ArmyInfoPB::armyid);
    });
    for (const auto &army : reply.armylist())
        armyList.insert_or_assign(army.armyid(), ArmyData(army));
    reportInit();
}

void ArmyMgr::AddArmyRsp(const tutorial::ArmyInfoPB &army)
{
    // Stored before the event goes out, so that a listener who asks for the army's data finds it.
    armyList.insert_or_assign(army.armyid(), ArmyData(army));
    gViewEvent().dispatch(event_march_army);
}

void ArmyMgr::BackCityArmyRsp(const tutorial::ArmyInfoPB &army)
{
    // An army that isn't in the list is no error; nothing is erased then.
    armyList.erase(army.armyid());
}

const ArmyData *ArmyMgr::GetArmyData(std::int64_t armyID) const
{
    return findIn(armyList, armyID);
}

std::int64_t ArmyMgr::GetArmyTroopCount(std::int64_t armyID) const
{
    const ArmyData *army = GetArmyData(armyID);
    return army ? army->GetArmyTroopCount() : 0;
}

std::int64_t ArmyMgr::GetArmyTroopCountNoinjure(std::int64_t armyID) const
{
    const ArmyData *army = GetArmyData(armyID);
    return army ? army->GetArmyTroopCountNoinjure() : 0;
}

// --- Setting out

void ArmyMgr::ReqToBattle(const MarchOrder &order, std::function<void()> left)
{
    // Only reinforcements are held back. The order ends here without a message to the server, and
    // `left` is not called.
    if (order.cate == BattleQueue_Help && scheduler().now() < helpTime)
        return say(i18n("tip_interval_time_tip"));
    tutorial::ArmyPB request;
    write(*request.mutable_troop(), chosen(order.troop));
    write(*request.mutable_targetpos(), order.targetPos);
    request.set_cate(int(order.cate));
    // An id of 0 stands for none, so this field and the three below stay unset instead of carrying
    // a 0.
    if (order.heroID.ObjectID)
        write(*request.mutable_heroid(), order.heroID);
    if (order.playerID)
        request.set_playerid(order.playerID);
    if (order.cityID.ObjectID)
        write(*request.mutable_cityid(), order.cityID);
    if (order.declareID)
        request.set_declareid(order.declareID);
    // Both outcomes go through ReqToBattleRsp, but `left` runs only when the march is granted. The
    // lambda owns `left`, because the answer comes after this method has returned.
    ask<tutorial::ArmyPB>(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION, request,
                          {.granted =
                               [this, left = std::move(left)](const auto &reply) {
                                   // Comes first, so event_send_army_back is dispatched before
                                   // `left` runs. The check below is needed because calling an
                                   // empty std::function throws.
                                   ReqToBattleRsp(reply);
                                   if (left)
                                       left();
                               },
                           .refused = [this](const auto &reply) { ReqToBattleRsp(reply); },
                           .reply = STC_REQUEST_ARMY_EXPEDITION_BACK});
}

void ArmyMgr::ReqToBattleRsp(const tutorial::ArmyPB &reply)
{
    // Refused answers arrive here too; they must neither start the waiting time nor tell the views
    // that an army has left.
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err(), marchRefusal(reply.err()));
    // Other kinds of march end here, without the event and with helpTime as it was.
    if (reply.cate() != int(BattleQueue_Help) && reply.cate() != int(BattleQueue_Battle))
        return;
    helpTime = scheduler().now() + HelpIntervalTime;
    gViewEvent().dispatch(event_send_army_back);
}

void ArmyMgr::ReqAllianceDecBattle(ObjectId hero, const ObjectCounts &troops, MapPoint target,
                                   std::int64_t wait)
{
    tutorial::DeclareBattlePB request;
    write(*request.mutable_heroid(), hero);
    write(*request.mutable_troop(), chosen(troops));
    // A rally sets out from the player's city. Before the first data of a login homePoint() is
    // only the kingdom's corner, so this must not be called earlier.
    write(*request.mutable_atkpos(), homePoint());
    write(*request.mutable_defpos(), target);
    request.set_time(wait);
    send(CMD_ARMY_MODULE, CTS_ALLIANCE_DECLARE_BATTLE, request);
}

bool ArmyMgr::sayIfMerchantsRest() const
{
    // If nothing is read into it, the 0 makes the wait negative, and the merchants are free to go.
    std::int64_t next = 0;
    readCell(preferences().text(transportKey()), next);
    // Suppose BusinessIntervalTime were 300 and the stored time 1200: at 1000 the wait is 200 and
    // they rest; at 500 it would be 700, more than one journey can cause, and is ignored.
    const std::int64_t wait = next - scheduler().unixTime();
    // A longer one comes from a clock that was ahead then.
    const bool rest = wait > 0 && wait <= BusinessIntervalTime;
    if (rest)
        say(i18n("tip_Business_time_tip", {{"time", getTimeStringBySeconds(wait)}}));
    return rest;
}

void ArmyMgr::ReqBusiness(MapPoint target, std::int64_t playerID, const ObjectCounts &resources)
{
    // The player has been told the reason by then, so nothing more is said here.
    if (sayIfMerchantsRest())
        return;
    tutorial::ArmyPB request;
    write(*request.mutable_targetpos(), target);
    request.set_cate(int(BattleQueue_Business));
    request.set_playerid(playerID);
    write(*request.mutable_resource(), chosen(resources));
    send(CMD_ARMY_MODULE, CTS_REQUSET_ARMY_BUSINESS, request);
}

void ArmyMgr::ReqBusinessRsp(const tutorial::ArmyPB &)
{
    // The rest begins with the server's consent, so a refused transport costs no time. It is kept
    // in unix time because it must still make sense after the game has been restarted.
    preferences().set(transportKey(), std::to_string(scheduler().unixTime() + BusinessIntervalTime));
}

// --- Under way

void ArmyMgr::ReqSpeedUpBattleQueue(std::int64_t armyID, std::int64_t timeID, std::int64_t item, int goods)
{
    // What the caller passes as timeID travels as the queue's id. The buy flag follows from goods:
    // 0 means that nothing is bought and the item is used.
    tutorial::SpeedUpBattleQueuePB order;
    order.set_queueid(timeID);
    order.set_armyid(armyID);
    order.set_itemid(int(item));
    order.set_buy(goods != 0);
    order.set_shopid(goods);
    send(CMD_ARMY_MODULE, CTS_SPEED_UP_BATTLEQUEUE, order);
}

void ArmyMgr::ReqSpeedUpBattleQueueRsp(const tutorial::SpeedUpBattleQueuePB &reply)
{
    // Only the listeners get the march with its new time; armyList holds no times and stays as it
    // is.
    gViewEvent().dispatch(event_march_speedup, MarchSpeedUp{reply.queueid(), MarchRecord(reply.armydata())});
}

void ArmyMgr::ReqCallBackArmy(std::int64_t armyID)
{
    tutorial::BackCityArmyPB request;
    request.set_armyid(armyID);
    send(CMD_ARMY_MODULE, CTS_BACK_BATTLEQUEUE, request);
}

void ArmyMgr::ReqCallBackArmyRsp(const tutorial::BackCityArmyPB &reply)
{
    // Without a queue id there is no march to stop, so no event is sent. The army stays in
    // armyList until the server reports it back in the city or leaves it out of a new list.
    if (reply.queueid() > 0)
        gViewEvent().dispatch(event_callback_army, MarchStop{reply.armyid(), reply.queueid()});
}
