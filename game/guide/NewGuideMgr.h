#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/net/CmdPB.h"

// Leads new players through the game, and everybody through a feature that is new to them.
class NewGuideMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    NewGuideMgr();
    void Refresh() override;

    void RequestNewGuideData();

private:
    void stepsArrived();

    bool arrived = false;
};

NewGuideMgr &newGuideMgr();
