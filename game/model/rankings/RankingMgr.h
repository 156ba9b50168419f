#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/events.h"
#include "game/core/constants/rankings.h"
#include "game/core/net/CmdPB.h"
#include "proto/RankingListPB.fwd.h"
#include <map>
#include <memory>
#include <vector>

struct RankingChange {
    OperateType type = OperateType::CHANGE;
    RankingListType rankingType = RL_PowerRank;
    std::int64_t extraID = 0; // the event or honour target
};

struct HonorRankBack {
    int honorID = 0;
};
inline constexpr ViewEvent<HonorRankBack> event_child_honor_rank_back;

inline constexpr ViewEvent<> event_hero_rank_back, event_get_vip_buy_rank;

// Came with the game's design; nothing depends on it today.
struct LastRankBack {
    LastRankType acttype{};
};
inline constexpr ViewEvent<LastRankBack> event_lastRank_back;
inline constexpr ViewEvent<> event_throne_player_rank_back, event_hall_rank_back;

// Who is the best at what. Every answer ends the wait overlay; what it hands out is good until the next one.
class RankingMgr : public Manager, public CmdHandler, public ModuleEvent<RankingChange>
{
public:
    RankingMgr();
    void Refresh() override;

    // As many places as its page shows.
    void ReqRankingList(RankingListType);
    // From the first to the last of these places, which count from 0.
    void ReqRankingList(RankingListType, int start, int stop);
    // The same for one event or honour target; event_get_vip_buy_rank tells when it is there.
    void ReqActivityRankingList(RankingListType, int start, int stop, std::int64_t extraID);
    // Of the event before this one.
    void ReqLastActivityRankList(LastRankType, std::int64_t actID = 0);

    // The latest answer of its kind; nothing before the first.
    const tutorial::RankingListPB *GetRankList(RankingListType) const;
    // The latest about this event or honour target.
    const tutorial::RankingListPB *GetRankList(RankingListType, std::int64_t extraID) const;
    // Copies of its first rows.
    std::vector<tutorial::RankingPB> bestOf(RankingListType, int most) const;
    // A player's place in the hall of fame; 0 for one who isn't in its list.
    int getHallOfFameRanking(std::int64_t playerID) const;

    std::vector<tutorial::RankingPB> getLastranklist() const;
    bool hasLastRanking() const;

private:
    void ReqRankListRsp(const tutorial::RankingListPB &);
    void ReqLastRankListRsp(const tutorial::LastRankingListPB &);

    using List = std::shared_ptr<const tutorial::RankingListPB>;
    std::map<RankingListType, List> ranklist;
    std::map<std::pair<RankingListType, std::int64_t>, List> activityranklist;
    std::shared_ptr<const tutorial::LastRankingListPB> lastRanklist;
};

inline constexpr auto &rankingMgr = sharedMgr<RankingMgr>;
