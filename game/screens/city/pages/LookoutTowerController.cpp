/*
 * Fills the tower's page with SiteLists, opened at the enemies or the bookmarks as the caller
 * asked.
 */
#include "game/screens/city/pages/LookoutTowerController.h"
#include "game/screens/marches/bookmarks/SiteLists.h"

void LookoutTowerController::loadView()
{
    constexpr bool LeadsToMap = true;
    const auto tab = first == Enemies ? SiteLists::Enemies : SiteLists::Bookmarks;
    addChild(make<SiteLists>(room(), tab, LeadsToMap), 100);
}
