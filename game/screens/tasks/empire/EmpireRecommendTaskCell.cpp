/*
 * Keeps the bar for the next empire task up to date and turns taps into a jump or a claim. The
 * constructor subscribes to tasks, city, technology queue and festival, then draws once by hand,
 * since those listeners report only later changes. showTask(), showRewards() and showFestival()
 * each redraw their own part from the models and can be called in any order.
 */
#include "game/screens/tasks/empire/EmpireRecommendTaskCell.h"
#include "engine/anim/Armature.h"
#include "engine/effect/Particles.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/MainLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/BadgeLayer.h"

EmpireRecommendTaskCell::EmpireRecommendTaskCell()
{
    constexpr int LastNewcomerLevel = 5;
    UseCSBFile("tui_jian_ren_wu.csb");
    img_bk->onTap([this] {
        finger->setVisible(false);
        go();
    });
    btn_reward->onTap([this] { claim(); });
    every(3, [&sweep = part<Armature>("armature")] { sweep.play(); });

    taskMgr().addModuleEventListener(this, [this](const TaskChange &change) {
        showRewards();
        // The chest is redrawn for a change in any category, but the task text and the burst
        // belong to the empire's tasks alone.
        if (change.CateID != EMPIRE_TASK)
            return;
        showTask();
        Particles &burst = part<Particles>("burst");
        burst.setVisible(true);
        burst.restart();
    });
    gViewEvent().on(this, event_finish_guide_reset_task, [this] { showTask(); });
    cityMgr().addModuleEventListener(this, [this](auto &) { showTask(); });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        // Of all the queues only the technology one can alter the text here, so the others are
        // passed over.
        if (change.queueType == TechProQue)
            showTask();
    });
    gViewEvent().on(this, event_is_open_ramadan, [this] { showFestival(); });
    showTask();
    showRewards();
    showFestival();
    if (cityMgr().castleLevel() <= LastNewcomerLevel)
        guideNewcomer();
}

void EmpireRecommendTaskCell::showTask()
{
    const TaskItem *task = TaskLogic::GetNextTask();
    // With no task left the bar is hidden and the label keeps its old text unseen.
    bar->setVisible(task);
    if (task)
        lab_next_task->setText(DescriptionLT::GetDes(task->TaskID));
}

void EmpireRecommendTaskCell::showRewards()
{
    const int waiting = int(taskMgr().GetHaveFinishTask().size());
    btn_reward->setPicture(waiting ? "task_reward_open.png" : "task_reward_shut.png");
    setBadge(*btn_reward, waiting);
}

void EmpireRecommendTaskCell::showFestival()
{
    // Without a main layer, or with its flag off, the ordinary look stays. The event calls this
    // again later.
    if (!gMainLayer() || !gMainLayer()->isOpenRamadan)
        return;
    img_bk->setPicture("task_bar_festival.png");
    lab_next_task->setColor(COLOR_NEW_PurpleBg_COLOR);
}

void EmpireRecommendTaskCell::claim()
{
    const std::vector<ObjectId> waiting = taskMgr().GetHaveFinishTask();
    // An empty chest acts like the bar itself and leads to the next task.
    if (waiting.empty())
        return go();
    WaitingView::startWaiting(&*btn_reward);
    // One tap claims one task, the first in the list: with three waiting it takes three taps.
    taskMgr().GetTaskReward(waiting.front());
}

void EmpireRecommendTaskCell::go() const
{
    if (const TaskItem *task = TaskLogic::GetNextTask())
        doBuildTask(task->TaskID);
}

void EmpireRecommendTaskCell::guideNewcomer()
{
    // The two moves cancel out, so the finger swings by 20 each way in 0.8 seconds and does not
    // drift from its place.
    const Vec2 way{-20, 20};
    finger->run(
        forever(sequence(ease(Ease::SineIn, moveBy(0.4, way)), ease(Ease::SineIn, moveBy(0.4, way * -1)))));
    gViewEvent().on(this, event_navigation_controller_pop_to_root, [this] { waitToPoint(); });
    waitToPoint();
}

void EmpireRecommendTaskCell::waitToPoint()
{
    // The new timer takes the place of the one held before, so each return to the main screen
    // begins another three seconds. It goes on ticking, and a finger hidden by a tap comes back
    // once the city is idle.
    idling = scheduler().every(3, [this] {
        if (looksAtCity() && !newGuideMgr().isGuideing())
            finger->setVisible(true);
    });
}
