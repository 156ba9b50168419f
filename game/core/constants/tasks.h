#pragma once

// How far a quest that takes its time is.
enum class TaskStates {
    Waitting = 0,
    CanStart = 1,
    Starting = 2,
    Collect = 3,
    AutoComplete = 4,
};

// How far a task, an achievement or a to-do is.
enum class EmpireTaskStates {
    PendingQuest = 0,
    FinishQuest = 1,
    ClaimQuest = 2,
    Expired = 3,
    LockQuest = 4,
};

enum class EmpireTaskKinds {
    construction = 0,
    technology = 1,
    collection = 2,
};
