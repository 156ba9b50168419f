/*
 * Lists the timed queues that QueueLogic reports, each as a main row followed by a bar with
 * speed-up and cancel. The list is rebuilt from scratch whenever the queue manager announces a
 * change, so no row has to be updated in place.
 */
#include "engine/widget/ListView.h"
#include "game/app/gallery/sections.h"
#include "game/core/screens.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TimeLBMainWidget.h"

namespace
{

class UnderWay : public ListView
{
public:
    explicit UnderWay(Size room) : ListView({room.width, room.height - 10})
    {
        setGap(10);
        refresh();
        // Registered after the first refresh, with this node as the listener's key.
        timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &) { refresh(); });
    }

private:
    void refresh()
    {
        removeAllItems();
        for (const QueueRecord &record : QueueLogic::GetAllTimeQueue()) {
            addItem(make<TimeLBMainWidget>(
                record, [](const QueueRecord &queue) { screens().openSpeedUp(queue.timeInfo); }));
            auto order = make<TimeLBSpeedUpAndCancelView>(record.timeInfo);
            // A queue may come without description lines, and calling back on an empty list is
            // undefined, so the title is then left blank.
            order->setTitleData(record.Desc.empty() ? "" : record.Desc.back());
            addItem(std::move(order));
        }
        if (items().empty())
            addItem(make<EmptyListLayer>());
    }
};

}

Ref<Node> timesSection(Size room)
{
    return make<UnderWay>(room);
}
