/*
 * Checks how RankingMgr asks for rankings, stores the answers and merges a shorter one into a
 * longer one, and how HonorLT turns a place into a band. Most tests let the manager hear a sample
 * ranking and then read the stored rows back, where the place in a row and its position in the
 * list can differ.
 */
#include "game/model/rankings/RankingMgr.h"
#include "game/app/gallery/sampleRankings.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/rankings/HonorLT.h"
#include "support/GameTest.h"
#include <vector>

namespace
{
using List = tutorial::RankingListPB;
using RankingMgrTest = GameTest;

// Takes the places as the rows state them, so gaps stay visible. The list mustn't be null.
std::vector<int> placesOf(const List *list)
{
    std::vector<int> places;
    for (const auto &row : list->rankinglist())
        places.push_back(row.ranking());
    return places;
}
}

TEST_F(RankingMgrTest, AsksForAsManyPlacesAsTheKindShows)
{
    // stop is the last row, counted from 0: 99 asks for a hundred places, 149 for a hundred and
    // fifty.
    for (const auto &[kind, stop] : {std::pair{RL_THRONE_WAR_KILLS_PID, 99}, {RL_PowerRank, 149}}) {
        rankingMgr().ReqRankingList(kind);
        EXPECT_EQ(request<List>(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST).stop(), stop);
    }
}

TEST_F(RankingMgrTest, KeepsEachEventsRankingUntilTheNextLogin)
{
    hearRanking(sampleRanking(RL_SOLO_EVENT, 5, 11));
    hearRanking(sampleRanking(RL_SOLO_EVENT, 2, 12));
    // Without an event's id the ranking heard last is given, here that of event 12 with 2 rows.
    // Event 11 keeps its own 5, and 13, of which nothing was heard, gives null.
    EXPECT_EQ(rankingMgr().GetRankList(RL_SOLO_EVENT)->rankinglist_size(), 2);
    EXPECT_EQ(rankingMgr().GetRankList(RL_SOLO_EVENT, 11)->rankinglist_size(), 5);
    EXPECT_FALSE(rankingMgr().GetRankList(RL_SOLO_EVENT, 13));
    rankingMgr().Refresh();
    EXPECT_FALSE(rankingMgr().GetRankList(RL_SOLO_EVENT, 11));
}

TEST_F(RankingMgrTest, AShorterAnswerUpdatesTheFirstRows)
{
    const List whole = sampleRanking(RL_HallOfFameRank, 5);
    const auto placeOf = [&](int row) {
        return rankingMgr().getHallOfFameRanking(whole.rankinglist(row).id());
    };
    hearRanking(whole);
    List first = sampleRanking(RL_HallOfFameRank, 1);
    // Whoever was third now comes as the only row, at place 1. That row replaces the former first,
    // and the old row at place 3 has to go, which leaves 1, 2, 4 and 5.
    first.mutable_rankinglist(0)->set_id(whole.rankinglist(2).id());
    hearRanking(first);
    EXPECT_EQ(placeOf(2), 1);
    EXPECT_EQ(placeOf(4), 5);
    EXPECT_EQ(placesOf(rankingMgr().GetRankList(RL_HallOfFameRank)), (std::vector{1, 2, 4, 5}))
        << "nobody twice";

    // With stop at 2 the single row is known to be the whole ranking, so the former rows behind it
    // are dropped; 0 stands for no place.
    first.set_stop(2);
    hearRanking(first);
    EXPECT_EQ(placeOf(4), 0) << "three were asked for, and there is only one";
}

TEST_F(RankingMgrTest, DissolvedAlliancesLeaveAGap)
{
    // The third and fourth row lose their alliance's name. RL_AttackRank leaves them out without
    // moving the fifth up; RL_THRONE_WAR_WIN_AID keeps all five.
    for (const auto &[kind, places] : {std::pair{RL_AttackRank, std::vector{1, 2, 5}},
                                       {RL_THRONE_WAR_WIN_AID, std::vector{1, 2, 3, 4, 5}}}) {
        List list = sampleRanking(kind, 5);
        list.mutable_rankinglist(2)->clear_alliancename();
        list.mutable_rankinglist(3)->clear_alliancename();
        hearRanking(list);
        EXPECT_EQ(placesOf(rankingMgr().GetRankList(kind)), places);
    }
}

TEST_F(RankingMgrTest, ARefusedLastRankingKeepsTheFormerRows)
{
    int told = 0;
    const Subscription listener = gViewEvent().on(event_lastRank_back, [&] { ++told; });
    // The manager must exist before the answers are said, or nobody would hear them.
    rankingMgr();
    tutorial::LastRankingListPB last, refusal;
    last.add_rankinglist()->set_id(5);
    refusal.set_err(102);
    say(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, last);
    say(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, refusal);
    EXPECT_EQ(rankingMgr().getLastranklist().size(), 1u);
    // The refusal neither empties the list nor raises the event a second time.
    EXPECT_EQ(told, 1);
}

TEST_F(RankingMgrTest, APlaceInTheHallFindsItsBand)
{
    // The first three places are bands of their own, 4 to 10 share the fourth, 11 is in the fifth
    // and 100 in the sixth. 0 and 101 lie outside and give 0.
    for (const auto &[place, level] :
         {std::pair{0, 0}, {1, 1}, {3, 3}, {4, 4}, {10, 4}, {11, 5}, {100, 6}, {101, 0}})
        EXPECT_EQ(HonorLT::getHonorLevel(place), level) << place;
    // The place alone isn't enough: place 5 needs 800 points, and 799 are too few.
    EXPECT_FALSE(HonorLT::bandEnjoyed(5, 799));
    EXPECT_TRUE(HonorLT::bandEnjoyed(5, 800));
    for (const auto &[group, targets] : HonorLT::getHonorList())
        for (const HonorTarget &target : targets)
            EXPECT_NE(DescriptionLT::GetName(target.HonorID), "") << target.HonorID;
}
