#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/SharedTime.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/net/CmdPB.h"
#include "game/model/queues/QueueOwner.h"
#include "proto/StoreHouse.fwd.h"
#include "proto/TechnologyPB.fwd.h"
#include <map>
#include <vector>

struct TechnologyItem {
    ObjectId id;
    int lv = 0, MaxLv = 0;
    TechnologyState state = TechnologyState::Lock;
    bool UnLock = false; // the server has opened it
    // Of its research, shared with every bar.
    SharedTime timeInfo;

    bool operator==(const TechnologyItem &) const = default;
    bool isMax() const { return lv >= MaxLv; }
    bool isUnderWay() const { return timeInfo->remaining() > 0; }
};

inline constexpr ViewEvent<> event_tech_level;

// What the player's academy has found out, and what it works on.
class ResearchInstituteMgr : public Manager, public CmdHandler, public ModuleEvent<>, public QueueOwner
{
public:
    ResearchInstituteMgr();
    void Refresh() override;

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &);
    void UpdateData(const tutorial::StoreItemPB &);

    const std::map<std::int64_t, TechnologyItem> &technologylist() const { return technologies; }
    // Nothing for what is no technology of the academy.
    const TechnologyItem *find(std::int64_t id) const;
    int GetTechnologyLevel(std::int64_t id) const;
    // The one that is researched now; nothing while the academy is idle.
    const TechnologyItem *underWay() const;
    // What all technologies together add to a bonus.
    double GetPercentage(int bonus) const;

    // False when the server hasn't opened it, which is logged; else the answer ends the wait.
    bool ResearchTechnology(ObjectId, ProductionMode);
    void DonateAllianceTech(int curDonateType, std::int64_t technologyID, int researchWay);

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;
    void RemoveTimeQueue(std::int64_t timeID, QueueType) override;

private:
    TechnologyItem *itemOf(const tutorial::StoreItemPB &);
    bool setTime(TechnologyItem &, const TimeInfo &);
    void answered(const tutorial::TechnologyPB &);

    std::map<std::int64_t, TechnologyItem> technologies;
};

inline constexpr auto &researchInstituteMgr = sharedMgr<ResearchInstituteMgr>;
