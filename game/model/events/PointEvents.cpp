/*
 * Asks the server for the timed events and keeps each answer until the next one replaces it. The
 * player's list also yields the hero draw and the monster festival, which live in fields of their
 * own. The queries look an event up by kind and id and fall back to zero or empty. When the
 * festival's monsters come is worked out from two answers, the player's list and the daily
 * windows, so both must have arrived. Views hear of news through events.
 */
#include "game/model/events/PointEvents.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/Manager.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "proto/GameTask.pb.h"
#include "proto/MiracleEventPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// The question for the store visit's data and the claim of its reward carry the same message.
tutorial::EventExistPB storeVisit()
{
    tutorial::EventExistPB event;
    event.set_opid(30);
    return event;
}

std::optional<std::int64_t> secondOfDay(const std::string &time)
{
    const auto seconds = convertToSecondByTimeStr(time, true);
    if (!seconds)
        return {};
    // What the converter makes of the epoch is taken off, so an offset that it puts into both
    // readings cancels out.
    return *seconds - *convertToSecondByTimeStr("1970-01-01 00:00:00");
}

std::vector<PointEvent> eventsOf(const tutorial::ActivityEventListPB &list)
{
    return {list.activityeventlist().begin(), list.activityeventlist().end()};
}
}

PointEvents::PointEvents()
{
    on(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, &PointEvents::RequestSoloEventRsp);
    on(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_EVENT_LIST_BACK, &PointEvents::RequestAllianceSoloEventRsp);
    on(CMD_GAME_TASK, STC_TASK_GET_FESTIVAL_EVENT_LIST_BACK, &PointEvents::FestivalRsp);
    onGranted(CMD_GAME_TASK, STC_TASK_GET_FESTIVAL_EVENT_REWARD_BACK, &PointEvents::RequestOpenNewyearBoxRsp);
    on(CMD_EVENT_MODULE, STC_REQUEST_ACTIVITYMONSTERINFO_BACK, &PointEvents::ReadGEBTimeRsp);
    on(CMD_EVENT_MODULE, STC_REQUEST_COMMENT_STAR_DATA_BACK, &PointEvents::RequestCommentStarActivityDataRsP);
}

// The monsters' windows and the recruitment callback stay as they are.
void PointEvents::forgetEvents()
{
    soloEvent_.clear();
    allianceSoloEvent_.clear();
    newyearEvent_.clear();
    ActiveHeroRecruitID = geb_sign = geb_point = 0;
    isCommentStar = false;
    comment_star_reward.clear();
}

void PointEvents::RequestData(soloType kind)
{
    switch (kind) {
    case Solo_Player:
        RequestSoloEvent();
        // The monsters' windows are asked for along with the list, since GetGEBRefreshTime needs
        // both.
        return sendRequestGEBTime();
    case Solo_Buy:
        return RequestSoloEvent();
    case Solo_Alliance:
        fetch(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST);
        return;
    case Comment_Star:
        fetch(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_DATA, storeVisit());
        return;
    case Throne_War:
        return;
    }
}

void PointEvents::RequestSoloEvent()
{
    fetch(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST);
}

void PointEvents::RequestSoloEventRsp(const tutorial::ActivityEventListPB &list)
{
    // The old list and draw are set aside to tell at the end whether anything has changed.
    const std::vector<PointEvent> before = std::exchange(soloEvent_, {});
    const std::int64_t recruitBefore = std::exchange(ActiveHeroRecruitID, 0);
    // Cleared first, so a list without the festival leaves no stale id; the points keep their last
    // value.
    geb_sign = 0;
    std::int64_t recruitTime = 0;
    for (const auto &sent : list.activityeventlist()) {
        // An id whose decimal form begins with 9 is the hero draw: 9012 is one, 1902 isn't. It
        // stays out of soloEvent_, while any other event is stored by the condition below,
        // whatever its class.
        if (std::to_string(sent.actid()).starts_with('9')) {
            ActiveHeroRecruitID = sent.actid();
            recruitTime = sent.remainingtime();
        } else if (soloEvent_.emplace_back(sent).eventClass() == EventClass::MonsterFestival) {
            geb_sign = sent.actid();
            geb_point = sent.activation();
        }
    }
    // Called for every list, even an unchanged one, because the seconds left differ each time; 0
    // tells that no draw is on.
    if (recruitment)
        recruitment(recruitTime);
    if (soloEvent_ != before || ActiveHeroRecruitID != recruitBefore)
        gViewEvent().dispatch(event_solo_event_data, SoloEventData{Solo_Player});
}

void PointEvents::RequestAllianceSoloEventRsp(const tutorial::ActivityEventListPB &list)
{
    if (takeOver(allianceSoloEvent_, eventsOf(list)))
        gViewEvent().dispatch(event_solo_event_data, SoloEventData{Solo_Alliance});
}

const std::vector<PointEvent> &PointEvents::events(soloType kind) const
{
    // Static, because the caller gets a reference that must outlive this call.
    static const std::vector<PointEvent> none;
    return kind == Solo_Player ? soloEvent_ : kind == Solo_Alliance ? allianceSoloEvent_ : none;
}

const PointEvent *PointEvents::findEvent(soloType kind, std::int64_t id) const
{
    // The pointer leads into the stored list and must not be kept past the next answer, which
    // replaces it.
    return findBy(events(kind), id, &PointEvent::actID);
}

