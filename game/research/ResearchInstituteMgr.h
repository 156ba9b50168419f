#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include <map>

namespace tutorial
{
class StoreItemPB;
}

// What the player's academy has found out, and what it works on.
class ResearchInstituteMgr : public Manager, public ModuleEvent<>, public IDEvent<>, public QueueOwner
{
public:
    ResearchInstituteMgr() : QueueOwner{TechProQue} {}
    void Refresh() override { researches.clear(); }

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &);
    void UpdateData(const tutorial::StoreItemPB &item) { AddData(item); }
    // What all technologies together add to a bonus.
    double GetPercentage(int /*bonus*/) const { return 0; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;

private:
    std::map<std::int64_t, QueueOrder> researches; // by technology
};

ResearchInstituteMgr &researchInstituteMgr();
