/*
 * Gives access to the shared manager that requests the site lists.
 */
#include "game/worldmap/CollectSiteMgr.h"
#include "game/core/ModuleMgr.h"

CollectSiteMgr &collectSiteMgr()
{
    return sharedMgr<CollectSiteMgr>();
}
