/*
 * Fills two registries for the city's screens and opens nothing itself. Two widget classes are
 * entered under their names, then a table of pages. Each row ties a page's name to the function
 * that makes it and to the category of the building it belongs to. A new city page needs its row
 * here.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/screens/city/pages/BuildingHieronController.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/city/pages/LookoutTowerController.h"
#include "game/screens/city/pages/MainBuildViewController.h"
#include "game/screens/city/pages/ResourceHomeViewController.h"
#include "game/screens/city/pages/StoreHouseViewController.h"
#include "game/screens/city/trade/GoldOreController.h"
#include "game/screens/city/trade/GoldOreInfoLayer.h"
#include "game/screens/city/trade/MarketController.h"
#include "game/screens/city/trade/MarketPlayerCellLayer.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

void cityScreens()
{
    // The five resource buildings share this one maker, which builds a ResourceHomeViewController
    // from an ObjectId. Their rows differ only in name and category, so a change to that
    // controller shows in all five.
    constexpr auto resourcePage = pageAbout<ResourceHomeViewController, ObjectId>;
    addWidgetClass<GoldOreInfoLayer>("GoldOreInfoLayer");
    addWidgetClass<MarketPlayerCellLayer>("MarketPlayerCellLayer");
    addPages({
        {"MainBuildViewController", pageAbout<MainBuildViewController>, Build_Cate::Build_Castle},
        {"CityWallController", pageAbout<CityWallController>, Build_Cate::Build_Wall},
        {"StoreHouseViewController", pageAbout<StoreHouseViewController>, Build_Cate::Build_Storehouse},
        {"LookoutTowerController", pageAbout<LookoutTowerController>, Build_Cate::Build_Watchtower},
        {"BuildingHieronController", pageAbout<BuildingHieronController>, Build_Cate::Build_Altar},
        {"SilverHomeViewController", resourcePage, Build_Cate::Build_Villa},
        {"FarmViewController", resourcePage, Build_Cate::Build_Farm},
        {"WoodHomeViewController", resourcePage, Build_Cate::Build_Loggingfield},
        {"StoneHomeViewController", resourcePage, Build_Cate::Build_Quarry},
        {"MineHomeViewController", resourcePage, Build_Cate::Build_Ore},
        {"MarketController", pageAbout<MarketController>, Build_Cate::Build_Market},
        {"GoldOreController", pageAbout<GoldOreController>, Build_Cate::Build_Gold},
    });
}
