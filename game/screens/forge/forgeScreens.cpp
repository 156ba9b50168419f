#include "game/core/constants/Build_Cate.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/ui/pages.h"

void forgeScreens()
{
    addPages({
        {"ForgeController", pageAbout<BuildingPage>, Build_Cate::Build_Smithy},
        {"DebrisManageControllers", nullptr, Build_Cate::DebrisManageControllers},
    });
}
