#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/net/questions.h"
#include "game/model/tasks/TaskItem.h"
#include "game/rules/tasks/TodoChest.h"
#include "proto/GameTask.fwd.h"
#include <set>
#include <vector>

struct TodoRecord {
    TaskItems taskGroup; // what is still to do first
    int curIntegral = 0; // today's points
    std::vector<TodoChest> integralData;
    bool operator==(const TodoRecord &) const = default;
};

inline constexpr ViewEvent<> event_get_todo_reward;

// Small things to do every day, whose points open four chests.
class TodoList : public CmdHandler, public virtual TaskEvents
{
public:
    void sendTodoTasklist();
    const TodoRecord &getTodoTasklist() const { return today; }
    // One is still to be had.
    bool hasTodoChest() const;

    // Whatever the answer is, event_get_todo_reward follows.
    void RequestTodoReward(int points);
    // It is claimed, or the answer is on its way.
    bool isTodoChestOpen(const TodoChest &) const;

protected:
    TodoList();
    ~TodoList() = default;
    void forget();

private:
    void readTodoTasklistRsq(const tutorial::ToDoProTaskGroupPB &);
    void UpdateTodoTaskStateRsp(const tutorial::GroupTaskPB &);
    void sortTasks();

    TodoRecord today;
    std::set<int> opening; // the points of the chests whose answer is on its way
};
