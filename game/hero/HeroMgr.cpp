/*
 * Gives callers the HeroMgr that they all share.
 */
#include "game/hero/HeroMgr.h"

#include "game/core/ModuleMgr.h"

HeroMgr &heroMgr()
{
    return sharedMgr<HeroMgr>();
}
