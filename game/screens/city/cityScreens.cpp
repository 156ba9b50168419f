#include "game/core/constants/Build_Cate.h"
#include "game/screens/city/buildings/BuildingPage.h"
#include "game/ui/pages.h"

void cityScreens()
{
    addPages({
        {"MainBuildViewController", pageAbout<BuildingPage>, Build_Cate::Build_Castle},
        {"CityWallController", pageAbout<BuildingPage>, Build_Cate::Build_Wall},
        {"SilverHomeViewController", pageAbout<BuildingPage>, Build_Cate::Build_Villa},
        {"StoreHouseViewController", pageAbout<BuildingPage>, Build_Cate::Build_Storehouse},
        {"LookoutTowerController", pageAbout<BuildingPage>, Build_Cate::Build_Watchtower},
        {"BuildingHieronController", pageAbout<BuildingPage>, Build_Cate::Build_Altar},
        {"FarmViewController", pageAbout<BuildingPage>, Build_Cate::Build_Farm},
        {"WoodHomeViewController", pageAbout<BuildingPage>, Build_Cate::Build_Loggingfield},
        {"StoneHomeViewController", pageAbout<BuildingPage>, Build_Cate::Build_Quarry},
        {"MineHomeViewController", pageAbout<BuildingPage>, Build_Cate::Build_Ore},
        {"MarketController", pageAbout<BuildingPage>, Build_Cate::Build_Market},
        {"GoldOreController", nullptr, Build_Cate::Build_Gold},
    });
}
