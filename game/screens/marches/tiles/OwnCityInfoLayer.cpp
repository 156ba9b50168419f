/*
 * Shows the player's own city with its picture, owner and, if the city's data is there, its name;
 * a notice appears if the city has fallen, and one button closes the popup and enters the city.
 */
#include "game/screens/marches/tiles/OwnCityInfoLayer.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/marches/marchTexts.h"
#include "game/ui/UINavigationController.h"

OwnCityInfoLayer::OwnCityInfoLayer(BlockPtr home) : TilePopup(home, cityFrame(354, hasFallen(*home)))
{
    loadTile("sjdt_tan_chu_kuang.csb");
    const OtherCity *city = tile->GetCityData();
    showPicture(cityPicture(city));
    showOwner(otherMgr().GetPlayerData(tile->playerID));
    if (city)
        lab_city_name->setText(i18n("city_name", {{"name", city->cityName}}));
    panel_fallen->setVisible(hasFallen(*tile));
    closeOn(*btn_enter, [] { gNavigationController()->EnterMainHome(nullptr); });
}
