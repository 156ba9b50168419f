/*
 * Gives callers the ShopMgr by way of sharedMgr.
 */
#include "game/shop/ShopMgr.h"

#include "game/core/ModuleMgr.h"

ShopMgr &shopMgr()
{
    return sharedMgr<ShopMgr>();
}
