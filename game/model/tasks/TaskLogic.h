#pragma once
#include "game/model/tasks/TaskItem.h"
#include <array>

// Which of the empire's tasks the player is shown first.
struct TaskLogic {
    // The first of the tables' order that is still to do, and the first that is done; the same of the tasks
    // of battle. Nothing when there is none.
    static const TaskItem *GetRecommendTask();
    static const TaskItem *GetrEecommendFinishTask();
    static const TaskItem *GetRecommendBattleTask();
    static const TaskItem *GetFinishRecommendBattleTask();
    // The first that is still to do and not yet under way: what is built or researched gives way to the next.
    static const TaskItem *GetNextTask();

    // Those that head the list.
    static TaskItems GetFinishedTask(const TaskItems &);
    // The others by their EmpireTaskKinds, the easiest first.
    static std::array<TaskItems, 3> GetCTCList(const TaskItems &);
};
