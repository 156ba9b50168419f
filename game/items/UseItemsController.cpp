/*
 * Shows the time of one queue above the items that shorten it. Changes in the bag rebuild the list
 * and changes of the queue update the bar. The end of the time can be noticed by the bar or by
 * timeQueueMgr, and both ways lead to QueueFinish.
 */
#include "game/items/UseItemsController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/names.h"
#include "game/items/BagMgr.h"
#include "game/items/UseItemCell.h"
#include "game/screens/UINavigationController.h"

// The time must not be null. The title reads the member, since the parameter is already moved
// from.
UseItemsController::UseItemsController(std::shared_ptr<const TimeInfo> time) : timeInfo(std::move(time))
{
    setTitle(speedTitle(timeInfo->queueCate));
}

void UseItemsController::viewDidLoad()
{
    load("speed_up_page.csb");
    bar_time->setTimeInfo(timeInfo);
    bar_time->addLBFinishEventListener([this] { QueueFinish(); });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    list->loadView(list->size());
    refreshListview();
    bagMgr().addModuleEventListener(this, [this](const BagChange &) { refreshListview(); });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) { updateQueue(change); });
}

TableViewController::Rows UseItemsController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    for (const BagEntry &entry : bagMgr().GetCateBagInfo(SEEP_UP_ITEM))
        rows.push_back(tableRow<UseItemCell>(SpeedUpItem{entry.GoodID.ObjectID, entry.Count, timeInfo},
                                             {.cellHeight = 124}));
    return rows;
}

void UseItemsController::refreshListview()
{
    list->refreshWithLine();
    // After the refresh, so that the notice goes by the new rows.
    nothing->setVisible(list->rows().empty());
}

void UseItemsController::updateQueue(const QueueChange &change)
{
    // Changes of other queues arrive here as well.
    if (change.timeID != timeInfo->timeID)
        return;
    if (change.type == OperateType::REMOVE)
        QueueFinish();
    else
        bar_time->setTimeInfo(timeInfo);
}

void UseItemsController::QueueFinish()
{
    UINavigationController *pages = gNavigationController();
    // Pops only while this page is on top: a second call, or one that comes while another page
    // covers it, would otherwise close the wrong page.
    if (pages && pages->topViewController() == this)
        pages->popViewController();
}
