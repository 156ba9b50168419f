#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/ui/pages.h"

void allianceScreens()
{
    addPages({
        {"AllianceViewController", nullptr, int(module_alliance)},
        {"AllianceCreateController", nullptr, AllianceCreatePage},
        {"EmbassyController", pageAbout<BuildingPage>, Build_Cate::Build_Embassy},
        {"PalaceOfWarController", pageAbout<BuildingPage>, Build_Cate::Build_WarHalls},
    });
}
