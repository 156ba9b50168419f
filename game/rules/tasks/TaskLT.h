#pragma once
#include "game/core/constants/queues.h"
#include "game/core/constants/shops.h"
#include "game/core/constants/tasks.h"
#include "game/core/tables/TableCell.h"
#include "game/rules/tasks/TaskTarget.h"
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class TableReader;

// In a table: "357=0=600,358=0=600", each an object, a number without meaning, and the amount.
struct Prize {
    PairList goods;
};
bool readCell(std::string_view cell, Prize &);
inline const PairList &thingsIn(const Prize &prize)
{
    return prize.goods;
}

// The tables of the tasks and quests. An id without a row gives nothing.
struct TaskLT {
    // --- The empire's tasks
    struct TaskRow {
        int TaskID = 0;
        EmpireTaskKinds Type = EmpireTaskKinds::construction;
        int PTID = 0; // the one before it in its series
        TaskTarget Target;
        Prize prize;
        int JumpID = 0, BuildingLv = 0; // where it is done: a building below that level, or a screen
        int DifficultyLv = 0, Priority = 0;
        void read(TableReader &);
    };
    static const std::map<int, TaskRow> &Task();
    static const TaskRow *GetTask(std::int64_t taskID);
    static PairList GetTaskReward(std::int64_t taskID);
    // Its place in the order in which tasks, or those of battle, are recommended; the first is 1.
    static std::optional<int> GetTaskIndex(int taskID);
    static std::optional<int> GetBattleTaskIndex(int taskID);
    static std::string GetBattleTaskIcon(int taskID);

    // --- Quests
    struct QuestRow {
        int Index = 0;
        std::int64_t NeedTime = 0;
        PairList Result;
        double Rate = 1; // its share of its category
        void read(TableReader &);
    };
    static const std::map<int, QuestRow> &Quest();
    static std::int64_t GetQuestNeedTime(std::int64_t questID);
    // Experience and resources grow with the castle, but not those of the online gift.
    static PairList GetQuestReward(std::int64_t questID, int castleLevel);
    struct RefreshRow {
        int Index = 0;
        IdValue Cond; // what other quests cost
        std::int64_t NeedTime = 0;
        int BaseCount = 0;
        void read(TableReader &);
    };
    static const RefreshRow *GetQuestRefresh(int category);
    // NoDefineQue for what is no category of quests.
    static QueueType GetQuestQueue(int category);
    static std::optional<Vip_cate> GetAutoCompleteRight(int category);

    // --- The chests of the day's to-do list, in their order
    struct ChestRow {
        int Points = 0;
        std::vector<int> CityLv; // from and to
        PairList Awards;
        void read(TableReader &);
    };
    static std::vector<ChestRow> AnalysisReWard(int castleLevel);

    // --- Where a task of a limited challenge is done
    struct ChallengeRow {
        int TaskID = 0, BuildID = 0, Lv = 0;
        void read(TableReader &);
    };
    static const ChallengeRow *GetLimitedChallengeIndexByTaskID(int taskID);
};
