/*
 * Keeps the server's last word on the player's chests and works out from it what can be opened
 * now. An answer to ReqChestsData replaces told, restarts the timer for the next time to end, and
 * tells listeners if something is new. When that timer ends, the manager asks the server again, so
 * the cycle keeps itself going. The getters read the running times at the moment of the call, so
 * their results change between answers. Orders to open or unlock leave told untouched until the
 * server sends new data.
 */
#include "game/model/chests/ChestsMgr.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/chests/ChestsLT.h"
#include "proto/ChestPB.pb.h"
#include "proto/globalcmd.h"

ChestsMgr::ChestsMgr()
{
    on(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, &ChestsMgr::ReqChestsDataRsp);
    onGranted(CMD_CHEST_MODULE, STC_CHEST_OPREATE_BACK, &ChestsMgr::ReqOpenChestsRsp);
    onGranted(CMD_CHEST_MODULE, STC_CHEST_UNLOCK_SLOT_BACK, &ChestsMgr::ReqUnlockChestsRsp);
    // The timer is set for the next end before the server is asked, so the remaining times are
    // still watched if no answer comes.
    firstEnd.addStopEventListener([this] {
        startTime();
        dispatchModuleEvent();
        ReqChestsData();
    });
    // The altar's level sets integralLimit, so the chest of points can become ready, or cease to
    // be, without any news about chests.
    altar = cityMgr().addModuleEventListener([this](const BuildingChange &change) {
        if (change.ObjectID == Build_Cate::Build_HeroExpAltar)
            dispatchModuleEvent();
    });
}

void ChestsMgr::Refresh()
{
    told = {};
    // Lets the first answer after a refresh call reportInit again.
    isinit = false;
    firstEnd.removeTime();
}

void ChestsMgr::ReqChestsData()
{
    fetch(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA, tutorial::ChestDataPB());
}

void ChestsMgr::ReqChestsDataRsp(const tutorial::ChestDataPB &data)
{
    Told now = {.freeChests = data.firstfreecanopen() + data.secondfreecanopen(),
                .integralChest = data.integralchest(),
                .free = TimeInfo(data.freecountdown()),
                .cooling = TimeInfo(data.coolingcountdown()),
                .isActive = data.isactive()};
    for (const auto &slot : data.dropchestlist()) {
        // Splits off the times that run. An activated chest with a countdown of 600 is stored with
        // countdown 0 and an opening of 600; one that waits keeps 600 and gets an opening of 0.
        // The slot's time is split likewise: 900 is stored as 0 with a running 900, while a
        // negative value stays, for getDropChest to compare with Permanent.
        const std::int64_t opens = slot.isactivate() ? slot.countdown() : 0, locks = slot.slotcountdown();
        now.slots.push_back({{.chestID = slot.chestid(),
                              .countdown = slot.countdown() - opens,
                              .isActivate = slot.isactivate(),
                              .isUnlock = slot.isunlock(),
                              .slotCountDown = std::min<std::int64_t>(locks, 0)},
                             TimeInfo(opens),
                             TimeInfo(locks)});
    }
    const bool isNews = takeOver(told, std::move(now));
    // Reads told, so it has to come after takeOver; it runs even when nothing is new, since the
    // times are watched either way.
    startTime();
    if (isNews)
        dispatchModuleEvent();
    const auto opens = [](const Slot &slot) { return slot.chest.isActivate; };
    if (newGuideMgr().isWaitingFor(GuidePlace::BeginToOpen) && std::ranges::any_of(told.slots, opens))
        newGuideMgr().doNextStep(); // the line has swallowed the answer to the order itself
    if (!std::exchange(isinit, true))
        reportInit();
}

void ChestsMgr::startTime()
{
    std::vector<TimeInfo> times{told.free, told.cooling};
    for (const Slot &slot : told.slots)
        times.insert(times.end(), {slot.opening, slot.slot});
    // Times that have ended are handed over too; choosing the next one is left to startFirst.
    firstEnd.startFirst(std::move(times));
}

void ChestsMgr::ReqOpenChests(ChestsType type, int slot)
{
    tutorial::ChestOperate request;
    request.set_type(int(type));
    // The server counts slots from 0, so slot 1 goes out as 0. Types other than these two need a
    // real slot: the default 0 would be sent as -1.
    if (type != ChestsType::Free && type != ChestsType::Integral)
        request.set_infonum(slot - 1);
    send(CMD_CHEST_MODULE, CTS_CHEST_OPREATE, request);
}

void ChestsMgr::ReqOpenChestsRsp(const tutorial::ChestOperate &reply)
{
    const auto type = ChestsType(reply.type());
    if (type == ChestsType::GetDrop || type == ChestsType::AtOnceOpen)
        gViewEvent().dispatch(event_Drop_Out_Chests_Get_Back);
    newGuideMgr().stepDone(GuidePlace::BeginToOpen);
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
    // Back to counting from 1: index 0 is reported as slot 1.
    dataAnalysisMgr().onEvent("Unlock_Chest_Slot_" + std::to_string(std::int64_t(reply.index()) + 1));
}

std::int64_t ChestsMgr::integralLimit() const
{
    return ChestsLT::GetIntegral(cityMgr().city().GetBuildingLevel(Build_Cate::Build_HeroExpAltar));
}

bool ChestsMgr::isIntegralCanOpen() const
{
    return getCoolingCountDown() == 0 && told.integralChest >= integralLimit();
}

std::vector<DropChest> ChestsMgr::getDropChestList() const
{
    std::vector<DropChest> list;
    for (int slot = 1; slot <= int(told.slots.size()); ++slot)
        list.push_back(getDropChest(slot));
    return list;
}

DropChest ChestsMgr::getDropChest(int slot) const
{
    if (slot < 1 || slot > int(told.slots.size()))
        return {};
    const Slot &known = told.slots[std::size_t(slot - 1)];
    DropChest chest = known.chest;
    // A chest that isn't being opened keeps the full time that its opening will take.
    if (chest.isActivate)
        chest.countdown = known.opening.remaining();
    // Has to come before the next assignment, which would overwrite the Permanent mark with a
    // remaining time.
    if (chest.slotCountDown == DropChest::Permanent)
        return chest;
    chest.slotCountDown = known.slot.remaining();
    // A slot whose time has run out reads as empty at once, before the server has confirmed it.
    return chest.lockState() == ChestsLockType::LOCK ? DropChest() : chest; // what waited there is lost
}

std::optional<DropChest> ChestsMgr::chestAtRisk() const
{
    std::vector<DropChest> waiting = getDropChestList();
    std::erase_if(waiting, [](const DropChest &chest) { return chest.chestID == 0 || chest.isUnlock; });
    if (waiting.empty())
        return {};
    // The highest chestID wins, and among equals the slot with the least time left. Of (12, 300),
    // (12, 90) and (11, 10) the second is taken, as -90 is greater than -300.
    return std::ranges::max(
        waiting, {}, [](const DropChest &chest) { return std::pair(chest.chestID, -chest.slotCountDown); });
}

int ChestsMgr::GetReadyNum() const
{
    // Counts from getDropChestList, not told.slots, so that chests whose time has just ended count
    // and lost ones don't. With 2 free chests, a full chest of points and 3 ready slots the sum is
    // 6.
    const auto ready = std::ranges::count(getDropChestList(), DorpChestsState::can_open, &DropChest::state);
    return told.freeChests + isIntegralCanOpen() + int(ready);
}
