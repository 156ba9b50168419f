#include "localserver/Handlers.h"
#include "localserver/heroes/draws.h"
#include "proto/GameTask.pb.h"

namespace
{
void soloEvents(Player &player)
{
    const VipDrawEvent draws = vipDrawEvent(player.world);
    tutorial::ActivityEventListPB list;
    auto &event = *list.add_activityeventlist();
    event.set_actid(draws.id);
    event.set_remainingtime(draws.remaining);
    player.send(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, list);
}
}

void eventsRules(Handlers &on)
{
    on.answer(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_LIST, STC_TASK_GET_FESTIVAL_EVENT_LIST_BACK);
    on.on(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST, soloEvents);
    on.answer(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST, STC_REQUEST_ALLIANCE_EVENT_LIST_BACK);
    on.answer(CMD_EVENT_MODULE, CTS_REQUEST_ACTIVITYMONSTERINFO, STC_REQUEST_ACTIVITYMONSTERINFO_BACK);
    on.answer(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_DATA, STC_REQUEST_COMMENT_STAR_DATA_BACK);
    on.answer(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA, STC_REQUEST_GMNOTICEDATA_BACK);
    on.answer(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_DATA, STC_GET_NEWPLAYER_DATA_BACK);
    on.answer(CMD_ROULETTE_MODULE, CTS_REQUEST_ROULETTE_LIST, STC_REQUEST_ROULETTE_LIST_BACK);
    on.answer(CMD_ROULETTE_MODULE, CTS_GET_WHEELS_LIST, STC_GET_WHEELS_LIST_BACK);
    on.answer(CMD_CITY_MODULE, CTS_REQUEST_LIMIT_ACTIVITY, STC_REQUEST_LIMIT_ACTIVITY_BACK);
}
