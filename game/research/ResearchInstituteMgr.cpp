#include "game/research/ResearchInstituteMgr.h"
#include "game/core/ModuleMgr.h"

ResearchInstituteMgr &researchInstituteMgr()
{
    return sharedMgr<ResearchInstituteMgr>();
}
