#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/constants/tasks.h"
#include "game/rules/tasks/TaskTarget.h"
#include "proto/GameTask.fwd.h"
#include <vector>

// A goal that the server watches: a task of the empire or of the day, an achievement, an honour.
struct TaskItem {
    TaskItem() = default;
    explicit TaskItem(const tutorial::TaskPB &);

    int TaskID = 0;
    EmpireTaskStates state = EmpireTaskStates::PendingQuest;
    int star = 0;
    TaskTarget target; // its first

    int DifficultyLv = 0, Priority = 0; // of the empire's
    int integral = 0, jumpID = 0;       // of the day's: its points, and where it is done

    bool operator==(const TaskItem &) const = default;
    bool isFinished() const { return state == EmpireTaskStates::FinishQuest; }
    bool isClaimed() const { return state == EmpireTaskStates::ClaimQuest; }
    // Some that are finished neither head the list nor raise its count.
    bool countsAsFinished() const { return isFinished() && DifficultyLv != TaskType::Uncounted; }
};
using TaskItems = std::vector<TaskItem>;

// What has changed: the list of a category, or one medal.
struct TaskChange {
    int CateID = 0;
    int taskID = 0; // that was claimed
    int MedalID = 0;
    std::vector<int> achievement; // reached, and not celebrated yet
};
using TaskEvents = ModuleEvent<TaskChange>;
