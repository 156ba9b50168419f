#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/heroes/rewards/RecruitHeroPopWindown.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

void heroesScreens()
{
    addWidgetClass<HeroIconCell>("HeroIconCell");
    heroMgr().recruited.add([](std::int64_t kind) { make<RecruitHeroPopWindown>(kind)->open(); }).detach();
    addPages({
        {"HeroViewController", nullptr, Build_Cate::HeroViewController},
        {"HeroViewController", nullptr, int(module_hero)},
        {"HeroAltarController", pageAbout<BuildingPage>, Build_Cate::Build_HeroExpAltar},
        {"PrisonViewController", pageAbout<BuildingPage>, Build_Cate::Build_Prison},
        {"CemeteryController", pageAbout<BuildingPage>, Build_Cate::Build_HeroCemetery},
    });
}
