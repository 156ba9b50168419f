#pragma once
#include "engine/tree/Node.h"

struct ShopChange;

// When the adviser may speak: ever more rarely, and only to a player who looks at the city. A shop that makes
// up for a loss is offered when it opens.
class AdviserRhythm : public Node
{
public:
    AdviserRhythm();

    void startTodoScheduler();

private:
    void popTodoLayer();
    void RevengeShopPop(const ShopChange &);
    void commaderAlliance(bool again = false);

    Subscription adviser, serverTime;
};
