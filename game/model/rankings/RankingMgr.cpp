#include "game/model/rankings/RankingMgr.h"
#include "game/core/ModuleMgr.h"
#include "proto/RankingListPB.pb.h"

RankingMgr &rankingMgr()
{
    return sharedMgr<RankingMgr>();
}

RankingMgr::RankingMgr()
{
    on(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, &RankingMgr::ReqRankListRsp);
}

void RankingMgr::ReqRankingList(RankingListType type, int start, int stop)
{
    tutorial::RankingListPB request;
    request.set_rankingtype(int(type));
    request.set_start(start);
    request.set_stop(stop);
    send(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, request);
}

void RankingMgr::ReqRankListRsp(const tutorial::RankingListPB &reply)
{
    const auto kind = RankingListType(reply.rankingtype());
    auto &rows = *(ranklist[kind] = std::make_shared<tutorial::RankingListPB>(reply))->mutable_rankinglist();
    const auto isDissolved = [](const auto &row) {
        return row.alliancename().empty() && row.alliancetag().empty();
    };
    if (kind >= RL_PowerRank && kind <= RL_RatioRank)
        rows.erase(std::remove_if(rows.begin(), rows.end(), isDissolved), rows.end());
    dispatchModuleEvent({.rankingType = kind});
}

const tutorial::RankingListPB *RankingMgr::GetRankList(RankingListType kind) const
{
    const auto found = ranklist.find(kind);
    return found == ranklist.end() ? nullptr : found->second.get();
}
