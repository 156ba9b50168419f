#pragma once
#include "game/core/Manager.h"

// The shops and what they have on offer.
class ShopMgr : public Manager
{
public:
    void Refresh() override {}

    // Asks the server for the goods of a shop.
    void ReqShopInfo(int /*shop*/) {}
};

ShopMgr &shopMgr();
