// The day's to-do list: what is done gives points, which open four chests. At midnight all begins anew.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/rules/tasks/TodoChest.h"
#include "localserver/Handlers.h"
#include "localserver/events/endings.h"
#include "localserver/tasks/targets.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "proto/GameTask.pb.h"
#include <algorithm>
#include <vector>

namespace
{
struct TodoRow {
    int TaskID = 0, Points = 0, JumpID = 0;
    TaskTarget Target;

    void read(TableReader &cell)
    {
        cell("TaskID", TaskID).once()("Target", Target)("Points", Points)("JumpID", JumpID);
    }
};

struct Todos {
    std::vector<TodoRow> rows = readTable<TodoRow>("L_TodoTask");
    std::vector<TaskTarget> targets;

    // count takes a plain list of targets, so they are copied out of the rows once instead of for
    // each deed. The rows are already read when this body runs, as members are set up before it.
    Todos()
    {
        for (const TodoRow &row : rows)
            targets.push_back(row.Target);
    }
};
const Lookup<Todos> todos;

const saved::Todo &todayOf(const Player &player)
{
    return player.state<saved::Todo>();
}

tutorial::TaskPB record(const Player &player, const TodoRow &row, const saved::Tally &tally)
{
    return taskRecord(row.TaskID, TaskType::ToDo, row.Target, progressOf(player, row.Target, tally));
}

// The points are not saved but summed from the finished rows each time. If rows worth 10 and 20
// points are there and only the first has reached its amount, the sum is 10. Opening a chest takes
// nothing away from it.
int pointsOf(const Player &player)
{
    int points = 0;
    for (const TodoRow &row : todos->rows)
        if (progressOf(player, row.Target, todayOf(player).tally()) >= row.Target.targetNum)
            points += row.Points;
    return points;
}

std::vector<TaskLT::ChestRow> chestsOf(const Player &player)
{
    // The chests depend on the castle's level now, so their awards can change during the day when
    // the castle grows.
    return TaskLT::AnalysisReWard(int(player.level(Build_Cate::Build_Castle)));
}

TodoChest::State stateOf(const Player &player, const TaskLT::ChestRow &chest)
{
    // An opened chest is remembered by the points it asks for, so no two chests may ask for the
    // same number. This test comes first because the points of an opened chest are still reached.
    if (std::ranges::count(todayOf(player).opened(), chest.Points))
        return TodoChest::Claimed;
    return pointsOf(player) >= chest.Points ? TodoChest::Claimable : TodoChest::Shut;
}

void listToDos(Player &player)
{
    tutorial::ToDoProTaskGroupPB reply;
    for (const TodoRow &row : todos->rows) {
        auto &entry = *reply.add_taskgroup();
        *entry.mutable_task() = record(player, row, todayOf(player).tally());
        entry.set_integral(row.Points);
        entry.set_jumpid(row.JumpID);
    }
    reply.set_curintegral(pointsOf(player));
    for (const TaskLT::ChestRow &chest : chestsOf(player)) {
        auto &entry = *reply.add_integraldata();
        entry.set_integral(chest.Points);
        entry.set_state(stateOf(player, chest));
    }
    player.send(CMD_GAME_TASK, STC_REQUEST_TODOPRO_LIST_BACK, reply);
}

// Whoever plays on past midnight sees the new list, before anything counts for it.
PairList closeDay(Player &player)
{
    PairList left;
    // The saved day tells whether there is anything to close, so calling this again on the same
    // day does nothing and returns an empty list.
    if (todayOf(player).day() == player.world.today())
        return left;
    // Chests that were earned but not opened are gathered before the state is cleared, because
    // stateOf needs both the tally and the opened list. The awards are returned, not given here.
    for (const TaskLT::ChestRow &chest : chestsOf(player))
        if (stateOf(player, chest) == TodoChest::Claimable)
            left.insert(left.end(), chest.Awards.begin(), chest.Awards.end());
    player.state<saved::Todo>().Clear();
    // Clear wipes the day too. If it weren't set again, the next call would take the new day for
    // an old one and clear its progress.
    player.state<saved::Todo>().set_day(player.world.today());
    if (player.toPhone)
        listToDos(player);
    return left;
}

int open(Player &player, const tutorial::ToDoProGetRewardPB &order)
{
    const int points = order.integral();
    const std::vector<TaskLT::ChestRow> chests = chestsOf(player);
    const auto chest = std::ranges::find(chests, points, &TaskLT::ChestRow::Points);
    // Points that belong to no chest are treated as a shut chest, so the order fails with the same
    // error as one that comes too early.
    const TodoChest::State state = chest == chests.end() ? TodoChest::Shut : stateOf(player, *chest);
    if (state != TodoChest::Claimable)
        return state == TodoChest::Claimed ? Err_Aready_Done : Err_COND_NOT_ENOUGH;
    // The chest is noted as opened before its awards are given, so a second order for it finds it
    // Claimed.
    player.state<saved::Todo>().add_opened(points);
    player.give(chest->Awards, int(TaskSys));
    return Err_None;
}

void hearToDo(Player &player, const Deed &deed)
{
    // The reference leads into the saved state, and count changes it there. The copy has to be
    // taken before that, as it is the only record of the earlier progress.
    saved::Tally &tally = *player.state<saved::Todo>().mutable_tally();
    const saved::Tally before = tally;
    count(tally, todos->targets, deed);
    tutorial::GroupTaskPB notice;
    // Progress is compared after it has been cut at the wanted amount. With 5 wanted, a count that
    // goes from 5 to 7 shows no difference and sends nothing; from 3 to 7 the task is sent once,
    // with 5.
    for (const TodoRow &row : todos->rows)
        if (progressOf(player, row.Target, tally) != progressOf(player, row.Target, before))
            *notice.add_taskgroup() = record(player, row, tally);
    if (notice.taskgroup_size())
        player.send(CMD_GAME_TASK, STC_UPDATE_TODOPRO_TASK_PROCESS, notice);
}
}

void todoRules(Handlers &on)
{
    // closeDay is registered as an ending, which is how the awards that it returns find their way
    // out; the other handlers here never ask which day it is.
    on.add(Ending{LeftOfToDos, closeDay});
    on.deeds(hearToDo);
    on.on(CMD_GAME_TASK, CTS_REQUEST_TODOPRO_LIST, listToDos);
    on.order(CMD_GAME_TASK, CTS_REQUEST_GET_REWARD, open);
}
