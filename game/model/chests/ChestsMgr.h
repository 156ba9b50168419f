#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/rules/chests/DropChest.h"
#include "proto/ChestPB.fwd.h"
#include <optional>
#include <vector>

// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_Drop_Out_Chests_Get_Back;

// The chests that the player has won or may open for nothing. Slots count from 1.
class ChestsMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    ChestsMgr();
    void Refresh() override;

    void ReqChestsData();
    // The caller shows the veil. The server tells by itself what has changed.
    void ReqOpenChests(ChestsType, int slot = 0);
    void ReqUnlockChests(int slot);

    bool isFreeCanOpen() const { return told.freeChests > 0; }
    std::int64_t getFreeCountDown() const { return told.free.remaining(); }

    std::int64_t getIntegralChest() const { return told.integralChest; }
    // The points that fill it.
    std::int64_t integralLimit() const;
    std::int64_t getCoolingCountDown() const { return told.cooling.remaining(); }
    bool isIntegralCanOpen() const;

    // As they stand now.
    std::vector<DropChest> getDropChestList() const;
    // An empty, locked one for a slot of which the server hasn't told.
    DropChest getDropChest(int slot) const;
    // One of them is being opened.
    bool isActiveEnabled() const { return told.isActive; }
    // The best of those that wait in a locked slot, and will be lost.
    std::optional<DropChest> chestAtRisk() const;

    // Of all kinds, that can be opened now.
    int GetReadyNum() const;

private:
    void ReqChestsDataRsp(const tutorial::ChestDataPB &);
    void ReqOpenChestsRsp(const tutorial::ChestOperate &);
    void ReqUnlockChestsRsp(const tutorial::ChestSlotUnlock &);
    void startTime();

    struct Slot {
        DropChest chest; // without the times that run
        TimeInfo opening, slot;
        bool operator==(const Slot &) const = default;
    };
    struct Told {
        int freeChests = 0;
        std::int64_t integralChest = 0;
        TimeInfo free, cooling;
        bool isActive = false;
        std::vector<Slot> slots;
        bool operator==(const Told &) const = default;
    } told;
    bool isinit = false;
    TimerItem firstEnd; // of all these times; the server is asked again at each
    Subscription altar; // by whose level the chest of points fills
};

inline constexpr auto &chestsMgr = sharedMgr<ChestsMgr>;
