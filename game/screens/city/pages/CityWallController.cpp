#include "game/screens/city/pages/CityWallController.h"

#include "game/core/text/I18n.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/pages/CultureLevel.h"
#include "game/screens/troops/CityWallBuildLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TabBar.h"

void CityWallController::openCulture()
{
    const ObjectId wall{Build_Cate::Build_Wall, BuildingLogic::GetBuildingPrivateID(Build_Cate::Build_Wall)};
    openOver<CityWallController>("CityWallController", wall, Culture);
}

void CityWallController::loadView()
{
    BuildingBaseController::loadView();
    setbtnDeconstructBright();
    TabBar &tabs = load("building_tabs.csb").part<TabBar>("tabs");
    tabs.setTitle({i18n("more_help_citydefence"), i18n("culture_level")}, [this](int tab) { showTab(tab); });
    tabs.switchTab(first);
    newGuideMgr().startGuide(op_CityWall);
}

void CityWallController::showTab(int tab)
{
    panel_tab->show(tab, [tab](Size room) -> Ref<Node> {
        if (tab == Traps)
            return make<CityWallBuildLayer>(room);
        return make<CultureLevel>(room);
    });
}
