/*
 * Extends the base controller's view with a table of the building's levels, and brightens the
 * deconstruct button unless the building is a hospital.
 */
#include "game/screens/city/buildings/BuildingPage.h"

#include "game/core/constants/Build_Cate.h"
#include "game/screens/city/buildings/LevelTable.h"

void BuildingPage::loadView()
{
    BuildingBaseController::loadView();
    if (building.ObjectID != Build_Cate::Build_Hospital)
        setbtnDeconstructBright();
    LevelTable::fill(*load("building_levels.csb").find("panel_levels"), building);
}
