/*
 * Joins the separate kinds of task into one manager. Requests, claims and counts go by category or
 * by the object's id to the kind that owns them: EmpireTasks for the empire, TimedQuests for the
 * rest. The constructor adds the medals and the hall of fame to the buffs as two shares, worked
 * out from the current lists whenever they are asked for.
 */
#include "game/model/tasks/TaskMgr.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/rules/tasks/TaskLT.h"

namespace
{
// Adds up all entries of the bonus, so one that is listed twice counts twice; 0 if it isn't
// listed.
double sumOf(const PairList &bonuses, int bonus)
{
    double sum = 0;
    for (const IdValue &entry : bonuses)
        if (entry.id == bonus)
            sum += entry.value;
    return sum;
}
}

TaskMgr::TaskMgr()
    : firstData({EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK, ONLINE_TASK}, [this] { reportInit(); })
{
    // A medal entry of 5 becomes 0.05 here, while the hall's entries below are passed on
    // undivided.
    buffMgr().addShare(&BonusParts::medals,
                       [this](int bonus, auto &) { return sumOf(GetMedalBuffList(), bonus) / 100; });
    buffMgr().addShare(&BonusParts::hallOfFame, [this](int bonus, auto &) {
        const auto place = getMyHallPointInfo();
        return place && place->score >= HonorLT::LeastScore
                   ? sumOf(HonorLT::getHonorFamebuffList(place->ranking), bonus)
                   : 0;
    });
}

void TaskMgr::Refresh()
{
    // Each base has its own forget, so the calls must name the class; a plain one would be
    // ambiguous.
    EmpireTasks::forget();
    TimedQuests::forget();
    Medals::forget();
    TodoList::forget();
    HonorRecords::forget();
    LimitedChallenge::forget();
    firstData.refreshEventsTrigger();
}

void TaskMgr::InitTask()
{
    for (const int category : {EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK, ONLINE_TASK})
        ReqTaskList(category);
    reqAchievementMedalList();
    sendTodoTasklist();
}

void TaskMgr::ReqTaskList(int category)
{
    if (category == EMPIRE_TASK)
        askForTasks();
    else
        askForQuests(category);
}

std::array<int, 3> TaskMgr::GetAllTaskCateID()
{
    return {EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK};
}

std::vector<ObjectId> TaskMgr::GetHaveFinishTask() const
{
    std::vector<ObjectId> ready;
    for (const TaskItem &task : GetEmpireTasks())
        if (task.isFinished())
            ready.emplace_back(task.TaskID);
    // ONLINE_TASK is left out: a waiting online gift doesn't appear in this list.
    for (const int category : {DAILY_TASK, ALLIANCE_TASK})
        if (const QuestList *list = GetQuestList(category))
            for (const Quest &quest : list->TaskList)
                if (quest.state == TaskStates::Collect)
                    ready.push_back(quest.id);
    return ready;
}

int TaskMgr::GetTaskFinishCount(int category) const
{
    if (category == EMPIRE_TASK)
        return int(std::ranges::count_if(GetEmpireTasks(), &TaskItem::countsAsFinished));
    const QuestList *list = GetQuestList(category);
    return list ? list->finishNum : 0;
}

void TaskMgr::GetTaskReward(ObjectId id)
{
    // A category without a time queue belongs to the empire's tasks, which are claimed by number
    // alone.
    if (TaskLT::GetQuestQueue(int(ItemLibClassify::GetCateIDOID(id.ObjectID))) == NoDefineQue)
        claimTask(int(id.ObjectID));
    else
        claimQuest(id);
}
