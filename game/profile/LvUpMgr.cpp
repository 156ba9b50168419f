#include "game/profile/LvUpMgr.h"

#include "game/core/ModuleMgr.h"

LvUpMgr &lvUpMgr()
{
    return sharedMgr<LvUpMgr>();
}
