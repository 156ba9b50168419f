/*
 * Turns the jump number of a to-do task into a move to another screen. Known numbers lead to a
 * spot in the city, a building's own layer or a page, and whatever is left over is taken for a
 * building to be raised.
 */
#include "game/screens/tasks/todo/todoJumps.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/citySlots.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/shops/shopsPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

void jumpToTodo(int jumpID)
{
    using Kind = Build_Cate;
    constexpr int Recruiting = 22015, AnyLevel = 31;
    switch (jumpID) {
    case Kind::CityMenu:
        // Without a main layer there is no city to move, and the jump does nothing.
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
        return pushPage(BonusPage);
    case Kind::TaskControll:
        return pushPage(TasksPage);
    case Kind::ShopControll:
        return pushPage(ShopBagPage);
    case Kind::growupControl:
        return pushPage(GrowthPage);
    case Kind::activityControll:
        return pushPage(ActivityPage);
    // An alliance id of 0 means that the player has none, so the page for creating one opens in
    // place of the help page.
    case Kind::helpControll:
        return allianceBaseMgr().GetAllianceID() ? pushPage(AllianceHelpPage, HelpFor::Slaves)
                                                 : pushPage(AllianceCreatePage);
    case Recruiting:
        return buildBuildingToLevel(Kind::HeroViewController, AnyLevel);
    default:
        // The number itself is passed on as the building, so a new kind of jump that is no
        // building needs a case of its own above.
        return buildBuildingToLevel(jumpID, AnyLevel);
    }
}
