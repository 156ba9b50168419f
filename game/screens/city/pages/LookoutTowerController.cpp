#include "game/screens/city/pages/LookoutTowerController.h"

#include "game/screens/marches/bookmarks/SiteLists.h"

LookoutTowerController::LookoutTowerController(ObjectId tower, Tab first)
    : BuildingBaseController(tower), first(first)
{
}

void LookoutTowerController::loadView()
{
    BuildingBaseController::loadView();
    setbtnDeconstructBright();
    constexpr bool LeadsToMap = true;
    addChild(
        make<SiteLists>(room(), first == Enemies ? SiteLists::Enemies : SiteLists::Bookmarks, LeadsToMap),
        100);
}
