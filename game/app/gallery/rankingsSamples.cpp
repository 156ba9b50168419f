/*
 * Supplies the gallery's pages for rankings and the hall of fame. Sample rankings are delivered as
 * server answers, and the screens take their rows from the page's own request or from what the
 * managers have kept. Some functions open the page first and then deliver the answer, others must
 * deliver first because the screen's constructor is handed the data. The template arguments choose
 * the ranking, its length, the tab or the target, so that one function serves several entries.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleRankings.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/alliance/RankAllianceWindow.h"
#include "game/screens/rankings/HeroRankLayer.h"
#include "game/screens/rankings/ThroneHeroView.h"
#include "game/screens/rankings/hall/HallOfFameRuleLayer.h"
#include "game/screens/rankings/hall/HonorItemList.h"
#include "game/screens/rankings/hall/HonorItemRankList.h"
#include "game/screens/rankings/hall/hallPointWindows.h"
#include "game/screens/rankings/hall/privilegeDetailLayer.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TabBar.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
constexpr int Conquest = 1461000, Finished = 1460002, Unfinished = 1460011;

// The page is up before its answer comes. With rows at 0 the answer still arrives but holds
// nobody, which is how rank_empty differs from a page still waiting.
template <RankingListType kind, int rows = 20>
void showRanking()
{
    pushPage(RankDetailPage, {kind});
    hearRanking(sampleRanking(kind, rows));
}

void showLastRanking()
{
    // This message wraps an ordinary ranking, so the rows are made by sampleRanking and copied
    // over; the rest of that sample is dropped.
    tutorial::LastRankingListPB last;
    *last.mutable_rankinglist() = sampleRanking(RL_SOLO_EVENT, 12).rankinglist();
    // Called for its effect alone, ahead of hear(), so that the manager exists when the message
    // comes.
    rankingMgr();
    hear(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, last);
    pushPage(LastRankDetailPage, RL_SOLO_EVENT);
}

// Five rows are delivered and then read back through the manager, so the podium gets what the
// game's own code made of them. The answer has to be heard before bestOf is asked, or there would
// be nothing to find; present() checks for that.
Podium::Rows bestOf(RankingListType kind)
{
    hearRanking(sampleRanking(kind, 5));
    Podium::Rows best = rankingMgr().bestOf(kind, Podium::Places);
    present(!best.empty());
    return best;
}

void showHeroes()
{
    const Podium::Rows best = bestOf(RL_HeroPowerRank);
    // The heroes of the ranked players come in messages of their own, and are heard before the
    // layer is built.
    std::ranges::for_each(best, hearRankedHero);
    push(make<HeroRankLayer>(best));
}

// The tab can be chosen only when the page is up, and the career is heard last. A ranking of 0
// stands for a player without a place and brings 0 as the second figure too; otherwise that is
// 2960.
template <int tab, int ranking = 1>
void showHall()
{
    hearRanking(sampleRanking(RL_HallOfFameRank, 5));
    pushPage(HallOfFamePage);
    showTab(tab);
    hearCareer(ranking, ranking ? 2960 : 0);
}

void giveCareer()
{
    hearCareer(4, 700);
}

void showTargets()
{
    // As seconds, the three figures come to about an hour, a day and an hour, and nearly five
    // days, so the entries differ in scale.
    push(make<HonorItemList>(HonorFirsts{
        Conquest, {{1460001, "Layla", -3725}, {1460002, "صلاح", -90061}, {1460003, "Bjorn", -412000}}}));
}

template <int target, int finishers>
void showFastest()
{
    hearRanking(sampleRanking(RL_HonorRank, finishers, target));
    HonorProcess own{target};
    // The own progress is 667,400 of 1,000,000, about two thirds, whether or not others have
    // finished the target.
    own.data.target = {.targetNum = 1'000'000, .targetFinishNum = 667'400};
    push(make<HonorItemRankList>(own));
}
}

Samples rankingsSamples()
{
    // The hall_points entry dereferences the rank detail that the task manager holds, so
    // giveCareer has to stay in front of it.
    return {nullptr,
            {
                {"rank_menu", [] { pushPage(RankingsPage); }},
                {"rank_throne_menu", [] { pushPage(RankHonorAndKillPage); }},
                {"rank_players", showRanking<RL_PowerRank_PID>},
                {"rank_alliances", showRanking<RL_RatioRank>},
                {"rank_alliance_card",
                 [] {
                     const AllianceInfo alliance{.aid = 20, .name = "Lionheart"};
                     make<RankAllianceWindow>(alliance, false)->open();
                 }},
                {"rank_heroes", showRanking<RL_HeroPowerRank>},
                {"rank_throne_honor", showRanking<PL_THRONE_WAR_HONOR>},
                {"rank_empty", showRanking<RL_THRONE_WAR_KILLS_PID, 0>},
                {"rank_last", showLastRanking},
                {"rank_showcase", showHeroes},
                {"rank_kings", [] { push(make<ThroneHeroView>(bestOf(RL_THRONE_WAR_WIN_PID))); }},
                {"hall_best", showHall<1>},
                {"hall_empty", [] { pushPage(HallOfFamePage); }},
                {"hall_groups", showHall<2>},
                {"hall_privileges", showHall<3>},
                {"hall_unranked", showHall<3, 0>},
                {"hall_band", [] { push(make<privilegeDetailLayer>(4)); }},
                {"hall_targets", giveCareer, showTargets},
                {"hall_fastest", giveCareer, showFastest<Finished, 5>},
                {"hall_progress", giveCareer, showFastest<Unfinished, 0>},
                {"hall_own_points", giveCareer, [] { make<HallPointLayer>()->open(); }},
                {"hall_points", giveCareer,
                 [] { make<HallofFamousLayer>(*present(taskMgr().getHonorRankDetail()))->open(); }},
                {"hall_rules", [] { pushPage(HallOfFameRulePage); }},
                {"hall_throne_rules", [] { pushPage(HallOfFameRulePage, RulesOf::ThroneWar); }},
            }};
}
