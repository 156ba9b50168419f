/*
 * Builds the list of empire tasks in groups, each a heading followed by at most five tasks. rows()
 * takes the finished tasks first and then the groups that TaskLogic forms from the same list. Each
 * body row keeps a copy of its task and offers either the claim or the way to it, and an empire
 * task change has the table rebuilt.
 */
#include "game/screens/tasks/empire/MainTaskController.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/tasks/empire/TaskInfoController.h"
#include "game/screens/tasks/taskViews.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>

namespace
{
class MainTaskHeadCell : public LayoutNode
{
public:
    MainTaskHeadCell() { UseCSBFile("task_head.csb"); }
    void setData(int typeId) { lab_title->setText(i18n("task_type_" + std::to_string(typeId))); }

private:
    Part<Label> lab_title{this, "lab_title"};
};

class MainTaskBodyCell : public LayoutNode
{
public:
    MainTaskBodyCell()
    {
        UseCSBFile("task_row.csb");
        btn_detail->setPressFeedback(false);
        btn_detail->onTap([this] { TaskInfoController::open(task, DescriptionLT::GetIcon(task.TaskID)); });
        btn_finish->onTap([this] { claimAt(*btn_finish, task.TaskID); });
        btn_goto->onTap([this] {
            // Copied before popToMain(), because leaving the page can destroy this cell, and with
            // it the task and the captured this.
            const int id = task.TaskID;
            popToMain();
            doBuildTask(id);
        });
    }

    void setData(const TaskItem &shown)
    {
        // The tap handlers read this copy, so it must be replaced along with what is drawn, or a
        // button would act on the former task.
        task = shown;
        showTaskIcon(*img_icon, task.TaskID);
        lab_name->setText(DescriptionLT::GetName(task.TaskID));
        lab_desc->setText(DescriptionLT::GetDes(task.TaskID));
        bar->setVisible(!task.target.isMet());
        bar->setPercent(task.target.percent());
        lab_progress->setText(progressText(task.target));
        // One of the two buttons is shown at a time, and both follow isFinished(). The bar goes by
        // whether the target is met instead.
        btn_finish->setVisible(task.isFinished());
        btn_goto->setVisible(!task.isFinished());
    }

private:
    TaskItem task;
    Part<Panel> btn_detail{this, "btn_detail"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"}, lab_progress{this, "lab_progress"};
    Part<ProgressBar> bar{this, "bar"};
    Part<Button> btn_goto{this, "btn_goto"}, btn_finish{this, "btn_finish"};
};

void addGroup(std::vector<TableRow> &rows, int typeId, const TaskItems &tasks)
{
    constexpr std::size_t countPerPage = 5;
    rows.push_back(tableRow<MainTaskHeadCell>(typeId, {.cellHeight = 49}));
    // Twelve tasks give five rows and two give two. An empty group still has its heading, as that
    // is added before the loop.
    for (std::size_t i = 0; i < std::min(tasks.size(), countPerPage); ++i)
        rows.push_back(tableRow<MainTaskBodyCell>(
            tasks[i], {.cellHeight = i == 0 ? 147.0 : 152.0, .objID = tasks[i].TaskID}));
}

std::vector<TableRow> rows()
{
    // Chooses the heading task_type_3. The groups below count up from 0, so a fourth one would
    // also get number 3 and the same heading.
    constexpr int Finished = 3;
    const TaskItems &tasks = taskMgr().GetEmpireTasks();
    std::vector<TableRow> rows;
    addGroup(rows, Finished, TaskLogic::GetFinishedTask(tasks));
    for (int kind = 0; const TaskItems &group : TaskLogic::GetCTCList(tasks))
        addGroup(rows, kind++, group);
    return rows;
}
}

void MainTaskController::loadView()
{
    setTitle(i18n("task_cate_2610"));
    load("task_list.csb");
    list->setDelegateClass(rows);
    taskMgr().addModuleEventListener(this, [this](const TaskChange &change) {
        // Changes in other categories are ignored, since no row here shows them.
        if (change.CateID == EMPIRE_TASK)
            list->refreshWithLine();
    });
}
