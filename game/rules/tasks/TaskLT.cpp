/*
 * Reads the tables of tasks, quests, refreshes, challenges and chests into one shared Tables
 * object and answers lookups from it. The read methods turn table lines into rows and report bad
 * cells, so the lookups further down can index and cast without checking again. Tasks load before
 * the two recommendation orders, which are checked against them. Quest rewards are the one answer
 * that is computed: they are copied and then scaled by the castle's level.
 */
#include "game/rules/tasks/TaskLT.h"
#include "engine/base/find.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <unordered_map>

namespace
{
struct OrderRow {
    int Index = 0, TaskID = 0;
    std::string BuildID;

    void read(TableReader &cell) { cell("TaskID", TaskID).once()("Index", Index)("BuildID", BuildID); }
};
using Order = std::unordered_map<int, OrderRow>; // by task

// Makes sure that a band has both its ends. GetRewardRatio and AnalysisReWard index CityLv[0] and
// CityLv[1] without looking at the size.
void expectBand(const TableReader &cell, const std::vector<int> &levels)
{
    if (levels.size() != 2)
        cell.mistake("CityLv: wants a first and a last level");
}

struct RatioRow {
    std::vector<int> CityLv;
    double ExpRatio = 1, ResourceRatio = 1;

    void read(TableReader &cell)
    {
        cell("CityLv", CityLv).once()("ExpRatio", ExpRatio)("ResourceRatio", ResourceRatio);
        expectBand(cell, CityLv);
    }
};

// Members are initialized in the order in which they are declared, and readOrder looks into tasks.
// So tasks must stay above recommended and battles.
struct Tables {
    std::map<int, TaskLT::TaskRow> tasks = readTable("L_Task", &TaskLT::TaskRow::TaskID);
    Order recommended = readOrder("L_TaskIndex"), battles = readOrder("L_BattleTaskIndex");
    std::map<int, TaskLT::QuestRow> quests;
    std::map<int, TaskLT::RefreshRow> refreshes;
    std::map<int, TaskLT::ChallengeRow> challenges =
        readTable("L_LimitedChallengeIndex", &TaskLT::ChallengeRow::TaskID);
    std::vector<RatioRow> ratios = readTable<RatioRow>("L_QuestRatio");
    std::vector<TaskLT::ChestRow> chests = readTable<TaskLT::ChestRow>("L_DailyMaterAward");

    Tables()
    {
        // The three kinds of quests share one map, so an Index must be unique across all three
        // tables: a later row would replace an earlier one.
        for (const char *table : {"L_DailyQuest", "L_AllianceQuest", "L_OnlineQuest"})
            for (auto &row : readTable<TaskLT::QuestRow>(table))
                quests[row.Index] = row;
        // The table numbers its rows 0 and 1, but callers ask by category, so the rows are filed
        // under the category instead.
        for (auto &row : readTable<TaskLT::RefreshRow>("L_QuestRefresh"))
            refreshes[row.Index == 0 ? DAILY_TASK : ALLIANCE_TASK] = row;
        // RefreshRow::read lets no other Index than 0 and 1 pass, so two entries mean that both
        // kinds have their row.
        if (refreshes.size() != 2)
            throw TableError("L_QuestRefresh.csv, line 2, needs a row for each kind of quests");
    }

    // Reads one of the order tables and indexes it by task. A row that names a task missing from
    // L_Task is a mistake in the table.
    Order readOrder(const std::string &table) const
    {
        Order order;
        for (TableReader cell(table); cell.next();) {
            OrderRow row;
            row.read(cell);
            if (!tasks.contains(row.TaskID))
                cell.mistake("TaskID: there is no task " + std::to_string(row.TaskID));
            // If a task came twice, emplace would keep its first row.
            order.emplace(row.TaskID, row);
        }
        return order;
    }
};
const Lookup<Tables> tables;

// An empty result means that the task isn't in the order, which keeps it apart from every real
// Index.
std::optional<int> placeIn(const Order &order, int taskID)
{
    const OrderRow *row = findIn(order, taskID);
    return row ? std::optional(row->Index) : std::nullopt;
}

// Above the last band, the last band holds.
RatioRow GetRewardRatio(int castleLevel)
{
    // Looks at the upper ends alone, so the bands must stand in ascending order in the table. With
    // bands 1-5 and 6-10, level 3 takes the first, level 8 the second, and level 12 the second
    // too, as it is the last. The last band is known by its address, so the loop must go by
    // reference, not by copy.
    for (const RatioRow &band : tables->ratios)
        if (castleLevel <= band.CityLv[1] || &band == &tables->ratios.back())
            return band;
    // Reached when the table has no rows; the default ratios of 1 then leave rewards as they are.
    return {};
}
}

// Replaces what the prize held. An empty cell is valid and gives an empty prize; after a failure
// the entries read so far remain in goods.
bool readCell(std::string_view cell, Prize &prize)
{
    prize.goods.clear();
    while (!cell.empty()) {
        std::string_view entry = cutAt(cell, ',');
        IdValue &part = prize.goods.emplace_back();
        if (!readCell(cutAt(entry, '='), part.id))
            return false;
        // Drops the middle number. From "357=0=600" the first cut took 357 and left "0=600"; this
        // one leaves "600" for the amount.
        cutAt(entry, '=');
        if (!readCell(entry, part.value))
            return false;
    }
    return true;
}

