/*
 * Runs the page of one point event, which its kind and id pick out. The ladder, the tasks and the
 * buttons are laid once in loadView; after that showProgress renews the points, the bar and the
 * time left, on the event's data signal and once a second. The ladder has to exist before the
 * first showProgress, which writes to it. When no time is left the page closes itself.
 */
#include "game/screens/events/points/ActivityPointController.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/events/ActivityLT.h"
#include "game/screens/events/eventLooks.h"
#include "game/screens/events/points/ActivityRewardLayer.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "proto/RankingListPB.pb.h"

ActivityPointController::ActivityPointController(soloType kind, std::int64_t id) : kind(kind), id(id) {}

const char *ActivityPointController::keyOf(soloType kind)
{
    return kind == Solo_Alliance ? "ActivityAllianceController" : "ActivityPersonalController";
}

void ActivityPointController::loadView()
{
    const EventLook look = lookOf(kind, id);
    setTitle(i18n(look.title));
    load("activity_point.csb");
    part<Sprite>("img_event").setPicture(look.icon);
    part<Label>("lab_desc").setText(i18n(look.description));
    part<Label>("lab_point_title").setText(i18n(look.pointsTitle));
    addLadder();
    addTasks();
    addButtons();
    showProgress();

    // New data renews the figures only; the ladder keeps the thresholds it was built with.
    gViewEvent().on(this, event_solo_event_data, [this] { showProgress(); });
    every(1, [this] {
        showProgress();
        // The closing check stands last, so that nothing in this step touches the page after
        // closePage.
        if (activityMgr().GetLastTime(kind, id) == 0)
            closePage(*this);
    });
}

// The ladder takes the last threshold for its whole length, so the milestones must come in rising
// order.
void ActivityPointController::addLadder()
{
    std::vector<std::int64_t> thresholds;
    for (const auto &milestone : activityMgr().GetRewardList(kind, id))
        thresholds.push_back(milestone.activation);
    Node &place = part("panel_bar");
    // To scale, thresholds of 100, 400 and 1000 put the second mark at 40 percent of the bar.
    ladder = make<Ladder>(place, thresholds, Ladder::ToScale);
    place.addChild(ladder);
}

void ActivityPointController::addTasks()
{
    for (const int task : activityMgr().GetTaskList(kind, id)) {
        const SoloEventRow *row = ActivityLT::SoloEvent(task);
        // A task without a row in the table has no points to show and is left out.
        if (!row)
            continue;
        const auto cell = layouts().make("activity_point_cell.csb");
        cell->part<Label>("lab_task").setText(DescriptionLT::GetDes(task));
        cell->part<Label>("lab_points").setText(convertkDecimalStyle(row->points));
        tasks->addItem(cell);
    }
}

void ActivityPointController::addButtons()
{
    // Only a player's event can count as held once; for an alliance the first test already fails
    // and the class of the id is not asked.
    const bool isOnce = kind == Solo_Player && (eventClassOf(id) == EventClass::RechargeRanking ||
                                                eventClassOf(id) == EventClass::WithoutLastRanking);
    // This may be null, so it is tested below before its rewards are counted.
    const auto *ranking = rankingMgr().GetRankList(rankingOf(kind), id);
    std::vector<CommonBottomLayer::Entry> buttons;
    if (!isOnce)
        buttons.push_back({i18n("last_rank"), [this] { LastRankCallback(); }});
    buttons.push_back({i18n(kind == Solo_Alliance ? "alliance_reward" : "personal_reward"),
                       [this] { openOver<ActivityRewardLayer>(kind, id); }});
    // Other events show all three buttons. One that is held once has no last ranking, and keeps
    // the ranking list only if the ranking held now carries rewards.
    if (!isOnce || (ranking && ranking->rankingrewardinfo_size() > 0))
        buttons.push_back({i18n("ranking_list"), [this] { RankingListCallBack(); }});
    addChild(make<CommonBottomLayer>(buttons), 101);
}

void ActivityPointController::showProgress()
{
    const std::int64_t points = activityMgr().GetActivation(kind, id);
    lab_point->setText(convertkDecimalStyle(points));
    ladder->setPoints(points);
    lab_time->setText(getTimeStringBySeconds(activityMgr().GetLastTime(kind, id)));
}

void ActivityPointController::RankingListCallBack()
{
    // Places count from 0 and the end is included, so this asks for the first ten. The page is
    // pushed at once, without waiting for the answer.
    rankingMgr().ReqActivityRankingList(rankingOf(kind), 0, 9, id);
    pushPage(RankDetailPage, {rankingOf(kind), id});
}

void ActivityPointController::LastRankCallback()
{
    WaitingView::startWaiting();
    // The request and the page name the same choice with different constants: the type here, and
    // rankingOf(kind) for the page.
    rankingMgr().ReqLastActivityRankList(kind == Solo_Alliance ? Alliance_Type : Solo_Type, id);
    // The move to the last ranking is left to whenGranted, so it does not happen in the same
    // breath as the request.
    whenGranted(this, [this] { gotoLastRanklayer(rankingOf(kind)); });
}
