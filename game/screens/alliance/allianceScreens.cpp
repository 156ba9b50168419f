#include "game/core/constants/Build_Cate.h"
#include "game/screens/alliance/membershipScreens.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/ui/pages.h"

void allianceScreens()
{
    membershipScreens();
    addPages({
        {"EmbassyController", pageAbout<BuildingPage>, Build_Cate::Build_Embassy},
        {"PalaceOfWarController", pageAbout<BuildingPage>, Build_Cate::Build_WarHalls},
    });
}
