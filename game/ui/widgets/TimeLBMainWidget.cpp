/*
 * Shows one queue record as a bar with a picture, texts that take turns and a button whose meaning
 * follows the time. SetData() stores the record and hands its time to the base class, which calls
 * refreshTime() at once and again as it ticks; there the button gets its state. A tap in the
 * SpeedUp state goes to the page's callback, any other to hurry(), which judges the time afresh.
 */
#include "game/ui/widgets/TimeLBMainWidget.h"
#include "engine/base/find.h"
#include "engine/tree/Action.h"
#include "game/model/city/CityMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/ui/WaitingView.h"

namespace
{

// The other kinds keep the row's own picture.
const std::map<QueueType, const char *> icons = {
    {BuildingProQue, "icon_building_condition.png"},
    {ArmyProQue, "icon_plan_expedition.png"},
    {HoresProQue, "icon_plan_expedition.png"},
    {ShootingRangeProQue, "icon_plan_expedition.png"},
    {SiegeProQue, "icon_plan_expedition.png"},
    {TechProQue, "icon_plan_academy.png"},
    {TrapProQue, "icon_plan_defense.png"},
    {EquipMergeProQue, "icon_plan_blacksmith.png"},
    {CureProQue, "status_heal.png"},
    {DailyQuestProQue, "icon_plan_quest.png"},
    {AllianceQuestProQue, "icon_alliance.png"},
    {MarchQue, "icon_back.png"},
    {MoonBayProQue, "21006.png"},
};

}

TimeLBMainWidget::TimeLBMainWidget(const QueueRecord &record, SpeedUp speedUp)
    : TimeLoadingBarBase("loadingbar_time_queue.csb")
{
    bindOwnParts();
    btn_state->onTap([this] { btnStateCallback(); });
    newGuideMgr().SetGuideWidget(GuidePlace::FreeFinish, *btn_state, [this] { finishForNothing(); });
    SetData(record, std::move(speedUp));
}

void TimeLBMainWidget::SetData(const QueueRecord &record, SpeedUp speedUp)
{
    // Compared before the record is overwritten, so that new data with equal texts doesn't throw
    // the turn back to the first one.
    const bool sameTexts = record.Desc == queue.Desc;
    queue = record;
    speedUpCallback = std::move(speedUp);
    setTimeInfo(queue.timeInfo);
    showIcon();
    if (!sameTexts)
        runTipAction();
}

void TimeLBMainWidget::showIcon()
{
    if (const auto *icon = queue.timeInfo ? findIn(icons, queue.timeInfo->queueCate) : nullptr)
        img_icon->setPicture(*icon);
    img_icon->setFlipped(isReturning(queue.cate));
}

// The lines take turns.
void TimeLBMainWidget::runTipAction()
{
    // The former turn may be stopped half faded, hence the full opacity after it.
    lab_tip->stopActions();
    lab_tip->setOpacity(255);
    lab_tip->setText(queue.Desc.empty() ? "" : queue.Desc.front());
    tipIndex = 0;
    if (queue.Desc.size() > 1)
        lab_tip->run(forever(sequence(wait(3.6), fadeOut(0.2), call([this] {
                                          // A turn takes 4 seconds: 3.6 of waiting and 0.2 for
                                          // each fade. The text changes while it is faded out;
                                          // with three texts the index runs 0, 1, 2, 0.
                                          tipIndex = (tipIndex + 1) % queue.Desc.size();
                                          lab_tip->setText(queue.Desc[tipIndex]);
                                      }),
                                      fadeIn(0.2))));
}

void TimeLBMainWidget::refreshTime()
{
    TimeLoadingBarBase::refreshTime();
    updateState();
}

void TimeLBMainWidget::updateState()
{
    if (!queue.timeInfo)
        return;
    const Hurry now = hurryOf(*queue.timeInfo);
    // Draws the button only on a change. The state is empty at first, which differs from every
    // value, so the first time is drawn too.
    if (std::exchange(state, now) != now)
        showHurry(*btn_state, now);
}

void TimeLBMainWidget::btnStateCallback()
{
    if (!queue.timeInfo)
        return;
    if (state != Hurry::SpeedUp)
        return hurry(*btn_state, queue.timeInfo, {queue.ObjectID, queue.PrivateID});
    // Called through a copy, since a SetData() during the call would replace the function that is
    // running.
    if (const auto callback = speedUpCallback)
        callback(queue);
}

void TimeLBMainWidget::finishForNothing()
{
    WaitingView::startWaiting(&*btn_state);
    cityMgr().SpeedUpUpgradeByVip(queue.ObjectID, queue.PrivateID);
}
