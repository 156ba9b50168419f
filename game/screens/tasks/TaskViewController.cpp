/*
 * Lists the recommended tasks first and then one row for each task category. rows() reads the
 * models afresh whenever the table asks for it.
 */
#include "game/screens/tasks/TaskViewController.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/tasks/TaskCell.h"
#include "game/screens/tasks/empire/RecommendTask.h"

namespace
{
std::vector<TableRow> rows()
{
    std::vector<TableRow> rows;
    for (const RecommendTask::Choice &choice : RecommendTask::choices())
        rows.push_back(tableRow<RecommendTask>(choice, {.cellHeight = RecommendTask::Height}));
    for (const int category : TaskMgr::GetAllTaskCateID())
        rows.push_back(tableRow<TaskCell>(category, {.cellHeight = TaskCell::Height, .objID = category}));
    return rows;
}
}

void TaskViewController::loadView()
{
    setTitle(i18n("task_title"));
    load("task_list.csb");
    list->setDelegateClass(rows);
    // The kind of change is not looked at, since recommendations and category rows both depend on
    // the tasks and each may have to change.
    taskMgr().addModuleEventListener(this, [this](const TaskChange &) { list->refreshWithLine(); });
    newGuideMgr().startGuide(op_Task);
}
