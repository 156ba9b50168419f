/*
 * Draws one category of tasks from the task manager's current state and opens its page at a tap.
 * setData() is the single way in: it fills the fixed parts, then showCount() and showTimes() add
 * what depends on a quest list. The cell calls it again each second with the category it
 * remembers.
 */
#include "game/screens/tasks/TaskCell.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/BadgeLayer.h"

namespace
{
// Without an alliance the alliance tasks cannot be used: their badge and finished count read zero,
// and a tap leads elsewhere.
bool isBarred(int category)
{
    return category == ALLIANCE_TASK && !allianceBaseMgr().GetAllianceID();
}

std::string done(const std::string &count)
{
    return labelled(i18n("task_complete"), count);
}
}

TaskCell::TaskCell()
{
    UseCSBFile("task_category.csb");
    btn_category->onTap([this] { open(); });
    // A full redraw keeps the countdowns moving and picks up new counts from the model.
    every(1, [this] { setData(cateid); });
}

void TaskCell::setData(int category)
{
    cateid = category;
    const std::string key = "task_cate_" + std::to_string(category);
    lab_name->setText(i18n(key));
    img_icon->setPicture(key + ".png");
    // The empire's tasks show a bare number. Other categories start empty and get their text from
    // showCount(), if they have a quest list.
    lab_done->setText(category == EMPIRE_TASK ? done(std::to_string(taskMgr().GetTaskFinishCount(category)))
                                              : "");
    lab_about->setVisible(category == EMPIRE_TASK);
    setBadge(*icon_place, isBarred(category) ? 0 : taskMgr().unFinishNum(category));
    if (const QuestList *quests = taskMgr().GetQuestList(category))
        showCount(*quests);
    showTimes();
}

// What VIP can finish at once counts as done.
void TaskCell::showCount(const QuestList &quests)
{
    const int finished = quests.finishNum + (TaskMgr::canAutoComplete(cateid) ? quests.unFinishNum : 0);
    // The running quest adds one to the total. With 3 finished, 4 unfinished and one running the
    // cell shows 3 of 8, or 7 of 8 where the rest can be completed automatically.
    const int total = quests.finishNum + quests.unFinishNum + quests.isRunning();
    lab_done->setText(done(outOf(isBarred(cateid) ? 0 : finished, total)));
}

void TaskCell::showTimes()
{
    const QuestList *quests = taskMgr().GetQuestList(cateid);
    line_reset->setVisible(quests && quests->refreshTime.remaining() > 0);
    line_carry->setVisible(quests && quests->isRunning());
    if (!quests)
        return;
    const auto line = [](const char *key, const TimeInfo &time) {
        return i18n(key, {{"time", getTimeStringBySeconds(time.remaining())}});
    };
    lab_reset->setText(line("task_resets_time", quests->refreshTime));
    lab_carry->setText(line("task_carry", *quests->timeInfo));
}

void TaskCell::open() const
{
    if (cateid == EMPIRE_TASK)
        return pushPage(MainTaskPage);
    if (!isBarred(cateid))
        return pushPage(DailyTaskPage, objectCateID(cateid));
    screens().showMessage(
        {.content = i18n("tip_no_alliance_join"), .callback = [] { pushPage(AllianceCreatePage); }});
}
