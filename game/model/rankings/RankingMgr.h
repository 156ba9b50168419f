#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/events.h"
#include "game/core/constants/rankings.h"
#include "game/core/net/CmdPB.h"

namespace tutorial
{
class LastRankingListPB;
class RankingListPB;
}

struct RankingChange {
    OperateType type = OperateType::CHANGE;
    RankingListType rankingType = RL_PowerRank;
};

// event_lastRank_back
struct LastRankBack {
    LastRankType acttype{};
};

// Who is the best at what.
class RankingMgr : public Manager, public CmdHandler, public ModuleEvent<RankingChange>
{
public:
    RankingMgr();
    void Refresh() override
    {
        ranklist.clear();
        ofEvents.clear();
    }

    // From the first to the last of these places, which count from 0.
    void ReqRankingList(RankingListType, int start = 0, int stop = 149);
    // The same for one event; event_get_vip_buy_rank tells when it is there.
    void ReqActivityRankingList(RankingListType, int start, int stop, std::int64_t event);
    // Of the event before this one. The answer ends the wait.
    void ReqLastActivityRankList(LastRankType);
    bool hasLastRanking() const { return lastRanked; }
    // The latest answer of its kind; nothing before the first.
    const tutorial::RankingListPB *GetRankList(RankingListType) const;
    // The latest about this event.
    const tutorial::RankingListPB *GetRankList(RankingListType, std::int64_t event) const;
    // A player's place in the hall of fame; 0 as long as nobody has looked at its list.
    int getHallOfFameRanking(std::int64_t /*playerID*/) const { return 0; }

private:
    void ReqRankListRsp(const tutorial::RankingListPB &);
    void lastRankingArrived(const tutorial::LastRankingListPB &);

    std::map<RankingListType, std::shared_ptr<tutorial::RankingListPB>> ranklist;
    std::map<std::pair<RankingListType, std::int64_t>, std::shared_ptr<tutorial::RankingListPB>> ofEvents;
    bool lastRanked = false;
};

RankingMgr &rankingMgr();
