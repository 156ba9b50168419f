/*
 * Keeps the map from queue types to the managers that own them: owners enter themselves when
 * constructed, leave when destroyed, and are found through of().
 */
#include "game/model/queues/QueueOwner.h"
#include "engine/base/find.h"
#include <map>

namespace
{
std::map<QueueType, QueueOwner *> &owners()
{
    // Made at first use, so it exists before the first owner enters itself.
    static std::map<QueueType, QueueOwner *> instance;
    return instance;
}
}

QueueOwner::QueueOwner(std::initializer_list<QueueType> types)
{
    for (const QueueType type : types)
        owners()[type] = this;
}

QueueOwner::~QueueOwner()
{
    std::erase_if(owners(), [this](const auto &entry) { return entry.second == this; });
}

QueueOwner *QueueOwner::of(QueueType type)
{
    return valueIn(owners(), type);
}
