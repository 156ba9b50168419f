/*
 * Shows the limited challenge in its three states: waiting, running and finished. Everything on
 * display is read anew from taskMgr through challenge(), so the window keeps no copy. The buttons
 * send requests, the answers come back as events, and these lead to show or rewarded. A timer
 * renews only the time label each second.
 */
#include "game/screens/spare/LimitedChallengeLayer.h"
#include "game/core/constants/jumps.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/screens/tasks/taskViews.h"
#include "game/ui/screenJumps.h"
#include <algorithm>

namespace
{
class LimitedChallengeStartCell : public LayoutNode
{
public:
    LimitedChallengeStartCell() { UseCSBFile("limited_challenge_time_reward.csb"); }
    void setData(const Challenge &challenge)
    {
        // The full length of the challenge, not what is left, since this cell is shown only when
        // it isn't running.
        const std::string time = getTimeStringBySeconds(challenge.timeInfo.interval);
        lab_name->setText(challenge.isFinish ? i18n("limited_lab_success_challenge")
                                             : DescriptionLT::GetName(challenge.id));
        lab_duration->setText(challenge.isFinish ? "" : labelled(i18n("limited_lab_time_title"), time));
    }

private:
    Part<Label> lab_name{this, "lab_name"}, lab_duration{this, "lab_duration"};
};

class LimitedChallengeCell : public LayoutNode
{
public:
    struct Row {
        TaskItem data;
        std::function<void()> go;
    };
    LimitedChallengeCell() { UseCSBFile("limited_challenge_cell.csb"); }
    void setData(const Row &row)
    {
        const TaskItem &task = row.data;
        lab_name->setText(DescriptionLT::GetName(task.TaskID) + " (" + progressText(task.target) + ")");
        lab_desc->setText(DescriptionLT::GetDes(task.TaskID));
        img_done->setVisible(task.target.isMet());
        // The button and the done mark exclude each other, so a task that is met can't be jumped
        // to.
        btn_goto->setVisible(!task.target.isMet());
        btn_goto->onTap(row.go);
    }

private:
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"};
    Part<Node> img_done{this, "img_done"};
    Part<Button> btn_goto{this, "btn_goto"};
};

const Challenge &challenge()
{
    return taskMgr().getLimtChallengeTable();
}
}

LimitedChallengeLayer::LimitedChallengeLayer()
    : WindowBase({.title = i18n("limited_title"), .wType = WindowType::Custom, .Cheight = 620})
{
    load("limited_challenge.csb");
    taskMgr().getLimtChallengeList();
    btn_start->onTap([] { taskMgr().BeginLimtChallenge(); });
    btn_get->onTap([this] { claim(); });
    // Set before show, which refreshes the list and needs the rows.
    list->setDelegateClass([this] { return rows(); });
    gViewEvent().on(this, {event_limit_challenge_list_receive, event_begin_limit_challenge_receive},
                    [this] { show(); });
    gViewEvent().on(this, event_limit_challenge_reward_receive, [this] { rewarded(); });
    every(1, [this] { showTime(); });
    show();
}

// When the challenge isn't running, a head cell comes first and the rewards follow, each given the
// height of a reward cell. While it runs, the tasks take their place.
std::vector<TableRow> LimitedChallengeLayer::rows()
{
    std::vector<TableRow> rows;
    if (!challenge().isRunning()) {
        rows.push_back(tableRow<LimitedChallengeStartCell>(challenge(), {.cellHeight = 150}));
        for (TableRow &reward : taskRewardRows(challenge().reward, list->width())) {
            reward.options.cellHeight = RewardItemCell::Height;
            rows.push_back(std::move(reward));
        }
        return rows;
    }
    TaskItems tasks = challenge().taskList;
    // Moves open tasks to the front and keeps the order within both groups: done A, open B, done
    // C, open D become B, D, A, C. It works on a local list, as the challenge itself is const.
    std::ranges::stable_partition(tasks, [](const TaskItem &task) { return !task.target.isMet(); });
    // The jump holds the task's id by value, because this list ends with the method while the cell
    // lives on.
    for (const TaskItem &task : tasks)
        rows.push_back(tableRow<LimitedChallengeCell>(
            LimitedChallengeCell::Row{task, [this, id = task.TaskID] { go(id); }}));
    return rows;
}

void LimitedChallengeLayer::show()
{
    list->refreshView();
    btn_get->setVisible(challenge().isFinish);
    // Start shows only for a challenge that is neither running nor finished, so never together
    // with btn_get.
    btn_start->setVisible(!challenge().isFinish && !challenge().isRunning());
    showTime();
}

void LimitedChallengeLayer::showTime()
{
    const std::string left = getTimeStringBySeconds(challenge().timeInfo.remaining());
    lab_time->setVisible(challenge().isRunning());
    lab_time->setText(i18n("limited_lab_remaining_time", {{"time", left}}));
}

void LimitedChallengeLayer::claim()
{
    constexpr int ClosingChallenge = 6000;
    taskMgr().getLimtChallengeReward();
    // This one challenge closes the window right after the request. For others it stays open until
    // rewarded hears the answer.
    if (challenge().id == ClosingChallenge)
        closeWindow();
}

void LimitedChallengeLayer::rewarded()
{
    // An id means that another challenge has followed, and the window goes on with it. Without one
    // it closes and says that all is finished.
    if (challenge().id)
        return show();
    closeWindow();
    say(i18n("tip_limittask_finish"));
}

// A task without a row in the table leads nowhere, and the window stays open. Otherwise the window
// closes before the jump.
void LimitedChallengeLayer::go(int taskID)
{
    const TaskLT::ChallengeRow *where = TaskLT::GetLimitedChallengeIndexByTaskID(taskID);
    if (!where)
        return;
    closeWindow();
    // goto_world in both fields stands for the map; anything else is a building and the level it
    // should reach.
    if (where->BuildID == goto_world && where->Lv == goto_world)
        jumpToMap();
    else
        buildBuildingToLevel(where->BuildID, where->Lv);
}
