#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/chests/DropChest.h"

namespace tutorial
{
class ChestDataPB;
class ChestOperate;
class ChestSlotUnlock;
}

struct ChestsChange {
    bool isRefusal = false; // the server has refused to open one, and all is as it was
};

// The chests that the player has won or may open for nothing. Slots count from 1.
class ChestsMgr : public Manager, public CmdHandler, public ModuleEvent<ChestsChange>
{
public:
    ChestsMgr();
    void Refresh() override;

    void ReqChestsData();
    // The caller shows the veil. The server tells by itself what has changed.
    void ReqOpenChests(ChestsType, int slot = 0);
    void ReqUnlockChests(int slot);

    bool isFreeCanOpen() const { return told.freeChests > 0; }
    std::int64_t getFreeCountDown() const { return left(told.freeCountDown); }

    std::int64_t getIntegralChest() const { return told.integralChest; }
    // The points that fill it.
    std::int64_t integralLimit() const;
    std::int64_t getCoolingCountDown() const { return left(told.coolingCountDown); }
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
    // Asks again whenever one of the counts has run out.
    void startTime();
    // What is left of seconds that the server has told.
    std::int64_t left(std::int64_t seconds) const;

    struct Told {
        std::int64_t at = 0; // the phone's time
        int freeChests = 0;
        std::int64_t freeCountDown = 0, integralChest = 0, coolingCountDown = 0;
        bool isActive = false;
        std::vector<DropChest> dropChestList;
    } told;
    bool isinit = false;
    Subscription countdown;
};

ChestsMgr &chestsMgr();
