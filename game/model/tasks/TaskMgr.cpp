#include "game/model/tasks/TaskMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/objectCateID.h"
#include "proto/GameTask.pb.h"
#include "proto/QuestPB.pb.h"

TaskMgr &taskMgr()
{
    return sharedMgr<TaskMgr>();
}

TaskMgr::TaskMgr()
    : QueueOwner{OnlineQuestProQue, DailyQuestProQue, AllianceQuestProQue},
      firstData({EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK, ONLINE_TASK}, [this] { reportInit(); })
{
    on(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, &TaskMgr::empireTasksArrived);
    on(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, &TaskMgr::questsArrived);
}

void TaskMgr::InitTask()
{
    for (const int category : {EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK, ONLINE_TASK})
        ReqTaskList(category);
    send(CMD_GAME_TASK, CTS_REQUEST_ACHIEVEMENT_MEDAL_LIST);
    send(CMD_GAME_TASK, CTS_REQUEST_TODOPRO_LIST, tutorial::ToDoProTaskGroupPB());
}

void TaskMgr::ReqTaskList(int category)
{
    if (category == EMPIRE_TASK)
        return send(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST, tutorial::GroupTaskPB());
    tutorial::QuestCatePB request;
    request.set_cate(category);
    send(CMD_QUEST_MODULE, CTS_GET_QUESTLIST, request);
}

void TaskMgr::RequestPlayTime()
{
    send(CMD_GAME_TASK, CTS_REQUIST_HONOR_GAME_DURATION, tutorial::GameDurationPB());
}

void TaskMgr::RequestHonorDetailList(std::int64_t playerID)
{
    send(CMD_GAME_TASK, CTS_REQUEST_HONOR_TARGET_FINISH,
         [playerID](CommandMessage &body) { body.WriteInt(playerID); });
}

void TaskMgr::empireTasksArrived()
{
    firstData.notifyEvent(EMPIRE_TASK);
}

void TaskMgr::questsArrived(const tutorial::QuestCatePB &quests)
{
    firstData.notifyEvent(quests.cate());
}
