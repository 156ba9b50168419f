#include "game/core/constants/Build_Cate.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

void troopsScreens()
{
    addWidgetClass<TroopIcon>("TroopIcon");
    addPages({
        {"BarrackViewController", pageAbout<BuildingPage>, Build_Cate::Build_Barrack},
        {"BarrackViewController", pageAbout<BuildingPage>, Build_Cate::Build_Hores},
        {"BarrackViewController", pageAbout<BuildingPage>, Build_Cate::Build_ShootingRange},
        {"BarrackViewController", pageAbout<BuildingPage>, Build_Cate::Build_Siege},
        {"HospitalViewController", pageAbout<BuildingPage>, Build_Cate::Build_Hospital},
    });
}
