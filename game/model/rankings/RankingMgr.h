#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/rankings.h"
#include "game/core/net/CmdPB.h"

namespace tutorial
{
class RankingListPB;
}

struct RankingChange {
    OperateType type = OperateType::CHANGE;
    RankingListType rankingType = RL_PowerRank;
};

// Who is the best at what.
class RankingMgr : public Manager, public CmdHandler, public ModuleEvent<RankingChange>
{
public:
    RankingMgr();
    void Refresh() override { ranklist.clear(); }

    // From the first to the last of these places, which count from 0.
    void ReqRankingList(RankingListType, int start = 0, int stop = 149);
    // The latest answer of its kind; nothing before the first.
    const tutorial::RankingListPB *GetRankList(RankingListType) const;
    // A player's place in the hall of fame; 0 as long as nobody has looked at its list.
    int getHallOfFameRanking(std::int64_t /*playerID*/) const { return 0; }

private:
    void ReqRankListRsp(const tutorial::RankingListPB &);

    std::map<RankingListType, std::shared_ptr<tutorial::RankingListPB>> ranklist;
};

RankingMgr &rankingMgr();
