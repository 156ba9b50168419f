/*
 * Provides the hub's rows: point events, the store comment and the throne war. An event row asks
 * for its ranking as soon as it is made, and a tap opens the event's page at once if the ranking
 * is there, or else waits for the ranking manager's news. The throne row works out its phase from
 * two countdowns, one until the war and one until its end, and isDue uses the same two to tell the
 * hub whether the row belongs in the list.
 */
#include "game/screens/events/hub/hubRows.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/Panel.h"
#include "game/core/Launcher.h"
#include "game/core/ObjectCount.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/events/eventLooks.h"
#include "game/screens/events/points/ActivityPointController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"

namespace
{
const MapPoint ThroneTile(350, 350);

std::int64_t untilWar()
{
    // No countdown counts as 0, which callers read as no war ahead.
    const TimeInfo *time = throneWarMgr().getThroneCountdown();
    return time ? time->remaining() : 0;
}

std::int64_t warLeft()
{
    const auto tile = worldMapMgr().GetPointData(ThroneTile);
    const ThroneRecord *throne = tile ? tile->throneData.get() : nullptr;
    // Yields 0 unless the tile's data is there, holds a throne with a status other than 0, and has
    // a war time.
    return throne && throne->status != 0 && throne->warTimeInfo ? throne->warTimeInfo->remaining() : 0;
}

void gotoComment()
{
    activityMgr().RequestData(Comment_Star);
    activityMgr().RequestCommentStarReward();
    // Only web addresses are handed to the phone; with anything else the hub just closes.
    if (const std::string &store = Launcher.DiscussAddress;
        store.starts_with("http://") || store.starts_with("https://"))
        phone().outside.openAddress(store);
    gNavigationController()->popViewController();
}

void btngotoWorldMap()
{
    jumpToTile(ThroneTile);
}
}

ActivityTypeCell::ActivityTypeCell(soloType kind, std::int64_t id, std::function<void()> ended)
    : kind(kind), id(id)
{
    const EventLook look = lookOf(kind, id);
    UseCSBFile("activity_type_cell.csb");
    part<Sprite>("img_event").setPicture(look.icon);
    part<Label>("lab_event").setText(i18n(look.title));
    part<Label>("lab_point_title").setText(i18n(look.pointsTitle));
    part<Panel>("btn_goto").onTap([this] { btnToCheck(); });
    initData();

    rankingMgr().ReqActivityRankingList(rankingOf(kind), 0, 9, id);
    // Ranking news also comes without a tap, for instance after the request above; isAwaited makes
    // sure that only a waiting tap opens the page.
    rankingMgr().addModuleEventListener(this, [this](auto &) {
        if (isAwaited)
            openEvent();
    });
    gViewEvent().on(this, event_solo_event_data, [this] { initData(); });
    every(1, [this, ended] {
        initData();
        // The lambda captures this and not the parameters of the same name, hence this->.
        if (activityMgr().GetLastTime(this->kind, this->id) == 0)
            ended();
    });
}

void ActivityTypeCell::initData()
{
    lab_point->setText(convertkDecimalStyle(activityMgr().GetActivation(kind, id)));
    lab_time->setText(getTimeStringBySeconds(activityMgr().GetLastTime(kind, id)));
}

void ActivityTypeCell::btnToCheck()
{
    // Sent on each tap, even if the page can open straight away with what is known.
    activityMgr().RequestData(kind);
    if (!openEvent())
        WaitingView::startWaiting();
}

bool ActivityTypeCell::openEvent()
{
    // Set while the ranking is missing and cleared once it is there, so later ranking news doesn't
    // open the page again.
    isAwaited = !rankingMgr().GetRankList(rankingOf(kind), id);
    if (isAwaited)
        return false;
    openAs<ActivityPointController>(ActivityPointController::keyOf(kind), kind, id);
    return true;
}

CommentStarCell::CommentStarCell()
{
    UseCSBFile("activity_comment_cell.csb");
    const ObjectCounts &reward = activityMgr().GetCommentStarReward();
    // The reward list can still be empty; the offer then shows 0.
    part<Label>("lab_offer")
        .setText(i18n("comment_star_desc", {{"count", reward.empty() ? 0 : reward.front().count}}));
    part<Button>("btn_commentStar").onTap(gotoComment);
    // This only hides or shows the row; the hub decides at its next refresh whether it stays in
    // the list.
    gViewEvent().on(this, event_solo_event_data,
                    [this] { setVisible(activityMgr().GetCommentStarStatus()); });
}

ThroneWarCell::ThroneWarCell()
{
    UseCSBFile("activity_type_cell.csb");
    part<Sprite>("img_event").setPicture("Icon_activity_throneHD.png");
    part<Label>("lab_event").setText(i18n("Throne_war_title"));
    // The layout is shared with the event rows; here the jump button is shown in place of
    // img_right.
    part("img_right").setVisible(false);
    part("btn_jump").setVisible(true);
    for (const char *way : {"btn_goto", "btn_jump"})
        part<Panel>(way).onTap(btngotoWorldMap);
    refreshTime();
    every(1, [this] { refreshTime(); });
}

bool ThroneWarCell::isDue()
{
    return untilWar() > 0 || warLeft() > 0;
}

void ThroneWarCell::refreshTime()
{
    // A war ahead goes before one under way. With untilWar 90 the row counts down 90 seconds to
    // the beginning; with untilWar 0 and warLeft 600 it counts down to the end; with both at 0 it
    // says that the war is over.
    const bool ahead = untilWar() > 0;
    lab_state->setText(i18n(ahead ? "Throne_war_state_4" : "Throne_war_state_3"));
    lab_time_title->setText(i18n(ahead ? "activity_begin_time" : "activity_ending_time"));
    lab_time->setText(isDue() ? getTimeStringBySeconds(ahead ? untilWar() : warLeft())
                              : i18n("Throne_war_end"));
}
