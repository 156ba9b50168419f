/*
 * Keeps a player's chests: free ones that come by the clock, one earned with points from
 * victories, and those won in fights, which lie in slots until they are opened. A request changes
 * the saved state, and tell then sends the whole of it anew, even after a refusal. The state is
 * reached through chestsOf, which first drops the chests that have waited too long, and a slot is
 * judged through slotNow, so that the phone, openDrop and store see it alike. Opened chests end in
 * unpack, which gives the goods and reports the deed.
 */
#include "localserver/chests/chests.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/rules/chests/DropChest.h"
#include "localserver/Handlers.h"
#include "localserver/chests/chests.pb.h"
#include "localserver/chests/contents.h"
#include "localserver/tutorial/tutorial.h"
#include "proto/ChestPB.pb.h"
#include <algorithm>

namespace
{
using Slot = saved::Chests::Slot;
constexpr std::int64_t FreeEvery = 12 * ONE_HOUR_SEC, Cooling = 8 * ONE_HOUR_SEC, Waiting = 2 * ONE_HOUR_SEC;
constexpr int FreeQuality = 1, PointsQuality = 3, LessonsWait = 60; // seconds

std::int64_t now(const Player &player)
{
    return std::int64_t(player.world.now());
}

std::int64_t until(const Player &player, std::int64_t moment)
{
    return std::max<std::int64_t>(0, moment - now(player));
}

// With all slots, and without the chests that have waited in vain.
saved::Chests &chestsOf(Player &player)
{
    auto &chests = player.state<saved::Chests>();
    // A new player's state has no slots yet; filling them up here is what lets the rest of the
    // code use an index below DropChest::Slots without asking.
    while (chests.slots_size() < DropChest::Slots)
        chests.add_slots();
    for (Slot &slot : *chests.mutable_slots())
        if (slot.lost() && slot.lost() <= now(player)) {
            slot.clear_chest();
            slot.clear_lost();
        }
    return chests;
}

// A slot whose time is over stays the player's until he has taken its chest.
DropChest slotNow(const Player &player, const Slot &slot, int index)
{
    DropChest seen{.chestID = slot.chest(), .isActivate = slot.opens() != 0};
    const std::int64_t paid = until(player, slot.paiduntil());
    if (index < DropChest::PermanentSlots) {
        seen.isUnlock = true;
        seen.slotCountDown = DropChest::Permanent;
    } else {
        // A slot that is not permanent counts as unlocked while it is paid for, or while it holds
        // a chest with no lost moment. Such a chest became the player's during a paid time and can
        // still be opened after that has run out.
        seen.isUnlock = paid > 0 || (slot.chest() && !slot.lost());
        seen.slotCountDown = seen.isUnlock ? paid : until(player, slot.lost());
    }
    if (seen.isActivate) {
        seen.countdown = until(player, slot.opens());
    } else if (slot.chest()) {
        // This is reckoned only until the opening starts; openDrop then fixes the result in opens.
        // So the discount counts if the slot is paid for at the start: with a reduce of 20, 10000
        // seconds become 8000.
        const int percent = 100 - (paid > 0 ? GlobalLT::GetChestLifeAndReduce().reduce : 0);
        seen.countdown =
            isOnFirstSteps(player)
                ? LessonsWait // who learns it shall pay little for the hurry
                : GlobalLT::GetChestsWaitTime(DropChest::qualityOf(slot.chest())) * percent / 100;
    }
    return seen;
}

bool isOneOpening(Player &player)
{
    // A chest whose opening is done but which still lies there has opens in the past, and so does
    // not stop the next one.
    return std::ranges::any_of(chestsOf(player).slots(),
                               [&](const Slot &slot) { return slot.opens() > now(player); });
}

std::int64_t pointsLimit(const Player &player)
{
    return ChestsLT::GetIntegral(player.level(Build_Cate::Build_HeroExpAltar));
}

void tell(Player &player)
{
    const saved::Chests &chests = chestsOf(player);
    const std::int64_t untilFull = until(player, chests.freefull());
    tutorial::ChestDataPB data;
    // freefull is the moment at which both free chests are ready. If it is 20 hours away, none is,
    // and the first comes in 8 hours; if it is 5 hours away, one is, and the second comes in 5.
    data.set_firstfreecanopen(untilFull <= FreeEvery);
    data.set_secondfreecanopen(untilFull == 0);
    data.set_freecountdown(untilFull > FreeEvery ? untilFull - FreeEvery : untilFull);
    data.set_integralchest(chests.points());
    data.set_coolingcountdown(until(player, chests.cooled()));
    data.set_isactive(isOneOpening(player));
    for (int index = 0; index < DropChest::Slots; ++index) {
        const DropChest seen = slotNow(player, chests.slots(index), index);
        auto &record = *data.add_dropchestlist();
        record.set_chestid(int(seen.chestID));
        record.set_countdown(seen.countdown);
        record.set_isactivate(seen.isActivate);
        record.set_isunlock(seen.isUnlock);
        record.set_slotcountdown(seen.slotCountDown);
    }
    player.send(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK, data);
}

// The chest of this quality that a castle or a monster of this level leaves.
int chestFor(std::optional<ChestsLT::Levels> (*levelsOf)(int rank), std::int64_t level, int quality)
{
    // Searches from the highest rank down to the first whose least level is reached. Rank 1 is
    // taken without a test, so a very low level still finds a chest.
    int rank = ChestsLT::GetChestsAllRankLen();
    while (rank > 1 && level < levelsOf(rank)->min)
        --rank;
    return int(ChestsLT::GetBoxID(rank).at(std::size_t(quality - 1)));
}

int ownChest(const Player &player, int quality)
{
    return chestFor(ChestsLT::GetPVPLV, player.level(Build_Cate::Build_Castle), quality);
}

int unpack(Player &player, int chest)
{
    player.give(contentsOf(player.world, chest));
    player.did({Deed::ChestOpened, chest});
    return Err_None;
}

int openFree(Player &player)
{
    saved::Chests &chests = chestsOf(player);
    if (until(player, chests.freefull()) > FreeEvery)
        return Err_COND_NOT_ENOUGH;
    // Each opening moves the moment 12 hours on, counted from now at the earliest, so no more than
    // two chests are saved up. With both ready, the first opening puts it 12 hours away and the
    // second 24, where the test above refuses a third.
    chests.set_freefull(std::max(chests.freefull(), now(player)) + FreeEvery);
    return unpack(player, ownChest(player, FreeQuality));
}

int openIntegral(Player &player)
{
    saved::Chests &chests = chestsOf(player);
    if (chests.cooled() > now(player) || chests.points() < pointsLimit(player))
        return Err_COND_NOT_ENOUGH;
    chests.set_points(0);
    chests.set_cooled(now(player) + Cooling);
    return unpack(player, ownChest(player, PointsQuality));
}

int openDrop(Player &player, ChestsType how, int index)
{
    if (index < 0 || index >= DropChest::Slots)
        return Err_Local_Data;
    Slot &slot = *chestsOf(player).mutable_slots(index);
    // A copy of how the slot stands, which still has the chest's number after the slot is cleared
    // below. A chest that waits in a locked slot is refused until unlock has claimed it.
    const DropChest seen = slotNow(player, slot, index);
    if (!seen.chestID || !seen.isUnlock)
        return Err_COND_NOT_ENOUGH;
    if (how == ChestsType::ActiveDrop) {
        if (seen.isActivate || isOneOpening(player))
            return Err_COND_NOT_ENOUGH;
        slot.set_opens(now(player) + seen.countdown);
        return Err_None;
    }
    if (how == ChestsType::GetDrop && seen.state() != DorpChestsState::can_open)
        return Err_COND_NOT_ENOUGH;
    if (!player.pay({{GOLD, double(seen.instantPrice())}}))
        return Err_Gold;
    slot.clear_chest();
    slot.clear_opens();
    return unpack(player, int(seen.chestID));
}

int open(Player &player, const tutorial::ChestOperate &request)
{
    switch (const auto how = ChestsType(request.type())) {
    case ChestsType::Free:
        return openFree(player);
    case ChestsType::Integral:
        return openIntegral(player);
    case ChestsType::GetDrop:
    case ChestsType::ActiveDrop:
    case ChestsType::AtOnceOpen:
        return openDrop(player, how, request.infonum());
    }
    return Err_Local_Data;
}

void openRequest(Player &player, const tutorial::ChestOperate &request)
{
    player.answer(CMD_CHEST_MODULE, STC_CHEST_OPREATE_BACK, request, open(player, request));
    tell(player);
}

int unlock(Player &player, int index)
{
    if (index < DropChest::PermanentSlots || index >= DropChest::Slots)
        return Err_Local_Data;
    if (!player.pay({{GOLD, double(DropChest::slotPrice(index + 1))}}))
        return Err_Gold;
    Slot &slot = *chestsOf(player).mutable_slots(index);
    // Paying early adds to the time that is left: with 5 hours to go and a live of 24, the slot is
    // paid for 29 hours.
    slot.set_paiduntil(std::max(slot.paiduntil(), now(player)) +
                       GlobalLT::GetChestLifeAndReduce().live * ONE_HOUR_SEC);
    // A chest that waited here is now the player's, and chestsOf no longer drops it.
    slot.clear_lost();
    return Err_None;
}

void unlockRequest(Player &player, const tutorial::ChestSlotUnlock &request)
{
    player.answer(CMD_CHEST_MODULE, STC_CHEST_UNLOCK_SLOT_BACK, request, unlock(player, request.index()));
    tell(player);
}

// Into a slot of the player's; else it waits for a while in a locked one; else it is left behind.
bool store(Player &player, int chest)
{
    saved::Chests &chests = chestsOf(player);
    // Two rounds over the same slots, so that a locked one is used only when no unlocked one is
    // empty.
    for (const bool unlocked : {true, false})
        for (int index = 0; index < DropChest::Slots; ++index) {
            Slot &slot = *chests.mutable_slots(index);
            if (slot.chest() || slotNow(player, slot, index).isUnlock != unlocked)
                continue;
            slot.set_chest(chest);
            slot.set_lost(unlocked ? 0 : now(player) + Waiting);
            return true;
        }
    return false;
}

int luckyQuality(World &world)
{
    const int roll = world.dice(100);
    // Each threshold reached adds one: 59 gives quality 1, 60 gives 2, 85 gives 3 and 96 gives 4.
    return 1 + (roll >= 60) + (roll >= 85) + (roll >= 96);
}

void firstChests(Player &player, Start start)
{
    if (start != Start::Veteran)
        return;
    for (const int quality : {1, 2, 4})
        store(player, ownChest(player, quality));
    chestsOf(player).set_points(pointsLimit(player));
}

void fiveChests(Player &player)
{
    for (const int quality : {1, 1, 2, 3, 4})
        store(player, ownChest(player, quality));
    tell(player);
}
}

PairList winChest(Player &player, int level, bool overCity)
{
    constexpr int LevelsAPoint = 5;
    const int quality = isOnFirstSteps(player) ? 1 : luckyQuality(player.world);
    const int chest = chestFor(overCity ? ChestsLT::GetPVPLV : ChestsLT::GetPVELV, level, quality);
    const bool kept = store(player, chest);
    // Points come even if the chest found no room, but not during the cooling. A level of 12
    // brings 1 + 12 / 5 = 3, and the sum stops at the limit.
    if (saved::Chests &chests = chestsOf(player); chests.cooled() <= now(player))
        chests.set_points(std::min(pointsLimit(player), chests.points() + 1 + level / LevelsAPoint));
    tell(player);
    return kept ? PairList{{chest, 1}} : PairList{};
}

void chestsRules(Handlers &on)
{
    on.on(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA, tell);
    on.on(CMD_CHEST_MODULE, CTS_CHEST_OPREATE, openRequest);
    on.on(CMD_CHEST_MODULE, CTS_CHEST_UNLOCK_SLOT, unlockRequest);
    on.newRole(firstChests);
    on.trouble("chests", fiveChests);
}
