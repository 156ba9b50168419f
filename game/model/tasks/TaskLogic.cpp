/*
 * Picks and orders tasks for the views without keeping anything itself. The recommending methods
 * share first, which walks the empire's tasks with a wanted state and a function that gives a task
 * its place. The list methods work on the tasks they are handed and return copies.
 */
#include "game/model/tasks/TaskLogic.h"
#include "game/core/constants/Build_Cate.h"
#include "game/model/city/CityMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include <optional>

namespace
{
constexpr std::size_t FinishTaskNum = 3;

// The lowest place wins, and of equal ones the earlier in the list: with places 7, 3 and 3 it is
// the second task. Tasks without a place are passed over. The result points into the manager's
// list, so it mustn't be kept across an update from the server.
const TaskItem *first(EmpireTaskStates state, std::optional<int> (*placeOf)(int taskID))
{
    const TaskItem *best = nullptr;
    int bestPlace = 0;
    for (const TaskItem &task : taskMgr().GetEmpireTasks()) {
        const std::optional<int> place = task.state == state ? placeOf(task.TaskID) : std::nullopt;
        if (place && (!best || *place < bestPlace)) {
            best = &task;
            bestPlace = *place;
        }
    }
    return best;
}

// Its building rises, or its technology is researched.
bool isUnderWay(const TaskLT::TaskRow &task)
{
    // One building of the kind under construction is enough. Tasks of other types are compared
    // with the research that is running, and none is under way while nothing is researched.
    if (task.Type == EmpireTaskKinds::construction)
        return std::ranges::any_of(cityMgr().city().GetBuildings(task.JumpID), [](auto *building) {
            return building->state == BlockState::UnderConstruction;
        });
    const TechnologyItem *research = researchInstituteMgr().underWay();
    return research && task.Target.targetOtherID == research->id.ObjectID;
}

void sortDifficultAndPriority(TaskItems &tasks)
{
    std::ranges::stable_sort(
        tasks, {}, [](const TaskItem &task) { return std::pair(task.DifficultyLv, task.Priority); });
}
}

const TaskItem *TaskLogic::GetRecommendTask()
{
    return first(EmpireTaskStates::PendingQuest, TaskLT::GetTaskIndex);
}

const TaskItem *TaskLogic::GetrEecommendFinishTask()
{
    return first(EmpireTaskStates::FinishQuest, TaskLT::GetTaskIndex);
}

const TaskItem *TaskLogic::GetRecommendBattleTask()
{
    return first(EmpireTaskStates::PendingQuest, TaskLT::GetBattleTaskIndex);
}

const TaskItem *TaskLogic::GetFinishRecommendBattleTask()
{
    return first(EmpireTaskStates::FinishQuest, TaskLT::GetBattleTaskIndex);
}

const TaskItem *TaskLogic::GetNextTask()
{
    // It captures nothing, since first takes a plain function pointer.
    const auto placeIfIdle = [](int taskID) {
        const TaskLT::TaskRow *row = TaskLT::GetTask(taskID);
        return row && isUnderWay(*row) ? std::nullopt : TaskLT::GetTaskIndex(taskID);
    };
    const TaskItem *other = first(EmpireTaskStates::PendingQuest, placeIfIdle);
    // When all pending tasks with a place are under way, the best of those is better than none.
    return other ? other : GetRecommendTask();
}

TaskItems TaskLogic::GetFinishedTask(const TaskItems &tasks)
{
    TaskItems finished;
    // Takes the first three in the order given, without sorting.
    for (const TaskItem &task : tasks)
        if (task.countsAsFinished() && finished.size() < FinishTaskNum)
            finished.push_back(task);
    return finished;
}

std::array<TaskItems, 3> TaskLogic::GetCTCList(const TaskItems &tasks)
{
    std::array<TaskItems, 3> groups;
    for (const TaskItem &task : tasks) {
        const TaskLT::TaskRow *row = TaskLT::GetTask(task.TaskID);
        // The type is the index of the group. As an unsigned number a negative type becomes huge,
        // so this one comparison keeps out both ends.
        if (!task.isFinished() && row && std::size_t(row->Type) < groups.size())
            groups[std::size_t(row->Type)].push_back(task);
    }
    for (TaskItems &group : groups)
        sortDifficultAndPriority(group);
    return groups;
}
