/*
 * Shows one task with its rewards and a single button whose label and effect depend on whether the
 * task is finished. The caller hands over the icon, which replaces the task's own picture, but
 * only where showTaskIcon has left the sprite visible.
 */
#include "game/screens/tasks/empire/TaskInfoController.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/tasks/taskViews.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"

void TaskInfoController::open(const TaskItem &task, std::string icon)
{
    openOver<TaskInfoController>(task, std::move(icon));
}

void TaskInfoController::loadView()
{
    setTitle(i18n("task_cate_2610"));
    load("ren_wu_xian_qing_top.csb");
    lab_name->setText(DescriptionLT::GetName(task.TaskID));
    lab_desc->setText(DescriptionLT::GetDes(task.TaskID));
    showTaskIcon(*img_icon, task.TaskID);
    if (img_icon->isVisible())
        img_icon->setPicture(icon);
    list->setDelegateClass(
        [this] { return taskRewardRows(TaskLT::GetTaskReward(task.TaskID), list->width()); });
    bottom->setButtons({{i18n(task.isFinished() ? "task_finish" : "btn_title_goto"), [this] { act(); }}});
}

void TaskInfoController::act()
{
    // Copied out first, because closing the page may destroy it and its member task with it.
    const TaskItem chosen = task;
    closePage(*this);
    if (chosen.isFinished())
        taskMgr().GetTaskReward(chosen.TaskID);
    else
        doBuildTask(chosen.TaskID);
}
