#include "game/model/events/ActivityMgr.h"

#include <ctime>

#include "engine/time/Scheduler.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/Language.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "proto/GMNoticePB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/MiracleEventPB.pb.h"

ActivityMgr &activityMgr()
{
    return sharedMgr<ActivityMgr>();
}

ActivityMgr::ActivityMgr()
{
    on(CMD_GAME_TASK, STC_TASK_GET_FESTIVAL_EVENT_LIST_BACK, &ActivityMgr::festivalsArrived);
    on(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, &ActivityMgr::soloEventsArrived);
}

std::int64_t ActivityMgr::getServerTimeSeconds() const
{
    return scheduler().unixTime();
}

std::string ActivityMgr::getServerTimeStr(std::int64_t ahead) const
{
    const std::time_t seconds = getServerTimeSeconds() + ahead;
    std::tm moment{};
    localtime_r(&seconds, &moment);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &moment);
    return text;
}

void ActivityMgr::RequestData(soloType event)
{
    constexpr int CommentStar = 30;
    switch (event) {
    case soloType::Solo_Player:
        send(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST);
        sendRequestGEBTime();
        break;
    case soloType::Solo_Buy:
        send(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST);
        break;
    case soloType::Solo_Alliance:
        send(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST);
        break;
    case soloType::Comment_Star: {
        tutorial::EventExistPB question;
        question.set_opid(CommentStar);
        send(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_DATA, question);
        break;
    }
    default:
        break;
    }
}

void ActivityMgr::soloEventsArrived(const tutorial::ActivityEventListPB &list)
{
    heroRecruitID = 0;
    std::int64_t remaining = 0;
    for (const auto &event : list.activityeventlist())
        if (std::to_string(event.actid()).starts_with('9')) {
            heroRecruitID = event.actid();
            remaining = event.remainingtime();
        }
    buyHeroMgr().startVipEventTime(remaining);
    gViewEvent().dispatch(event_solo_event_data);
}

void ActivityMgr::sendRequestGEBTime()
{
    send(CMD_EVENT_MODULE, CTS_REQUEST_ACTIVITYMONSTERINFO);
}

void ActivityMgr::ReqFestival()
{
    screens().startWaiting();
    send(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_LIST);
}

void ActivityMgr::festivalsArrived()
{
    screens().stopWaiting();
    gViewEvent().dispatch(event_new_year_time_back);
}

void ActivityMgr::getNewPlayerData()
{
    send(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_DATA);
}

void ActivityMgr::RequestGameNotice()
{
    tutorial::GMNoticeDataPB request;
    request.set_language(int(savedLanguage()));
    send(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA, request);
    send(CMD_EVENT_MODULE, CTS_REQUEST_SERVICETIME);
}

void ActivityMgr::RequestTutorialSteps()
{
    send(CMD_GAME_GUILD, CTS_COURSE_UPDATE_STEP);
}
