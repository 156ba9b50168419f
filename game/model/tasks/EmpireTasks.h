#pragma once
#include "game/core/net/CmdPB.h"
#include "game/model/tasks/TaskItem.h"
#include "proto/GameTask.fwd.h"
#include <set>

// The long line of goals that leads a player from his first farm to an empire, and his achievements, which
// travel with them.
class EmpireTasks : public CmdHandler, public virtual TaskEvents
{
public:
    // In the server's order; none before it has told.
    const TaskItems &GetEmpireTasks() const { return tasks; }
    const TaskItem *GetTaskItem(std::int64_t taskID) const;
    // The nearest to their goal first, the claimed ones last.
    TaskItems GetWallAchievement() const;

protected:
    EmpireTasks();
    ~EmpireTasks() = default;
    void forget();
    void askForTasks();
    void claimTask(int taskID);
    virtual void InitCompleteNotice(int category) = 0;

private:
    void getEmpireTaskListRsp(const tutorial::GroupTaskPB &);
    void getEmpireTaskRewardRsp(const tutorial::GroupTaskPB &);
    void updateEmpireTaskStateRsp(const tutorial::GroupTaskPB &);
    // In the place of the one with its id, or after all others.
    void keep(const tutorial::TaskPB &);

    TaskItems tasks, achievements;
    std::set<int> celebrated; // achievements, since the login
    bool arrived = false;
};
