/*
 * Shows one recommended task with its progress and rewards, either an ordinary one or a battle
 * one. choices() decides which tasks are worth a row, and setData() keeps the choice that the
 * buttons and showRewards() later work from. The flag isBattle goes with the task throughout,
 * since it decides the title, the icon and the way to leave the page.
 */
#include "game/screens/tasks/empire/RecommendTask.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/tasks/empire/TaskInfoController.h"
#include "game/screens/tasks/taskViews.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"

namespace
{
constexpr std::size_t MostRewards = 4;

std::string iconOf(const RecommendTask::Choice &choice)
{
    return choice.isBattle ? TaskLT::GetBattleTaskIcon(choice.task.TaskID)
                           : DescriptionLT::GetIcon(choice.task.TaskID);
}
}

std::vector<RecommendTask::Choice> RecommendTask::choices()
{
    std::vector<Choice> found;
    // A finished task wins over one still to do, so a reward is offered before new work. If both
    // are null no row is added, which leaves between none and two choices. The task is copied, so
    // the pointers are not needed afterwards.
    const auto add = [&](const TaskItem *done, const TaskItem *toDo, bool isBattle) {
        if (done || toDo)
            found.push_back({done ? *done : *toDo, isBattle});
    };
    add(TaskLogic::GetrEecommendFinishTask(), TaskLogic::GetRecommendTask(), false);
    add(TaskLogic::GetFinishRecommendBattleTask(), TaskLogic::GetRecommendBattleTask(), true);
    return found;
}

RecommendTask::RecommendTask()
{
    UseCSBFile("task_recommended.csb");
    btn_detail->setPressFeedback(false);
    btn_detail->onTap([this] { TaskInfoController::open(shown.task, iconOf(shown)); });
    btn_finish->onTap([this] { claimAt(*btn_finish, shown.task.TaskID); });
    btn_goto->onTap([this] { go(); });
}

void RecommendTask::setData(const Choice &choice)
{
    // Has to be set before showRewards(), which reads the task from here.
    shown = choice;
    const TaskItem &task = choice.task;
    lab_title->setText(i18n(choice.isBattle ? "task_extra" : "task_advice"));
    img_icon->setPicture(iconOf(choice));
    lab_desc->setText(DescriptionLT::GetDes(task.TaskID));
    bar->setPercent(task.target.percent());
    // A target number of zero has no progress to tell, so the text is left empty rather than
    // showing brackets.
    lab_progress->setText(task.target.targetNum ? "(" + progressText(task.target) + ")" : "");
    btn_finish->setVisible(task.isFinished());
    btn_goto->setVisible(!task.isFinished());
    showRewards();
}

void RecommendTask::showRewards()
{
    const PairList goods = TaskLT::GetTaskReward(shown.task.TaskID);
    // Goes through all four places even if there are fewer goods. With two goods, places 3 and 4
    // are hidden, so nothing stays from an earlier task; a fifth would not be shown.
    for (std::size_t i = 0; i < MostRewards; ++i) {
        Node &place = part("reward_" + std::to_string(i + 1));
        place.setVisible(i < goods.size());
        if (i >= goods.size())
            continue;
        place.part<Sprite>("img_reward").setPicture(getLargeIcon(goods[i].id));
        place.part<Label>("lab_reward").setText(convertThousandToKM(goods[i].value));
    }
}

void RecommendTask::go() const
{
    // Copied first, since popping the page can destroy this cell and shown with it.
    const int task = shown.task.TaskID;
    // A battle task goes all the way back to the main screen, any other goes back one page, if
    // there is a navigation controller. Only then is the task started, so that its jump begins
    // from there.
    if (shown.isBattle)
        popToMain();
    else if (UINavigationController *pages = gNavigationController())
        pages->popViewController();
    doBuildTask(task);
}
