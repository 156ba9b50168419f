/*
 * Draws a TimeInfo as a bar and ticks while there is something to count. setTimeInfo() draws once
 * and subscribes to the scheduler; tick() redraws, tells the update listener and, when nothing
 * remains, ends the subscription and tells the finish listener. A new layout loses what was drawn,
 * so loadView() draws again. The second class adds a title, a way to speed up and a question
 * before cancelling.
 */
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include "engine/base/Listeners.h"
#include "engine/time/Scheduler.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/ui/WaitingView.h"
#include <cmath>
#include <tuple>

TimeLoadingBarBase::TimeLoadingBarBase(std::shared_ptr<const TimeInfo> info, ConfigType type, Size size)
    : LoadingBarBase(type, size)
{
    setTimeInfo(std::move(info));
}

void TimeLoadingBarBase::setTimeInfo(std::shared_ptr<const TimeInfo> info)
{
    time = std::move(info);
    refreshTime();
    // Read before the old subscription ends. With 0 seconds left, a bar that was ticking gets one
    // more tick, while a new one or a permanent time returns below without any.
    const bool ran = ticking.active();
    ticking.end();
    if (!time || (time->remaining() == 0 && (!ran || time->permanent())))
        return;
    // One that ran tells its end, however it came: with the next frame.
    ticking = scheduler().every(time->remaining() > 0 ? 1 : 0,
                                heldBy(this, std::function<void()>([this] { tick(); })));
}

void TimeLoadingBarBase::setFixedText(std::optional<std::string> text)
{
    fixedText = std::move(text);
    refreshTime();
}

void TimeLoadingBarBase::tick()
{
    if (isRunning())
        refreshTime();
    if (const auto listener = updated)
        listener();
    // The update listener may have set another time or none. Without a time there is no
    // subscription either, so active() must be asked before time is used.
    if (!ticking.active() || time->remaining() > 0)
        return;
    // Ended before the listener runs, so that a time set from there keeps its own subscription.
    ticking.end();
    if (const auto listener = finished)
        listener();
}

void TimeLoadingBarBase::refreshTime()
{
    if (!time)
        return refreshView(0, fixedText.value_or(""));
    // A permanent time wins over the fixed words.
    if (time->permanent())
        return refreshView(100, i18n("exterior_time_forever"));
    const std::string left = fixedText ? *fixedText : getTimeStringBySeconds(time->remaining());
    // Rounded down, so the bar isn't full too early: a progress of 0.996 gives 99.
    refreshView(std::floor(time->progress() * 100),
                !fixedText && isWordy() ? labelled(i18n("update_time"), left) : left);
}

void TimeLoadingBarBase::loadView(Size size)
{
    LoadingBarBase::loadView(size);
    refreshTime();
}

void TimeLoadingBarBase::onEnter()
{
    LoadingBarBase::onEnter();
    if (time)
        setTimeInfo(time); // it went on while nobody looked
}

TimeLBSpeedUpAndCancelView::TimeLBSpeedUpAndCancelView(std::shared_ptr<const TimeInfo> info)
    : TimeLoadingBarBase("loadingbar_speedup_cancel.csb", Size{612, 124})
{
    setClock(true);
    // The base constructor can't reach this class's loadView(), so the parts are bound and filled
    // here.
    bindOwnParts();
    bindWidget();
    setTimeInfo(std::move(info));
}

void TimeLBSpeedUpAndCancelView::loadView(Size size)
{
    TimeLoadingBarBase::loadView(size);
    bindWidget();
}

// Must follow each new layout, which knows nothing of the title, the hidden background or the
// taps; the members keep them.
void TimeLBSpeedUpAndCancelView::bindWidget()
{
    panel_10->setVisible(!title.empty());
    lab_title->setText(title);
    lab_title_num->setText(number);
    if (!hasBackground)
        img_bg->setPicture("");
    btn_speed_up->onTap([this] { screens().openSpeedUp(timeInfo()); });
    btn_cancel->onTap([this] { btnCancelCallback(); });
}

void TimeLBSpeedUpAndCancelView::setTitleData(const std::string &text, const std::string &numberText)
{
    // Equal texts return early and spare making the layout anew.
    if (std::tie(title, number) == std::tie(text, numberText))
        return;
    title = text;
    number = numberText;
    loadView({width(), title.empty() ? 124.0 : 158.0});
}

void TimeLBSpeedUpAndCancelView::hideBackground()
{
    hasBackground = false;
    loadView(size());
}

void TimeLBSpeedUpAndCancelView::btnCancelCallback()
{
    // Held for the question, so that a later setTimeInfo() can't turn the answer toward another
    // queue.
    const auto meant = timeInfo();
    if (!meant)
        return;
    const auto isOver = [meant] { return !QueueLogic::GetTimeQueue(meant->queueCate, meant->timeID); };
    screens().showMessage({
        .title = i18n("tip_default_title"),
        .content = cancelTip.empty() ? i18n("tip_cancle_content") : cancelTip,
        .altertype = BtnAlter_YesNo,
        .btnTitle = i18n("yes"),
        .callback =
            [bar = Weak<TimeLBSpeedUpAndCancelView>(this), meant, isOver] {
                // The bar may be gone, or the time over, by the time the player answers; then
                // nothing is sent.
                const auto held = bar.lock();
                if (!held || !held->isRunning() || isOver())
                    return;
                WaitingView::startWaiting(&*held->btn_cancel);
                timeQueueMgr().CancelTimeQueue(meant->timeID);
            },
        .rBtnTitle = i18n("no"),
        .isOver = isOver,
    });
}
