#include "game/model/alliance/EmbassyMgr.h"
#include "game/core/ModuleMgr.h"

EmbassyMgr &embassyMgr()
{
    return sharedMgr<EmbassyMgr>();
}
