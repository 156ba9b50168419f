/*
 * Titles the build page after the building's kind and sends the order for it. The three button
 * callbacks end in order, which differs only by mode.
 */
#include "game/screens/spare/BuildingBuildViewController.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/city/CityMgr.h"
#include "game/ui/screenJumps.h"

BuildingBuildViewController::BuildingBuildViewController(std::int64_t kind, int place)
    : BuildingUpgradeBaseController(kind, {"btn_title_build", "instant_build", "build_now"}), place(place)
{
    setTitle(DescriptionLT::GetName(kind));
}

void BuildingBuildViewController::order(ProductionMode mode) const
{
    cityMgr().CreateBuilding(id.ObjectID, place, mode);
    popToMain();
}
