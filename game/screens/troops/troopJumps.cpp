/*
 * Picks which screen to open, from the city's buildings or from the category of a troop kind.
 */
#include "game/screens/troops/troopJumps.h"
#include "game/core/text/I18n.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/troops/TroopInfoLayer.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

void openAcademy()
{
    // An ID of zero means there is no page to open, and one of the popups below takes over.
    if (const std::int64_t academy = BuildingLogic::GetBuildingPrivateID(Build_Cate::Build_Institute))
        return pageOf(Build_Cate::Build_Institute)->open({Build_Cate::Build_Institute, academy});
    // Here a highest building is known although no ID was found, so the text differs from that for
    // a city without one.
    if (cityMgr().city().GetHighestBuilding(Build_Cate::Build_Institute))
        return noBuildPopWindow(Build_Cate::Build_Institute, i18n("tip_institute_building"));
    noBuildPopWindow(Build_Cate::Build_Institute, i18n("no_institute"), i18n("no_institute_title"));
}

void openTroopInfo(std::int64_t troopID)
{
    if (TroopLT::GetTroopCate(troopID) == TroopType::Trap)
        make<TroopCityInfoLayer>(troopID)->open(Layer::UpperWindows);
    else
        make<TroopInfoLayer>(troopID)->open(Layer::UpperWindows);
}
