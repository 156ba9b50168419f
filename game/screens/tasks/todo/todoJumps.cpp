#include "game/screens/tasks/todo/todoJumps.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/citySlots.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/home/MainLayer.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

void jumpToTodo(int jumpID)
{
    using Kind = Build_Cate;
    constexpr int Recruiting = 22015, AnyLevel = 31, SlaveTab = 1;
    switch (jumpID) {
    case Kind::CityMenu:
        if (gMainLayer())
            gMainLayer()->city().navigation().mapMoveToTag(CitySlot::OnlineGift);
        return;
    case Kind::Build_Wall:
    case Kind::Build_Hospital:
    case Kind::Build_Smithy:
    case Kind::Build_Institute:
    case Kind::Build_GoblinShop:
    case Kind::Build_HeroExpAltar:
    case Kind::Build_Gold:
        return openBuildingLayerByObjID(jumpID);
    case Kind::Dailyreward:
        return pushPage("BonusController");
    case Kind::TaskControll:
        return pushPage("TaskViewController");
    case Kind::ShopControll:
        return pushPage("ShopBagviewController");
    case Kind::growupControl:
        return pushPage("GrowthController");
    case Kind::activityControll:
        return pushPage("ActivityViewController");
    case Kind::helpControll:
        return allianceBaseMgr().GetAllianceID() ? pushPage("AllianceHelpController", SlaveTab)
                                                 : pushPage("AllianceCreateController");
    case Recruiting:
        return buildBuildingToLevel(Kind::HeroViewController, AnyLevel);
    default:
        return buildBuildingToLevel(jumpID, AnyLevel);
    }
}
