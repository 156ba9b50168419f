#include "game/model/rankings/RankingMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "proto/RankingListPB.pb.h"

RankingMgr &rankingMgr()
{
    return sharedMgr<RankingMgr>();
}

RankingMgr::RankingMgr()
{
    on(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, &RankingMgr::ReqRankListRsp);
    on(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, &RankingMgr::lastRankingArrived);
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
    ofEvents[{kind, reply.extraid()}] = ranklist[kind];
    dispatchModuleEvent({.rankingType = kind});
    gViewEvent().dispatch(event_get_vip_buy_rank);
}

const tutorial::RankingListPB *RankingMgr::GetRankList(RankingListType kind) const
{
    const auto found = ranklist.find(kind);
    return found == ranklist.end() ? nullptr : found->second.get();
}

const tutorial::RankingListPB *RankingMgr::GetRankList(RankingListType kind, std::int64_t event) const
{
    const auto found = ofEvents.find({kind, event});
    return found == ofEvents.end() ? nullptr : found->second.get();
}

void RankingMgr::ReqActivityRankingList(RankingListType type, int start, int stop, std::int64_t event)
{
    tutorial::RankingListPB request;
    request.set_rankingtype(int(type));
    request.set_start(start);
    request.set_stop(stop);
    request.set_extraid(event);
    send(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, request);
}

void RankingMgr::ReqLastActivityRankList(LastRankType type)
{
    tutorial::LastRankingListPB request;
    request.set_actranktype(int(type));
    send(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, request);
}

void RankingMgr::lastRankingArrived(const tutorial::LastRankingListPB &list)
{
    screens().stopWaiting();
    if (list.err() != Err_None)
        return ErrHandle::Handle(list.err());
    lastRanked = !list.rankinglist().empty();
    gViewEvent().dispatch(event_lastRank_back, LastRankBack{LastRankType(list.actranktype())});
}
