/*
 * Hands out the DustMgr that sharedMgr() provides, so callers don't make their own.
 */
#include "game/equip/DustMgr.h"
#include "game/core/ModuleMgr.h"

DustMgr &dustMgr()
{
    return sharedMgr<DustMgr>();
}
