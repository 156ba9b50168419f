/*
 * Puts the traps and the culture on two tabs of the wall's page. openCulture() looks up the city's
 * wall itself, so a caller needs no id.
 */
#include "game/screens/city/pages/CityWallController.h"
#include "game/core/text/I18n.h"
#include "game/model/city/BuildingLogic.h"
#include "game/screens/city/pages/CultureLevel.h"
#include "game/screens/troops/CityWallBuildLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TabBar.h"

void CityWallController::openCulture()
{
    const ObjectId wall{Build_Cate::Build_Wall, BuildingLogic::GetBuildingPrivateID(Build_Cate::Build_Wall)};
    openOver<CityWallController>(wall, Culture);
}

void CityWallController::loadView()
{
    load("building_tabs.csb");
    // The order must follow the enum Tab, which counts from 1, as first picks the tab to open.
    panel_tab->setTabs(part<TabBar>("tabs"),
                       {{i18n("more_help_citydefence"), tabOf<CityWallBuildLayer>},
                        {i18n("culture_level"), tabOf<CultureLevel>}},
                       first);
    startGuide(op_CityWall);
}
