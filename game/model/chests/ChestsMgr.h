#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"

// The chests that the player has won or may open for nothing.
class ChestsMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    ChestsMgr();
    void Refresh() override;

    void ReqChestsData();
    // That can be opened now.
    int GetReadyNum() const { return 0; }

private:
    void chestsArrived();

    bool arrived = false;
};

ChestsMgr &chestsMgr();
