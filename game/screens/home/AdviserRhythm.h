#pragma once
#include "engine/tree/Node.h"
#include "game/model/shops/ShopMgr.h"

// When the adviser may speak: ever more rarely, and only to a player who looks at the city. A shop that makes
// up for a loss is offered as soon as it opens.
class AdviserRhythm : public Node
{
public:
    AdviserRhythm();

    void startTodoScheduler();
    // Kinds of loss: 10 a lost battle, 11 a fallen hero, 12 fallen troops.
    void RevengepopTodoLayer(int loss);
    void DailyRevengepopTodoLayer(int loss);

private:
    void popTodoLayer();
    void RevengeShopPop();
    void commaderAlliance(bool again = false);

    Subscription adviser, serverTime;
};
