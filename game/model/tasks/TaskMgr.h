#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/ModuleMgr.h"
#include "game/model/tasks/EmpireTasks.h"
#include "game/model/tasks/HonorRecords.h"
#include "game/model/tasks/Medals.h"
#include "game/model/tasks/TimedQuests.h"
#include "game/model/tasks/TodoList.h"
#include "game/model/tasks/spare/LimitedChallenge.h"
#include <array>
#include <vector>

// All that the player is asked to do, and what he has earned by it. Each kind is a class of its own; here
// stands what they have in common.
class TaskMgr : public Manager,
                public EmpireTasks,
                public TimedQuests,
                public Medals,
                public TodoList,
                public HonorRecords,
                public LimitedChallenge
{
public:
    TaskMgr();
    void Refresh() override;

    void InitTask();
    // A category: EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK or ONLINE_TASK.
    void ReqTaskList(int category);
    // Those of the task screen.
    static std::array<int, 3> GetAllTaskCateID();

    // The tasks and quests whose rewards wait, the empire's first.
    std::vector<ObjectId> GetHaveFinishTask() const;
    int GetTaskFinishCount(int category) const;
    // Of a task, a quest or an achievement. The answer ends the wait.
    void GetTaskReward(ObjectId);

private:
    void InitCompleteNotice(int category) override { firstData.notifyEvent(category); }

    CMPEventsTrigger<int> firstData; // by category
};

inline constexpr auto &taskMgr = sharedMgr<TaskMgr>;
