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

private:
    void popTodoLayer();
    void RevengeShopPop();
    void commaderAlliance(bool again = false);

    Subscription adviser, serverTime;
    const ShopMgr::RevengeShop *offered = nullptr; // that the merchant has spoken of
};
