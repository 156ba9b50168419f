/*
 * Reads a task from the server's message, keeping just its first target; difficulty, priority,
 * points and jump stay 0 for others to fill.
 */
#include "game/model/tasks/TaskItem.h"
#include "proto/GameTask.pb.h"

TaskItem::TaskItem(const tutorial::TaskPB &entry)
    : TaskID(entry.taskid()), state(EmpireTaskStates(entry.status())), star(entry.star())
{
    if (entry.targetgroup().empty())
        return;
    const tutorial::TaskTargetPB &first = entry.targetgroup(0);
    target = {TaskClass(first.targetclass()), first.targetid(), first.targetotherid(), first.targetnum(),
              first.targetfinishnum()};
}
