#include "game/model/chests/ChestsMgr.h"

#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/chests/ChestsLT.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "proto/ChestPB.pb.h"

ChestsMgr &chestsMgr()
{
    return sharedMgr<ChestsMgr>();
}

ChestsMgr::ChestsMgr()
{
    on(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, &ChestsMgr::ReqChestsDataRsp);
    on(CMD_CHEST_MODULE, STC_CHEST_OPREATE_BACK, &ChestsMgr::ReqOpenChestsRsp);
    onGranted(CMD_CHEST_MODULE, STC_CHEST_UNLOCK_SLOT_BACK, &ChestsMgr::ReqUnlockChestsRsp);
}

void ChestsMgr::Refresh()
{
    told = {};
    isinit = false;
    countdown.end();
}

void ChestsMgr::ReqChestsData()
{
    send(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA, tutorial::ChestDataPB());
}

void ChestsMgr::ReqChestsDataRsp(const tutorial::ChestDataPB &data)
{
    told = {.at = scheduler().unixTime(),
            .freeChests = data.firstfreecanopen() + data.secondfreecanopen(),
            .freeCountDown = data.freecountdown(),
            .integralChest = data.integralchest(),
            .coolingCountDown = data.coolingcountdown(),
            .isActive = data.isactive()};
    for (const auto &slot : data.dropchestlist())
        told.dropChestList.push_back(
            {slot.chestid(), slot.countdown(), slot.isactivate(), slot.isunlock(), slot.slotcountdown()});
    startTime();
    dispatchModuleEvent();
    if (!std::exchange(isinit, true))
        reportInit();
}

void ChestsMgr::startTime()
{
    std::vector<std::int64_t> counts{told.freeCountDown, told.coolingCountDown};
    for (const DropChest &chest : told.dropChestList)
        if (chest.isActivate)
            counts.push_back(chest.countdown);
    std::erase_if(counts, [](std::int64_t seconds) { return seconds <= 0; });
    countdown = scheduler().every(1, [this, counts]() mutable {
        if (std::erase_if(counts, [this](std::int64_t seconds) { return left(seconds) <= 0; }))
            ReqChestsData();
    });
}

std::int64_t ChestsMgr::left(std::int64_t seconds) const
{
    const std::int64_t passed = std::max<std::int64_t>(0, scheduler().unixTime() - told.at);
    return seconds > passed ? seconds - passed : 0;
}

void ChestsMgr::ReqOpenChests(ChestsType type, int slot)
{
    tutorial::ChestOperate request;
    request.set_type(int(type));
    if (type != ChestsType::Free && type != ChestsType::Integral)
        request.set_infonum(slot - 1);
    send(CMD_CHEST_MODULE, CTS_CHEST_OPREATE, request);
}

void ChestsMgr::ReqOpenChestsRsp(const tutorial::ChestOperate &reply)
{
    screens().stopWaiting();
    if (reply.err() != Err_None) {
        dispatchModuleEvent({.isRefusal = true});
        return ErrHandle::Handle(reply.err());
    }
    const auto type = ChestsType(reply.type());
    if (type == ChestsType::GetDrop || type == ChestsType::AtOnceOpen)
        gViewEvent().dispatch(event_Drop_Out_Chests_Get_Back);
    if (newGuideMgr().isGuide(op_Chests, 6) || newGuideMgr().isGuide(op_Chests, 7))
        newGuideMgr().doNextStep();
    if (type == ChestsType::Integral)
        dataAnalysisMgr().openIntegralChests();
}

void ChestsMgr::ReqUnlockChests(int slot)
{
    tutorial::ChestSlotUnlock request;
    request.set_index(slot - 1);
    request.set_number(1);
    send(CMD_CHEST_MODULE, CTS_CHEST_UNLOCK_SLOT, request);
}

void ChestsMgr::ReqUnlockChestsRsp(const tutorial::ChestSlotUnlock &reply)
{
    dataAnalysisMgr().onEvent("Unlock_Chest_Slot_" + std::to_string(std::int64_t(reply.index()) + 1));
}

std::int64_t ChestsMgr::integralLimit() const
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    return ChestsLT::GetIntegral(city ? city->GetBuildingLevel(Build_Cate::Build_HeroExpAltar) : 0);
}

bool ChestsMgr::isIntegralCanOpen() const
{
    return getCoolingCountDown() == 0 && told.integralChest >= integralLimit();
}

std::vector<DropChest> ChestsMgr::getDropChestList() const
{
    std::vector<DropChest> list;
    for (int slot = 1; slot <= int(told.dropChestList.size()); ++slot)
        list.push_back(getDropChest(slot));
    return list;
}

DropChest ChestsMgr::getDropChest(int slot) const
{
    if (slot < 1 || slot > int(told.dropChestList.size()))
        return {};
    DropChest chest = told.dropChestList[std::size_t(slot - 1)];
    if (chest.isActivate)
        chest.countdown = left(chest.countdown);
    if (chest.slotCountDown <= 0)
        return chest;
    chest.slotCountDown = left(chest.slotCountDown);
    return chest.lockState() == ChestsLockType::LOCK ? DropChest() : chest; // what waited there is lost
}

std::optional<DropChest> ChestsMgr::chestAtRisk() const
{
    std::vector<DropChest> waiting = getDropChestList();
    std::erase_if(waiting, [](const DropChest &chest) { return chest.chestID == 0 || chest.isUnlock; });
    if (waiting.empty())
        return {};
    return std::ranges::max(
        waiting, {}, [](const DropChest &chest) { return std::pair(chest.chestID, -chest.slotCountDown); });
}

int ChestsMgr::GetReadyNum() const
{
    const auto ready = std::ranges::count(getDropChestList(), DorpChestsState::can_open, &DropChest::state);
    return told.freeChests + isIntegralCanOpen() + int(ready);
}
