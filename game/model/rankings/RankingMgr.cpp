/*
 * Fetches ranking lists, keeps the latest answers and tells the screens about them. An answer
 * passes through ReqRankListRsp, which joins it with the rows known before, drops dissolved
 * alliances, stores the result and only then announces it. The same list object is stored by kind
 * alone and by kind with extraID, which serve the two forms of GetRankList. The ranking of an
 * earlier event takes a separate way and has a single slot.
 */
#include "game/model/rankings/RankingMgr.h"
#include "engine/base/find.h"
#include "game/core/ObjectId.h"
#include "game/core/gViewEvent.h"
#include "game/rules/rankings/rankingKinds.h"
#include "proto/RankingListPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
using Row = tutorial::RankingPB;
constexpr std::int64_t HonorTargetsAbove = 1460000;

// A player stands in the list of heroes with each of his.
bool isSame(RankingListType kind, const Row &one, const Row &other)
{
    return one.id() == other.id() &&
           (kind != RL_HeroPowerRank || ObjectId(one.heroobject()) == ObjectId(other.heroobject()));
}

// Who asks for the first few places takes the others from nobody. A list that ends before the last place
// asked for is whole.
void keepLaterRows(tutorial::RankingListPB &fresh, const tutorial::RankingListPB &former)
{
    // Places count from 0, so a request for 0 to 9 wants ten rows. Nine rows mean that the list
    // ended early, and the former rows are let go. With ten the former list is worth joining, but
    // only if it reached beyond place 9.
    if (fresh.rankinglist_size() <= fresh.stop() || fresh.stop() >= former.stop())
        return;
    const auto kind = RankingListType(fresh.rankingtype());
    // A copy, because rows are added to the fresh list while the loop still compares with the ones
    // that came.
    const auto firstRows = fresh.rankinglist();
    for (const Row &row : former.rankinglist()) {
        const bool hasRisen =
            std::ranges::any_of(firstRows, [&](const Row &first) { return isSame(kind, first, row); });
        // After ten fresh rows, a former row ranked 10 is replaced and one ranked 11 stays. If the
        // player of row 11 is now among the ten, the old row goes, or he would stand in the list
        // twice.
        if (row.ranking() > firstRows.size() && !hasRisen)
            *fresh.add_rankinglist() = row;
    }
    // The joined list claims the longer reach, so the next short answer is joined with it again.
    fresh.set_stop(former.stop());
}

void dropDissolvedAlliances(tutorial::RankingListPB &list)
{
    // Both name and tag must be empty; a row with either one stays.
    const auto isDissolved = [](const Row &row) {
        return row.alliancename().empty() && row.alliancetag().empty();
    };
    auto &rows = *list.mutable_rankinglist();
    rows.erase(std::remove_if(rows.begin(), rows.end(), isDissolved), rows.end());
}

void announce(RankingListType kind, std::int64_t extraID)
{
    // Kinds not named here have no event of their own and are announced only by the general ones
    // in ReqRankListRsp.
    if (kind == RL_HeroPowerRank)
        gViewEvent().dispatch(event_hero_rank_back);
    else if (kind == RL_THRONE_WAR_WIN_PID)
        gViewEvent().dispatch(event_throne_player_rank_back);
    else if (kind == RL_HonorRank && extraID > HonorTargetsAbove)
        gViewEvent().dispatch(event_child_honor_rank_back, HonorRankBack{int(extraID)});
    else if (kind == RL_HallOfFameRank)
        gViewEvent().dispatch(event_hall_rank_back);
}

tutorial::RankingListPB requestFor(RankingListType kind, int start, int stop)
{
    tutorial::RankingListPB request;
    request.set_rankingtype(int(kind));
    request.set_start(start);
    request.set_stop(stop);
    return request;
}
}

RankingMgr::RankingMgr()
{
    on(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, &RankingMgr::ReqRankListRsp);
    onGranted(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, &RankingMgr::ReqLastRankListRsp);
}

