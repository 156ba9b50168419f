/*
 * Draws one quest row and carries out its button. A row arrives through setData, which keeps it as
 * the cell's shared state and redraws quality, state and, if they differ, the rewards. The
 * button's look and its effect both come from TaskMgr::stateOf, which is asked afresh at the tap,
 * since the state can change while the row stands on screen.
 */
#include "game/screens/tasks/quests/DailyTaskCell.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/qualities.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/screens/tasks/taskViews.h"
#include "game/ui/WaitingView.h"

namespace
{
constexpr double FoldedHeight = 157;
constexpr Color QualityColors[] = {COLOR_PROGRESS_GREEN, COLOR_PROGRESS_BLUE, COLOR_PROGRESS_PURPLE,
                                   COLOR_NEW_Sec_TITLE_COLOR};

const char *actionOf(TaskStates state)
{
    switch (state) {
    case TaskStates::Starting:
        return "speed_up";
    case TaskStates::Collect:
        return "task_finish";
    case TaskStates::AutoComplete:
        return "task_direct_finish";
    default:
        return "task_begin";
    }
}
}

double DailyTaskCell::Row::height() const
{
    // Folded in, a row is 157 high; with two rewards it is 157 plus 2.5 times
    // RewardItemCell::Height, the half line being room to spare.
    return FoldedHeight + (rewards.empty() ? 0 : RewardItemCell::Height * (double(rewards.size()) + 0.5));
}

DailyTaskCell::DailyTaskCell()
{
    UseCSBFile("quest_row.csb");
    btn_fold->setPressFeedback(false);
    // The callback is copied before the call, because refilling the cell overwrites row and would
    // destroy the function while it runs.
    btn_fold->onTap([this] { std::function(row.callback)(); }); // it fills this cell anew
    btn_action->onTap([this] { act(); });
}

void DailyTaskCell::setData(const Row &shown)
{
    // Compared before row is overwritten; equal rewards mean equal height, so the reward lines
    // need not be rebuilt.
    const bool sameRewards = shown.rewards == row.rewards;
    row = shown;
    showQuality();
    showState();
    if (!sameRewards)
        showRewards();
}

void DailyTaskCell::showQuality()
{
    // Colours count from Colors::WHITE, so one that lies 2 above it gets index 2, the purple. One
    // below it wraps to a huge unsigned number and fails the range check like one that is too
    // high.
    const auto quality = std::size_t(row.info.color - int(Colors::WHITE));
    const bool isKnown = quality < std::size(QualityColors);
    const std::string color = std::to_string(row.info.color);
    img_quality->setPicture(isKnown ? "task_quality_" + color + ".png" : "");
    lab_name->setText(isKnown ? i18n("task_color_" + color) : "");
    lab_name->setColor(isKnown ? QualityColors[quality] : COLOR_WHITE);
}

void DailyTaskCell::showState()
{
    const TaskStates state = TaskMgr::stateOf(row.info);
    const bool runs = state == TaskStates::Starting, isDone = state == TaskStates::Collect;
    const auto duration = double(TaskLT::GetQuestNeedTime(row.info.id.ObjectID));
    lab_duration->setText(labelled(i18n("complete_time"),
                                   i18n("task_finish_time", {{"time", getTimeStringBySeconds(duration)}})));
    line_duration->setVisible(!runs && !isDone);
    bar_time->setVisible(runs);
    // The time belongs to whichever quest of the list runs, so a row that doesn't run must not
    // show it.
    bar_time->setTimeInfo(runs ? row.timeInfo : nullptr);
    btn_action->setText(i18n(actionOf(state)), "button_small");
    // Only what costs gold is golden: this one opens the speed-ups.
    btn_action->setPicture(isDone ? "btn_green.png" : runs ? "btn_yellow_normal.png" : "btn_quiet.png");
    btn_action->setEnabled(state != TaskStates::Waitting);
}

// The cell grows downwards, so the quest itself moves up in it.
void DailyTaskCell::showRewards()
{
    const double below = row.height() - FoldedHeight;
    // height() is still the old height here, so this shift has to come before setSize. Unfolding
    // adds the growth to y, and folding in takes it away again.
    quest->setPosition(quest->position() + Vec2{0, row.height() - height()});
    setSize(width(), row.height());
    img_fold->setFlipped(false, below > 0);
    if (rewards)
        std::exchange(rewards, {})->removeFromParent();
    if (row.rewards.empty())
        return;
    rewards = layouts().make("quest_rewards.csb", Size{width(), below});
    addChild(rewards);
    Node &lines = rewards->part("lines");
    double y = lines.height();
    for (const TableRow &reward : taskRewardRows(row.rewards, lines.width())) {
        const Ref<Node> line = reward.make();
        reward.setData(*line);
        // Lines are stacked from the top down: y starts at the full height and loses each line's
        // height before that line is placed.
        line->setPosition(0, y -= line->height());
        lines.addChild(line);
    }
}

void DailyTaskCell::act()
{
    const TaskStates state = TaskMgr::stateOf(row.info);
    if (state == TaskStates::Starting)
        return screens().openSpeedUp(row.timeInfo);
    if (state == TaskStates::Waitting) // VIP has run out since the row was drawn
        return showState();
    // Reached only by the states that collect, finish or begin a quest; the two returns above must
    // not leave the button waiting.
    WaitingView::startWaiting(&*btn_action);
    if (state == TaskStates::Collect)
        taskMgr().GetTaskReward(row.info.id);
    else if (state == TaskStates::AutoComplete)
        taskMgr().AutoFinishTask(row.info.id);
    else
        row.start();
}
