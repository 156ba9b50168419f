/*
 * Keeps the empire's tasks and the achievements in step with the server, in two lists that keep
 * fills by the type of an entry. A full list replaces both, a claim's reply removes what was
 * claimed and adds what follows, and a progress notice updates single entries. Notices count only
 * once a full list has arrived. Listeners hear of changes through TaskChange events.
 */
#include "game/model/tasks/EmpireTasks.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/tasks/TimedQuests.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/rules/tasks/TaskLT.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"
#include <limits>
#include <tuple>

namespace
{
// A task that the tables don't know comes after all others.
TaskItem empireTask(const tutorial::TaskPB &entry)
{
    TaskItem task(entry);
    const TaskLT::TaskRow *row = TaskLT::GetTask(task.TaskID);
    // The highest number puts an unknown task last, as lists are sorted with low difficulty first.
    task.DifficultyLv = row ? row->DifficultyLv : std::numeric_limits<int>::max();
    task.Priority = row ? row->Priority : 0;
    // Must come after the table's value, which it replaces: countsAsFinished knows these tasks by
    // this mark.
    if (entry.tasktype() == TaskType::Uncounted)
        task.DifficultyLv = TaskType::Uncounted;
    return task;
}

void announceFinished(int taskID)
{
    toastFinished(EMPIRE_TASK);
    playSoundDeffect(Sound::TimeOver);
    dataAnalysisMgr().FinishEmpireTask(taskID);
}
}

EmpireTasks::EmpireTasks()
{
    on(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, &EmpireTasks::getEmpireTaskListRsp);
    onGranted(CMD_GAME_TASK, STC_TASK_CLAIM_PRIZE_BACK, &EmpireTasks::getEmpireTaskRewardRsp);
    on(CMD_GAME_TASK, STC_SYN_CLIENT_TASK_PROCESS, &EmpireTasks::updateEmpireTaskStateRsp);
}

void EmpireTasks::forget()
{
    tasks.clear();
    achievements.clear();
    celebrated.clear();
    // Until the next full list, progress notices are dropped again.
    arrived = false;
}

const TaskItem *EmpireTasks::GetTaskItem(std::int64_t taskID) const
{
    return findBy(tasks, taskID, &TaskItem::TaskID);
}

TaskItems EmpireTasks::GetWallAchievement() const
{
    TaskItems wall = achievements;
    std::ranges::stable_sort(wall, {}, [](const TaskItem &each) {
        // Compared from left to right, with false before true. The ratio is negated so that 0.9
        // comes before 0.4; at equal ratios the finished ones lead, and remaining ties keep the
        // server's order.
        return std::tuple(each.isClaimed(), -each.target.ratio(), !each.isFinished());
    });
    return wall;
}

void EmpireTasks::askForTasks()
{
    fetch(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST, tutorial::GroupTaskPB());
}

void EmpireTasks::claimTask(int taskID)
{
    tutorial::TaskPB request;
    request.set_taskid(taskID);
    send(CMD_GAME_TASK, CTS_TASK_CLAIM_PRIZE, request);
}

void EmpireTasks::keep(const tutorial::TaskPB &entry)
{
    const bool isAchievement = entry.tasktype() == TaskType::Achievement;
    TaskItems &list = isAchievement ? achievements : tasks;
    // Replacing in place keeps the order of the list. Achievements skip the task tables and keep 0
    // as difficulty and priority.
    auto *known = findBy(list, entry.taskid(), &TaskItem::TaskID);
    (known ? *known : list.emplace_back()) = isAchievement ? TaskItem(entry) : empireTask(entry);
}

void EmpireTasks::getEmpireTaskListRsp(const tutorial::GroupTaskPB &reply)
{
    const auto before = std::pair(std::exchange(tasks, {}), std::exchange(achievements, {}));
    for (const tutorial::TaskPB &entry : reply.taskgroup())
        keep(entry);
    // The first list is announced even when it is empty, a later one only if something in it
    // differs.
    if (!std::exchange(arrived, true) || std::pair(tasks, achievements) != before)
        dispatchModuleEvent({.CateID = EMPIRE_TASK});
    InitCompleteNotice(EMPIRE_TASK);
}

void EmpireTasks::getEmpireTaskRewardRsp(const tutorial::GroupTaskPB &reply)
{
    const int claimed = reply.taskid();
    // Removal comes before the new entries are kept, or an entry that came back with the same id
    // would be lost.
    std::erase_if(tasks, [=](const TaskItem &task) { return task.TaskID == claimed; });
    if (const auto won = std::ranges::find(achievements, claimed, &TaskItem::TaskID);
        won != achievements.end()) {
        won->state = EmpireTaskStates::ClaimQuest;
        // A claimed achievement leaves the wall unless it is of the top level, which stays there
        // as claimed.
        if (achievementLevel(claimed) != TopAchievementLevel)
            achievements.erase(won);
    }
    for (const tutorial::TaskPB &entry : reply.taskgroup())
        keep(entry);
    dispatchModuleEvent({.CateID = EMPIRE_TASK, .taskID = claimed});
}

void EmpireTasks::updateEmpireTaskStateRsp(const tutorial::GroupTaskPB &notice)
{
    if (!arrived)
        return;
    TaskChange change{.CateID = EMPIRE_TASK};
    for (const tutorial::TaskPB &entry : notice.taskgroup()) {
        if (EmpireTaskStates(entry.status()) == EmpireTaskStates::FinishQuest) {
            // Looked up before keep overwrites the old state. Only the step from pending to
            // finished is announced, so a repeated notice stays silent. Achievements aren't in
            // this list and go into the event instead, once each until forget.
            const TaskItem *before = GetTaskItem(entry.taskid());
            if (before && before->state == EmpireTaskStates::PendingQuest)
                announceFinished(entry.taskid());
            if (entry.tasktype() == TaskType::Achievement && celebrated.insert(entry.taskid()).second)
                change.achievement.push_back(entry.taskid());
        }
        keep(entry);
    }
    dispatchModuleEvent(change);
}
