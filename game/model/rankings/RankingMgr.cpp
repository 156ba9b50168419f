#include "game/model/rankings/RankingMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/net/CmdPB.h"
#include "proto/RankingListPB.pb.h"

RankingMgr &rankingMgr()
{
    return sharedMgr<RankingMgr>();
}

void RankingMgr::ReqRankingList(RankingListType type, int start, int stop)
{
    tutorial::RankingListPB request;
    request.set_rankingtype(int(type));
    request.set_start(start);
    request.set_stop(stop);
    send(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, request);
}