void RankingMgr::Refresh()
{
    // Pointers handed out by GetRankList must not be used after this.
    ranklist.clear();
    activityranklist.clear();
    lastRanklist.reset();
}

void RankingMgr::ReqRankingList(RankingListType kind)
{
    // The last place is included, so these are 100 and 150 places.
    ReqRankingList(kind, 0, kind == RL_THRONE_WAR_KILLS_PID ? 99 : 149);
}

void RankingMgr::ReqRankingList(RankingListType kind, int start, int stop)
{
    fetch(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, requestFor(kind, start, stop));
}

void RankingMgr::ReqActivityRankingList(RankingListType kind, int start, int stop, std::int64_t extraID)
{
    tutorial::RankingListPB request = requestFor(kind, start, stop);
    request.set_extraid(extraID);
    fetch(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, request);
}

void RankingMgr::ReqLastActivityRankList(LastRankType type, std::int64_t actID)
{
    tutorial::LastRankingListPB request;
    request.set_actranktype(int(type));
    request.set_actid(actID);
    fetch(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, request);
}

const tutorial::RankingListPB *RankingMgr::GetRankList(RankingListType kind) const
{
    return valueIn(ranklist, kind).get();
}

const tutorial::RankingListPB *RankingMgr::GetRankList(RankingListType kind, std::int64_t extraID) const
{
    return valueIn(activityranklist, {kind, extraID}).get();
}

std::vector<Row> RankingMgr::bestOf(RankingListType kind, int most) const
{
    const tutorial::RankingListPB *list = GetRankList(kind);
    if (!list)
        return {};
    const auto &rows = list->rankinglist();
    // A list shorter than asked for gives all its rows.
    return {rows.begin(), rows.begin() + std::min(most, rows.size())};
}

int RankingMgr::getHallOfFameRanking(std::int64_t playerID) const
{
    // The result is also 0 while no hall of fame list has arrived.
    if (const tutorial::RankingListPB *hall = GetRankList(RL_HallOfFameRank))
        for (const Row &row : hall->rankinglist())
            if (row.id() == playerID)
                return row.ranking();
    return 0;
}

std::vector<Row> RankingMgr::getLastranklist() const
{
    if (!lastRanklist)
        return {};
    return {lastRanklist->rankinglist().begin(), lastRanklist->rankinglist().end()};
}

bool RankingMgr::hasLastRanking() const
{
    // False both before the first answer and after an empty one.
    return lastRanklist && !lastRanklist->rankinglist().empty();
}

void RankingMgr::ReqRankListRsp(const tutorial::RankingListPB &reply)
{
    const auto kind = RankingListType(reply.rankingtype());
    // A copy that can be changed, since the steps below add and remove rows.
    const auto list = std::make_shared<tutorial::RankingListPB>(reply);
    // Looked up with the extraID, so that rows of one event aren't joined to those of another. It
    // must happen before the new list takes the former one's place.
    if (const tutorial::RankingListPB *former = GetRankList(kind, reply.extraid()))
        keepLaterRows(*list, *former);
    // Has to follow the joining: if one of ten rows were dropped first, keepLaterRows would see
    // nine and take the list for whole.
    if (isAllianceMeasure(kind))
        dropDissolvedAlliances(*list);
    // The entry by kind alone holds whichever extraID was answered last.
    ranklist[kind] = activityranklist[{kind, reply.extraid()}] = list;

    // The list is stored by now, so a listener that calls GetRankList gets the new one.
    announce(kind, reply.extraid());
    dispatchModuleEvent({.rankingType = kind, .extraID = reply.extraid()});
    gViewEvent().dispatch(event_get_vip_buy_rank);
}

void RankingMgr::ReqLastRankListRsp(const tutorial::LastRankingListPB &reply)
{
    // One slot for all types: a new answer replaces the former even if its type differs, and the
    // type itself travels only with the event.
    lastRanklist = std::make_shared<tutorial::LastRankingListPB>(reply);
    gViewEvent().dispatch(event_lastRank_back, LastRankBack{LastRankType(reply.actranktype())});
}
