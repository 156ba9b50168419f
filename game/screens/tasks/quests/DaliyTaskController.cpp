/*
 * Runs the quest page for one category, daily or alliance. Rows are built from the list that
 * TaskMgr holds, and news of the same category redraws both the list and the countdown. The page
 * itself remembers only which quest is unfolded, so a tap changes that id and has the rows built
 * again. New quests cost an item, taken from the bag or bought in a window that ends by itself
 * once the list has been dealt anew.
 */
#include "game/screens/tasks/quests/DaliyTaskController.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/tasks/quests/DailyTaskCell.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include <algorithm>

// Whatever is not ALLIANCE_TASK becomes DAILY_TASK, so the rest of the code has just two cases to
// tell apart.
DaliyTaskController::DaliyTaskController(objectCateID category)
    : cateid(category == ALLIANCE_TASK ? ALLIANCE_TASK : DAILY_TASK)
{
    setTitle(i18n("task_cate_" + std::to_string(cateid)));
}

void DaliyTaskController::loadView()
{
    load("quest_list.csb");
    bottom->setButtons({{i18n("task_more_info"), [this] { showInfo(); }},
                        {i18n("task_refresh"), [this] { askForOthers(); }}});
    // Buttons count from 1, so 2 is the refresh button, the one that carries a price.
    bottom->button(2).setPrice(true);
    showTaken(bottom->button(2), TaskLT::GetQuestRefresh(cateid)->Cond.id);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    showReset();
    every(1, [this] { showReset(); });
    taskMgr().addModuleEventListener(this, [this](const TaskChange &change) {
        if (change.CateID != cateid)
            return;
        showReset();
        list->refreshWithLine();
    });
    // The alliance's quests make no sense without the alliance, so the page closes when the player
    // is removed or it is dissolved.
    if (cateid == ALLIANCE_TASK)
        gViewEvent().on(this, {event_beremove_alliance, event_bedismiss_alliance},
                        [this] { closePage(*this); });
}

std::vector<TableRow> DaliyTaskController::GetAllResourceCell()
{
    std::vector<TableRow> rows;
    const QuestList *quests = taskMgr().GetQuestList(cateid);
    if (!quests)
        return rows;
    for (const Quest &quest : quests->TaskList) {
        // The closures take the id and row number by value, because the quest they were made from
        // may be replaced in the list before the tap comes.
        DailyTaskCell::Row row{quest, quests->timeInfo,
                               [this, id = quest.id, at = int(rows.size())] { reloadItem(id, at); },
                               [this, id = quest.id] { start(id); }};
        // Rewards are filled in for the unfolded quest alone; an empty list is what makes a row
        // folded. They depend on the castle's level.
        if (quest.id == unfolded)
            row.rewards = TaskLT::GetQuestReward(quest.id.ObjectID, cityMgr().castleLevel());
        rows.push_back(
            tableRow<DailyTaskCell>(row, {.cellHeight = row.height(), .objID = quest.id.PrivateID}));
    }
    return rows;
}

void DaliyTaskController::reloadItem(ObjectId quest, int row)
{
    // A second tap on the same quest folds it in. A tap on another one moves the id there, which
    // folds the former in without further work.
    unfolded = quest == unfolded ? ObjectId() : quest;
    list->refreshUnfolding(row);
    list->tableView().showRow(row, 0.2);
}

// What runs stands above the others, so it may have left the view.
void DaliyTaskController::start(ObjectId quest)
{
    taskMgr().StartTask(quest);
    // The list is fetched and searched again once the start is granted, since the quest's earlier
    // place no longer holds.
    whenGranted(this, [this, quest] {
        const std::vector<Quest> &quests = taskMgr().GetQuestList(cateid)->TaskList;
        const auto now = std::ranges::find(quests, quest, &Quest::id);
        list->tableView().showRow(int(now - quests.begin()));
    });
}

// Until others are dealt.
TimeInfo DaliyTaskController::refreshTime() const
{
    const QuestList *quests = taskMgr().GetQuestList(cateid);
    return quests ? quests->refreshTime : TimeInfo();
}

void DaliyTaskController::showReset()
{
    const std::int64_t left = refreshTime().remaining();
    line_reset->setVisible(left > 0);
    lab_reset->setText(i18n("task_resets_time", {{"time", getTimeStringBySeconds(left)}}));
}

void DaliyTaskController::showInfo() const
{
    const bool isDaily = cateid == DAILY_TASK;
    explain(i18n(isDaily ? "task_daily_info_title" : "task_alliance_info_title"),
            i18n(isDaily ? "task_daily_info_desc" : "task_alliance_info_desc"));
}

void DaliyTaskController::askForOthers()
{
    // Two ways to pay: with an item already held (false) or with one bought in the window (true).
    // Only the first sets the page's button waiting. heldBy ties the order to this page.
    const auto order = [this](bool isBought) {
        return heldBy(this, std::function<void()>([=, this] {
                          if (!isBought)
                              WaitingView::startWaiting(&bottom->button(2));
                          taskMgr().RefreshTaskList(cateid, isBought);
                      }));
    };
    const std::int64_t item = TaskLT::GetQuestRefresh(cateid)->Cond.id;
    // One item in the bag is enough to order at once, without the window.
    if (bagMgr().GetCountByOID(item) >= 1)
        return order(false)();
    // The window holds the page weakly and remembers the timeID of the present deal. It is over
    // when the page is gone or the timeID has changed, so nobody pays to replace quests that are
    // already new.
    const auto isOver = [page = Weak<DaliyTaskController>(this), dealt = refreshTime().timeID] {
        const auto held = page.lock();
        return !held || held->refreshTime().timeID != dealt; // others have come by themselves
    };
    make<PropWindow>(PropWindow::Prop{.objID = item,
                                      .title = DescriptionLT::GetName(item),
                                      .useCallback = order(false),
                                      .funUse = order(true),
                                      .isOver = isOver})
        ->open();
}
