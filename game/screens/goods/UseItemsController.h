#pragma once
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/screens/goods/UseItemCell.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <memory>

// Items that make one running time shorter. The page follows that time and closes when it ends.
class UseItemsController : public SimpleControllerBase
{
public:
    explicit UseItemsController(std::shared_ptr<const TimeInfo>);

private:
    void loadView() override;
    void viewDidLoad() override;
    TableViewController::Rows GetAllResourceCell() const;
    void updateQueue(const QueueChange &);
    void setTimeInfo(std::shared_ptr<const TimeInfo>);

    std::shared_ptr<const TimeInfo> time;
    QueueRecord owner; // whose time it is
    Ref<TimeLoadingBarBase> bar;
    Ref<FreeSpeedUpCell> freeRow;
    Ref<TableViewController> list;
};
