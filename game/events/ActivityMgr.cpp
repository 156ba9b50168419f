/*
 * Asks the server for the data of one kind of event and tells the server's time, as a number or as
 * text. The methods only send; none of them waits for an answer or reads one.
 */
#include "game/events/ActivityMgr.h"

#include <ctime>

#include "engine/time/Scheduler.h"
#include "game/core/ModuleMgr.h"
#include "game/net/CmdPB.h"
#include "proto/MiracleEventPB.pb.h"

ActivityMgr &activityMgr()
{
    return sharedMgr<ActivityMgr>();
}

std::int64_t ActivityMgr::getServerTimeSeconds() const
{
    return scheduler().unixTime();
}

std::string ActivityMgr::getServerTimeStr() const
{
    const std::time_t seconds = getServerTimeSeconds();
    // localtime_r fills this struct of our own, so no buffer is shared with other callers; the
    // text is in the device's time zone.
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
        // Solo events take two requests, this one to another module.
        sendRequestGEBTime();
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
    // Other kinds send nothing.
    default:
        break;
    }
}

void ActivityMgr::sendRequestGEBTime()
{
    send(CMD_EVENT_MODULE, CTS_REQUEST_ACTIVITYMONSTERINFO);
}
