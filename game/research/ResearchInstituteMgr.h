#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"

// What the player's academy has found out, and what it works on.
class ResearchInstituteMgr : public Manager, public ModuleEvent<>, public IDEvent<>, public QueueOwner
{
public:
    ResearchInstituteMgr() : QueueOwner{TechProQue} {}
    void Refresh() override {}

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }
};

ResearchInstituteMgr &researchInstituteMgr();