const PointEvent *PointEvents::runningEvent(EventClass wanted) const
{
    for (const PointEvent &event : soloEvent_)
        if (event.eventClass() == wanted && event.remaining() > 0)
            return &event;
    return nullptr;
}

std::int64_t PointEvents::GetLastTime(soloType kind, std::int64_t id) const
{
    const PointEvent *event = findEvent(kind, id);
    return event ? event->remaining() : 0;
}

std::int64_t PointEvents::GetActivation(soloType kind, std::int64_t id) const
{
    const PointEvent *event = findEvent(kind, id);
    return event ? event->activation : 0;
}

std::vector<PointEvent::Milestone> PointEvents::GetRewardList(soloType kind, std::int64_t id) const
{
    const PointEvent *event = findEvent(kind, id);
    return event ? event->claimPrizeGroup : std::vector<PointEvent::Milestone>();
}

std::vector<int> PointEvents::GetTaskList(soloType kind, std::int64_t id) const
{
    std::vector<int> tasks;
    if (const PointEvent *event = findEvent(kind, id))
        for (const PointEvent::Task &task : event->taskGroup)
            tasks.push_back(task.TaskID);
    return tasks;
}

std::int64_t PointEvents::GetShortTime() const
{
    // 0 means that none is found yet, so running events with 500 and 300 seconds left give 300,
    // and none at all gives 0.
    std::int64_t shortest = 0;
    for (const soloType kind : {Solo_Player, Solo_Alliance})
        for (const PointEvent &event : events(kind)) {
            // The player's recharge event is left out of the count; the alliance's events all take
            // part.
            const bool inHub = kind == Solo_Alliance || event.eventClass() != EventClass::RechargeGiveBack;
            if (inHub && event.remaining() > 0 && (shortest == 0 || event.remaining() < shortest))
                shortest = event.remaining();
        }
    return shortest;
}

void PointEvents::sendRequestGEBTime()
{
    fetch(CMD_EVENT_MODULE, CTS_REQUEST_ACTIVITYMONSTERINFO);
}

void PointEvents::ReadGEBTimeRsp(const tutorial::acMonsterLiveTimeListPB &reply)
{
    std::vector<Window> windows;
    for (const auto &sent : reply.acmonsterinfolist())
        if (const auto begin = secondOfDay(sent.begintime()), end = secondOfDay(sent.endtime()); begin && end)
            windows.push_back({*begin, *end});
    // An answer without a usable window leaves the earlier ones in force.
    if (!windows.empty())
        acMonsterInfoList = std::move(windows);
}

std::optional<PointEvents::GEBRefresh> PointEvents::GetGEBRefreshTime() const
{
    // Without a festival geb_sign is 0, which finds no event and so no time.
    const std::int64_t festivalLeft = GetLastTime(Solo_Player, geb_sign);
    if (acMonsterInfoList.empty() || festivalLeft == 0)
        return {};
    const std::int64_t now = activityMgr().secondOfDay();
    // The first window that hasn't ended is taken, which relies on the server sending them in the
    // order of the day.
    const auto next =
        std::ranges::find_if(acMonsterInfoList, [now](Window each) { return now <= each.endTime; });
    const bool today = next != acMonsterInfoList.end();
    // In a window from 36000 to 39600, at 37000, 2600 seconds are left. At exactly 36000 the
    // branch below answers with a wait of 0.
    if (today && next->beginTime < now)
        return GEBRefresh{next->endTime - now, true};
    // Once today's windows are over, the first of tomorrow counts: at 80000, with a begin at
    // 36000, the wait is 86400 + 36000 - 80000 = 42400.
    const std::int64_t wait = (today ? next->beginTime : ONE_DAY_SEC + acMonsterInfoList[0].beginTime) - now;
    // The festival ends before the monsters would come again.
    if (festivalLeft < wait)
        return {};
    return GEBRefresh{wait, false};
}

void PointEvents::askForFestival()
{
    fetch(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_LIST);
}

void PointEvents::ReqFestival()
{
    screens().startWaiting();
    askForFestival();
}

void PointEvents::FestivalRsp(const tutorial::ActivityEventListPB &list)
{
    if (takeOver(newyearEvent_, eventsOf(list)))
        gViewEvent().dispatch(event_new_year_time_back);
}

void PointEvents::openNewyearBox(std::int64_t id)
{
    tutorial::FestivalEventOpenBoxPB request;
    request.set_actid(id);
    send(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_REWARD, request);
}

void PointEvents::RequestOpenNewyearBoxRsp(const tutorial::FestivalEventOpenBoxPB &reply)
{
    // Only the points of the festival whose box was opened change; the event goes out even if its
    // id isn't in the list.
    for (PointEvent &festival : newyearEvent_)
        if (festival.actID == reply.actid())
            festival.activation = reply.integral();
    gViewEvent().dispatch(event_open_newyear_box_back);
}

void PointEvents::RequestCommentStarReward()
{
    send(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_REWARD, storeVisit());
}

void PointEvents::RequestCommentStarActivityDataRsP(const tutorial::EventExistPB &reply)
{
    // Any error in the answer means that the visit isn't on offer, and the reward is emptied with
    // it.
    const bool isOpen = reply.err() == Err_None, opens = takeOver(isCommentStar, isOpen);
    // takeOver has to stand left of the ||: on the right it would be skipped whenever opens is
    // true, and the new reward would not be stored.
    if (takeOver(comment_star_reward, isOpen ? countsOf(reply.reward()) : ObjectCounts()) || opens)
        gViewEvent().dispatch(event_solo_event_data, SoloEventData{Comment_Star});
}