void TaskLT::TaskRow::read(TableReader &cell)
{
    cell("TaskID", TaskID).once()("Type", Type)("PTID", PTID)("Target", Target)("Prize", prize);
    cell("JumpID", JumpID)("BuildingLv", BuildingLv)("DifficultyLv", DifficultyLv)("Priority", Priority);
    expectCategory(cell, "TaskID", TaskID, {EMPIRE_TASK});
}

void TaskLT::QuestRow::read(TableReader &cell)
{
    cell("Index", Index).once()("NeedTime", NeedTime)("Result", Result).ifThere("Rate", Rate);
    expectCategory(cell, "Index", Index, {DAILY_TASK, ALLIANCE_TASK, ONLINE_TASK});
}

void TaskLT::RefreshRow::read(TableReader &cell)
{
    constexpr int MostQuests = 100;
    cell("Index", Index).once()("Cond", Cond).positive("NeedTime", NeedTime).positive("BaseCount", BaseCount);
    // An upper limit of 100, which still passes, so that a slip in the table can't produce a huge
    // list of quests.
    if (BaseCount > MostQuests)
        cell.mistake("BaseCount: is too much for anybody");
    // Tables files every Index other than 0 under the alliance, so a stray number has to be caught
    // here.
    if (Index != 0 && Index != 1)
        cell.mistake("Index: is 0 for the daily quests and 1 for the alliance's");
}

void TaskLT::ChestRow::read(TableReader &cell)
{
    cell("Points", Points)("CityLv", CityLv).once()("Awards", Awards);
    expectBand(cell, CityLv);
}

void TaskLT::ChallengeRow::read(TableReader &cell)
{
    cell("TaskID", TaskID).once()("BuildID", BuildID)("Lv", Lv);
}

const std::map<int, TaskLT::TaskRow> &TaskLT::Task()
{
    return tables->tasks;
}

// The result points into the loaded table, which keeps ownership. Null means that there is no such
// task.
const TaskLT::TaskRow *TaskLT::GetTask(std::int64_t taskID)
{
    return findIn(tables->tasks, int(taskID));
}

PairList TaskLT::GetTaskReward(std::int64_t taskID)
{
    return valueIn(tables->tasks, int(taskID)).prize.goods;
}

std::optional<int> TaskLT::GetTaskIndex(int taskID)
{
    return placeIn(tables->recommended, taskID);
}

std::optional<int> TaskLT::GetBattleTaskIndex(int taskID)
{
    return placeIn(tables->battles, taskID);
}

std::string TaskLT::GetBattleTaskIcon(int taskID)
{
    const OrderRow *row = findIn(tables->battles, taskID);
    return row ? row->BuildID + ".png" : "";
}

const std::map<int, TaskLT::QuestRow> &TaskLT::Quest()
{
    return tables->quests;
}

std::int64_t TaskLT::GetQuestNeedTime(std::int64_t questID)
{
    return valueIn(tables->quests, int(questID)).NeedTime;
}

// Works on a copy, so the table keeps its plain amounts. With an ExpRatio of 1.5, 200 HERO_EXP
// become 300; goods that are neither experience nor resources keep their amount. Nothing is
// rounded here.
PairList TaskLT::GetQuestReward(std::int64_t questID, int castleLevel)
{
    PairList reward = valueIn(tables->quests, int(questID)).Result;
    // Online quests leave before the ratio is looked up, so the castle's level has no effect on
    // them.
    if (ItemLibClassify::GetCateIDOID(questID) == ONLINE_TASK)
        return reward;
    const RatioRow ratio = GetRewardRatio(castleLevel);
    for (IdValue &part : reward)
        if (part.id == HERO_EXP)
            part.value *= ratio.ExpRatio;
        else if (isResource(part.id))
            part.value *= ratio.ResourceRatio;
    return reward;
}

// Takes the category, not the table's Index. Online quests have no row, so they give null.
const TaskLT::RefreshRow *TaskLT::GetQuestRefresh(int category)
{
    return findIn(tables->refreshes, category);
}

QueueType TaskLT::GetQuestQueue(int category)
{
    switch (category) {
    case DAILY_TASK:
        return DailyQuestProQue;
    case ALLIANCE_TASK:
        return AllianceQuestProQue;
    case ONLINE_TASK:
        return OnlineQuestProQue;
    default:
        return NoDefineQue;
    }
}

// Empty for online quests and for anything that is no category of quests: no VIP right completes
// those.
std::optional<Vip_cate> TaskLT::GetAutoCompleteRight(int category)
{
    if (category == DAILY_TASK)
        return Vip_cate::DailyQuestAutoComplete;
    if (category == ALLIANCE_TASK)
        return Vip_cate::AllianceQuestAutoComplete;
    return {};
}

// Both ends of a band count: a chest for 6 to 10 is there at levels 6 and 10 but not at 11. Unlike
// the reward ratios, the last band doesn't stretch upwards, so a level outside all bands gets an
// empty list.
std::vector<TaskLT::ChestRow> TaskLT::AnalysisReWard(int castleLevel)
{
    std::vector<ChestRow> chests;
    for (const ChestRow &row : tables->chests)
        if (row.CityLv[0] <= castleLevel && castleLevel <= row.CityLv[1])
            chests.push_back(row);
    return chests;
}

const TaskLT::ChallengeRow *TaskLT::GetLimitedChallengeIndexByTaskID(int taskID)
{
    return findIn(tables->challenges, taskID);
}
