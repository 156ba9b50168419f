#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/TimeInfo.h"
#include "game/net/CmdPB.h"
#include <vector>

namespace tutorial
{
class BuffPropertyListPB;
}

// A boost that runs: which bonuses it gives and until when.
struct Buff {
    buffType kind = BT_Personal;
    std::vector<std::pair<int, double>> bonuses; // ids of PropertyAdditionID, and shares: 0.05 is 5 %
    std::shared_ptr<TimeInfo> timeInfo;
};

// The boosts that the player has.
class BuffMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    BuffMgr();
    void Refresh() override { buffs.clear(); }

    void ReqBuffList();
    // A boost of the player's own that gives this bonus.
    const Buff *GetBuff(int bonus) const;

private:
    void ReqBuffListRsp(const tutorial::BuffPropertyListPB &);

    std::vector<Buff> buffs;
};

BuffMgr &buffMgr();
