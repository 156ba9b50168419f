#include "localserver/Handlers.h"
#include "localserver/Player.h"
#include "proto/QuestPB.pb.h"

namespace
{
void quests(Player &player, const tutorial::QuestCatePB &request)
{
    player.answer(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, request, 0);
}
}

void tasksRules(Handlers &on)
{
    on.on(CMD_QUEST_MODULE, CTS_GET_QUESTLIST, quests);
    on.answer(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST, STC_TASK_GET_TASK_LIST_BACK);
    on.answer(CMD_GAME_TASK, CTS_REQUEST_ACHIEVEMENT_MEDAL_LIST, STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK);
    on.answer(CMD_GAME_TASK, CTS_REQUEST_TODOPRO_LIST, STC_REQUEST_TODOPRO_LIST_BACK);
    on.answer(CMD_GAME_GUILD, CTS_COURSE_UPDATE_STEP, STC_COURSE_UPDATE_STEP_BACK);
}
