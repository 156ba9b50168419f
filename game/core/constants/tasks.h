#pragma once

// Tasks of the empire that something names. The next ones of their series follow each.
inline constexpr int RaiseTheCastle = 610001, BuildAFarm = 611801, BuildASawmill = 611901,
                     BuildAQuarry = 612001, BuildAnOreMine = 612101;
inline constexpr int StudyPloughs = 623301, ShieldWall = 650101, ToArms = 650501, HarvestTime = 660001,
                     GoodNeighbours = 660101, HarvestFood = 670101;

// Achievements, by the names that players read. The other four levels follow each.
inline constexpr int MasterBuilderAchievement = 710101, GathererAchievement = 710201,
                     IronWallAchievement = 710301, MasterSmithAchievement = 710401,
                     MonsterHunterAchievement = 710601;
// What the first of them unlocks.
inline constexpr int MasterBuilderMedal = 720101, GathererMedal = 720201, IronWallMedal = 720301,
                     MasterSmithMedal = 720401, MonsterHunterMedal = 720601, DrillmasterMedal = 720701,
                     WarlordMedal = 720801, RaiderMedal = 721001, MentorMedal = 721201;

inline constexpr int FirstCourse = 700000; // of the tutorial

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
