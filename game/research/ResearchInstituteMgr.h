#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"

namespace tutorial
{
class StoreItemPB;
}

// What the player's academy has found out, and what it works on.
class ResearchInstituteMgr : public Manager, public ModuleEvent<>, public IDEvent<>, public QueueOwner
{
public:
    ResearchInstituteMgr() : QueueOwner{TechProQue} {}
    void Refresh() override {}

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void UpdateData(const tutorial::StoreItemPB &) {}
    // What all technologies together add to a bonus.
    double GetPercentage(int /*bonus*/) const { return 0; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }
};

ResearchInstituteMgr &researchInstituteMgr();
