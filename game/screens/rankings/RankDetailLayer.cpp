/*
 * Shows one ranking as a table, with the player's own place and, for some kinds, a button for
 * rewards or an explanation. loadView sets up the bar and the listener before it sends a request;
 * a RankingChange with this kind and event then leads to updateRankList, which reads the list from
 * rankingMgr again. isSecret decides both whether scores are hidden and whether a solo event gets
 * its button. The page for the last event takes its rows once and follows no changes.
 */
#include "game/screens/rankings/RankDetailLayer.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/events/PointEvent.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/rankings/rankingKinds.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/rankings/RankDetailCell.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/screens/throne/thronePages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <algorithm>

namespace
{
// Who has nothing to show isn't listed.
template <class Rows>
TableViewController::Rows cellsOf(const Rows &rows, RankingListType kind, bool hidesScore = false)
{
    TableViewController::Rows cells;
    for (const tutorial::RankingPB &row : rows)
        if (row.score() != 0)
            cells.push_back(tableRow<RankDetailCell>(RankEntry{kind, row, hidesScore}));
    return cells;
}

// Gives rank_null for place 0, and also when the player's own row has score 0: cellsOf leaves that
// row out, so a place such as 7 would point at nobody in the table.
std::string ownPlaceIn(const tutorial::RankingListPB &ranking)
{
    const bool hasNothing = std::ranges::any_of(ranking.rankinglist(), [](const tutorial::RankingPB &row) {
        return row.score() == 0 && row.id() == playerMgr().GetPlayerid();
    });
    return ranking.myranking() == 0 || hasNothing ? i18n("rank_null") : std::to_string(ranking.myranking());
}

void explainThroneHonor()
{
    const int honor = WorldMapLT::throneBuildings().front().Exploit;
    say(i18n("honor_to_medal_desc", {{"num", honor}}));
}
}

void RankDetailLayer::loadView()
{
    setTitle(rankingTitle(kind));
    load("rank_list.csb");
    if (hasButton())
        addBottomBar();

    rankingMgr().addModuleEventListener(this, [this](const RankingChange &change) {
        if (change.rankingType == kind && change.extraID == event)
            updateRankList();
    });
    WaitingView::startWaiting();
    if (!isEventRanking(kind))
        rankingMgr().ReqRankingList(kind);
}

void RankDetailLayer::addBottomBar()
{
    auto bar = make<CommonBottomLayer>();
    bar->setName("bottom");
    bar->setButtons({{i18n(kind == PL_THRONE_WAR_HONOR ? "more_info" : "ranking_reward"),
                      [this] { RankingRewardCallBack(); }}});
    // The list gives up the bar's height and stands on top of it: 600 high with a bar of 80, it
    // becomes 520 high at y 80.
    list->setContentSize({list->width(), list->height() - bar->height()});
    list->setPosition(list->position().x, bar->height());
    addChild(bar, 101);
}

void RankDetailLayer::updateRankList()
{
    const tutorial::RankingListPB &ranking = *rankingMgr().GetRankList(kind, event);
    // While there are no rows the source is set, and set again after an answer that brought none;
    // once there are some, a refresh is enough.
    if (list->rows().empty())
        list->setDelegateClass([this] {
            const tutorial::RankingListPB *latest = rankingMgr().GetRankList(kind, event);
            return latest ? cellsOf(latest->rankinglist(), kind, isSecret()) : TableViewController::Rows{};
        });
    else
        list->refreshWithLine();
    panel_empty->setVisible(list->rows().empty());
    lab_my_rank->setText(labelled(i18n("rank_mine"), ownPlaceIn(ranking)));
}

void RankDetailLayer::RankingRewardCallBack() const
{
    if (kind == RL_THRONE_WAR_KILLS_PID)
        pushPage(ThroneRankAwardListPage);
    else if (kind == PL_THRONE_WAR_HONOR)
        explainThroneHonor();
    else
        pushPage(ActivityRankPage, {kind, event});
}

bool RankDetailLayer::hasButton() const
{
    return (kind == RL_SOLO_EVENT && !isSecret()) || kind == RL_ALLIANCE_EVENT ||
           kind == RL_THRONE_WAR_KILLS_PID || kind == PL_THRONE_WAR_HONOR;
}

// What players have paid isn't shown where nothing is won by it.
bool RankDetailLayer::isSecret() const
{
    // Looks at the RL_SOLO_EVENT list whatever kind this page has. Until that list is there the
    // result is false, so scores are hidden only once it is known to carry no rewards.
    const tutorial::RankingListPB *ranking = rankingMgr().GetRankList(RL_SOLO_EVENT, event);
    return eventClassOf(event) == EventClass::RechargeRanking && ranking &&
           ranking->rankingrewardinfo().empty();
}

// The cells are built once, here, and the table gets copies of them, so later answers don't change
// this page.
LastRankDetailLayer::LastRankDetailLayer(RankingListType kind)
{
    constexpr double Margin = 8;
    setTitle(i18n("last_rank"));
    addChild(
        make<TableViewController>(Size{width(), room().height - Margin},
                                  [cells = cellsOf(rankingMgr().getLastranklist(), kind)] { return cells; }),
        100);
}
