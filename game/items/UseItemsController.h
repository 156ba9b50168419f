#pragma once
#include "game/core/TimeQueueMgr.h"
#include "game/screens/UIViewController.h"
#include "game/widgets/EmptyListLayer.h"
#include "game/widgets/TableViewController.h"
#include "game/widgets/TimeLoadingBarBase.h"

// The speed-up page: how long something still takes, and the player's items that make it shorter. It closes
// when the time is over.
class UseItemsController : public SimpleControllerBase
{
public:
    explicit UseItemsController(std::shared_ptr<const TimeInfo>);

private:
    void viewDidLoad() override;
    TableViewController::Rows GetAllResourceCell() const;
    void refreshListview();
    void updateQueue(const QueueChange &);
    void QueueFinish();

    std::shared_ptr<const TimeInfo> timeInfo;
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
