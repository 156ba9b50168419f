#pragma once
#include "game/core/TimeInfo.h"
#include "game/core/constants/map.h"
#include "game/core/tables/TableCell.h"
#include <initializer_list>
#include <memory>
#include <vector>

// One thing that a manager has under way in the current city, in plain facts. QueueLogic makes the lines of
// the lists and the phone's notices from them.
struct QueueOrder {
    std::shared_ptr<TimeInfo> timeInfo;
    std::int64_t ObjectID = 0;  // building, technology, recipe, or the last kind of troops
    std::int64_t PrivateID = 0; // of a building
    int level = 0;              // that a building or technology reaches
    bool demolishing = false;
    std::int64_t count = 0; // of troops
    PairList materialList;  // that the forge uses

    // Marches.
    BattleQueue_Cate cate = BattleQueue_Err;
    int x = 0, y = 0;
    std::int64_t armyID = 0;

    bool operator==(const QueueOrder &) const = default;
};

// A manager whose orders take their time. It announces each start, change and end with
// timeQueueMgr().dispatchQueueEvent().
class QueueOwner
{
public:
    virtual std::vector<QueueOrder> GetQueueOrders(QueueType) const = 0;
    // The player made an order shorter: this is its new time.
    virtual void UpdateTimeQueue(const TimeInfo &) = 0;
    // The player called an order off.
    virtual void RemoveTimeQueue(std::int64_t /*timeID*/, QueueType) {}

    // Nobody has queues of some types.
    static QueueOwner *of(QueueType);

protected:
    explicit QueueOwner(std::initializer_list<QueueType>);
    ~QueueOwner();
};
