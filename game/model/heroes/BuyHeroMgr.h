#pragma once
#include "game/core/Manager.h"

// The tavern, where heroes are recruited.
class BuyHeroMgr : public Manager
{
public:
    void Refresh() override {}

    // When the next draw is free.
    void RequestBuyHeroFreeTime();
};

BuyHeroMgr &buyHeroMgr();
