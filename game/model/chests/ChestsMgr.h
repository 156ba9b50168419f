#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"

// A place for a chest that was won in battle.
struct DropChest {
    std::int64_t chestID = 0;   // 0: the place is empty
    std::int64_t countdown = 0; // seconds until it opens
    bool isActivate = false;    // they run
};

// The chests that the player has won or may open for nothing.
class ChestsMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    ChestsMgr();
    void Refresh() override;

    void ReqChestsData();
    // That can be opened now.
    int GetReadyNum() const { return 0; }
    std::vector<DropChest> getDropChestList() const { return {}; }

private:
    void chestsArrived();

    bool arrived = false;
};

ChestsMgr &chestsMgr();
