/*
 * Keeps a new player's event as a map from kind to progress, rebuilt in full from each list the
 * server sends, asked for or not. The queries read that map alone, so a kind that setEventList
 * drops has no stages, time or presents afterwards. Claiming a reward changes nothing here; a
 * stage counts as taken once a later list says so.
 */
#include "game/model/events/NewPlayerEvent.h"
#include "engine/base/find.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/rules/events/ActivityLT.h"
#include "proto/MiracleEventPB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

NewPlayerEvent::NewPlayerEvent()
{
    onGranted(CMD_EVENT_MODULE, STC_GET_NEWPLAYER_DATA_BACK, &NewPlayerEvent::getNewPlayerDataRsp);
    onGranted(CMD_EVENT_MODULE, STC_GET_NEWPLAYER_REWARD_BACK, &NewPlayerEvent::getNewPlayerRewardDataRsp);
    onGranted(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT, &NewPlayerEvent::synNewPlayerDataRsp);
}

void NewPlayerEvent::getNewPlayerData()
{
    fetch(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_DATA);
}

void NewPlayerEvent::getNewPlayerRewardData(int id)
{
    tutorial::NewPlayerEventListPB request;
    request.set_id(id);
    send(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_REWARD, request);
}

void NewPlayerEvent::getNewPlayerDataRsp(const tutorial::NewPlayerEventListPB &reply)
{
    setEventList(reply);
    gViewEvent().dispatch(event_new_event_data_open_back);
}

void NewPlayerEvent::synNewPlayerDataRsp(const tutorial::NewPlayerEventListPB &news)
{
    setEventList(news);
}

void NewPlayerEvent::setEventList(const tutorial::NewPlayerEventListPB &list)
{
    // The old map is kept for the comparison at the end, so a list that leaves the map equal
    // raises no event.
    const auto before = std::exchange(eventList_, {});
    const std::int64_t now = activityMgr().getServerTimeSeconds();
    for (const auto &sent : list.eventlist()) {
        // Types outside the known range are skipped before they can become a key.
        if (sent.type() < int(NewEvent_Login) || sent.type() > int(NewEvent_Achievement))
            continue;
        NewPlayerProgress &kind = eventList_[NewActivityType(sent.type())];
        // Each entry of the list is one stage; the first of a kind sets the value and the time for
        // them all.
        if (kind.stages.empty()) {
            // If the end was 1000 seconds ago, 86400 - 1000 = 85400 seconds are left. An
            // unreadable end counts as 0.
            const std::int64_t end = convertToSecondByTimeStr(sent.endtime()).value_or(0);
            kind.value = sent.value();
            kind.time = TimeInfo(std::max<std::int64_t>(0, end + ONE_DAY_SEC - now));
        }
        kind.stages.push_back({sent.id(), sent.stage(), sent.receive()});
    }
    // The presents for coming every day wait until they are taken.
    std::erase_if(eventList_, [](const auto &entry) {
        const bool allTaken = std::ranges::all_of(entry.second.stages, &NewPlayerProgress::Stage::receive);
        return entry.second.time.remaining() == 0 && (entry.first != NewEvent_Login || allTaken);
    });
    if (eventList_ != before)
        gViewEvent().dispatch(event_new_event_data_back);
}

std::vector<NewActivityType> NewPlayerEvent::getEventKinds() const
{
    std::vector<NewActivityType> kinds;
    for (const auto &[kind, progress] : eventList_)
        kinds.push_back(kind);
    return kinds;
}

int NewPlayerEvent::countPresents(NewActivityType besides) const
{
    std::ptrdiff_t waiting = 0;
    for (const auto &[kind, progress] : eventList_)
        if (kind != NewEvent_Achievement && kind != besides)
            waiting += std::ranges::count_if(progress.stages, [&progress](const auto &stage) {
                // A stage without a row in the table isn't counted; one that needs 5 counts from a
                // value of 5 on.
                const NewEventRow *row = ActivityLT::newEventStage(stage.id);
                return row && !stage.receive && progress.value >= row->Value;
            });
    return int(waiting);
}

const NewPlayerProgress &NewPlayerEvent::getEventListValueByType(NewActivityType kind) const
{
    return valueIn(eventList_, kind);
}
