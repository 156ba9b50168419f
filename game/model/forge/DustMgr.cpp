#include "game/model/forge/DustMgr.h"
#include "game/core/ModuleMgr.h"

DustMgr &dustMgr()
{
    return sharedMgr<DustMgr>();
}
