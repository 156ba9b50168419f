/*
 * Holds today's small tasks, their points and their chests as the server last told them. A full
 * list replaces the whole record, while a notice changes only the progress of tasks already known.
 * A chest being claimed is noted in opening until its answer comes, so that screens can show it
 * open at once.
 */
#include "game/model/tasks/TodoList.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"

TodoList::TodoList()
{
    on(CMD_GAME_TASK, STC_REQUEST_TODOPRO_LIST_BACK, &TodoList::readTodoTasklistRsq);
    on(CMD_GAME_TASK, STC_UPDATE_TODOPRO_TASK_PROCESS, &TodoList::UpdateTodoTaskStateRsp);
}

void TodoList::forget()
{
    today = {};
    opening.clear();
}

void TodoList::sendTodoTasklist()
{
    fetch(CMD_GAME_TASK, CTS_REQUEST_TODOPRO_LIST, tutorial::ToDoProTaskGroupPB());
}

bool TodoList::hasTodoChest() const
{
    return std::ranges::any_of(today.integralData,
                               [](const TodoChest &chest) { return chest.state != TodoChest::Claimed; });
}

void TodoList::RequestTodoReward(int points)
{
    // The chest is marked before the request leaves. Each outcome, granted, refused or lost, runs
    // ended, which takes the mark away and then sends the event, so listeners see the final state.
    opening.insert(points);
    const auto ended = [=, this] {
        opening.erase(points);
        gViewEvent().dispatch(event_get_todo_reward);
    };
    using Reply = tutorial::ToDoProGetRewardPB;
    Reply request;
    request.set_integral(points);
    ask<Reply>(CMD_GAME_TASK, CTS_REQUEST_GET_REWARD, request,
               {.granted =
                    [=, this](const Reply &) {
                        // The state must change before ended() removes the mark, or the chest
                        // would look closed when the event arrives. The list may have been
                        // replaced meanwhile, hence the test.
                        if (TodoChest *chest = findBy(today.integralData, points, &TodoChest::integral))
                            chest->state = TodoChest::Claimed;
                        ended();
                    },
                .refused =
                    [=](const Reply &reply) {
                        ErrHandle::Handle(reply.err());
                        ended();
                    },
                .lost = ended,
                .reply = STC_REQUEST_GET_REWARD_BACK});
}

bool TodoList::isTodoChestOpen(const TodoChest &chest) const
{
    return chest.state == TodoChest::Claimed || opening.contains(chest.integral);
}

void TodoList::sortTasks()
{
    // By state, then by TaskID. The id settles ties, so equal lists come out in equal order and
    // the comparison in readTodoTasklistRsq holds.
    std::ranges::sort(today.taskGroup, {},
                      [](const TaskItem &task) { return std::pair(task.state, task.TaskID); });
}

void TodoList::readTodoTasklistRsq(const tutorial::ToDoProTaskGroupPB &reply)
{
    // The old record is moved out for the comparison at the end, and the new one starts with only
    // its points set.
    const TodoRecord before = std::exchange(today, {.curIntegral = reply.curintegral()});
    for (const tutorial::ToDoProTaskPB &entry : reply.taskgroup()) {
        if (entry.task().tasktype() != TaskType::ToDo)
            continue;
        TaskItem &task = today.taskGroup.emplace_back(entry.task());
        task.integral = entry.integral();
        task.jumpID = entry.jumpid();
    }
    // The old record was sorted too, so this must come before the comparison, or a mere change of
    // order would count as news.
    sortTasks();
    for (const tutorial::ToDoProChestPB &chest : reply.integraldata())
        today.integralData.push_back({chest.integral(), TodoChest::State(chest.state())});
    if (today != before)
        gViewEvent().dispatch(event_get_todo_reward);
}

void TodoList::UpdateTodoTaskStateRsp(const tutorial::GroupTaskPB &notice)
{
    for (const tutorial::TaskPB &entry : notice.taskgroup()) {
        const TaskItem now(entry);
        // Only the progress is copied. Points and jumpID come with the full list alone, and
        // replacing the whole task would lose them. A task that isn't in today's list is passed
        // over.
        if (TaskItem *known = findBy(today.taskGroup, now.TaskID, &TaskItem::TaskID)) {
            known->star = now.star;
            known->state = now.state;
            known->target = now.target;
        }
    }
    sortTasks();
    dispatchModuleEvent({.CateID = ToDoPro});
}
