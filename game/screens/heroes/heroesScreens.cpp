#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/ui/pages.h"

void heroesScreens()
{
    addPages({
        {"HeroViewController", nullptr, Build_Cate::HeroViewController},
        {"HeroViewController", nullptr, int(module_hero)},
        {"HeroAltarController", pageAbout<BuildingPage>, Build_Cate::Build_HeroExpAltar},
        {"PrisonViewController", pageAbout<BuildingPage>, Build_Cate::Build_Prison},
        {"CemeteryController", pageAbout<BuildingPage>, Build_Cate::Build_HeroCemetery},
    });
}
