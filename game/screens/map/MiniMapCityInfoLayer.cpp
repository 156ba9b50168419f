/*
 * Shows a popup about one city of the mini map, on a tile built from the city's own data rather
 * than taken from the world map.
 */
#include "game/screens/map/MiniMapCityInfoLayer.h"
#include "game/core/text/I18n.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/marches/marchTexts.h"
#include "game/ui/screenJumps.h"

namespace
{
// The map itself may never have been there.
BlockPtr tileOf(const OtherCity &city)
{
    // Only the fields set here are filled; the rest of the block keeps its defaults, so the popup
    // can't learn more from it.
    auto tile = std::make_shared<BlockData>();
    tile->point = {city.x, city.y};
    tile->cate = Block_City;
    tile->playerID = city.playerID;
    tile->cityID = city.cityID;
    return tile;
}
}

MiniMapCityInfoLayer::MiniMapCityInfoLayer(const OtherCity &city)
    : TilePopup(tileOf(city), {.title = i18n("own_city_info"), .wType = WindowType::OwnCity})
{
    loadTile("minimap_city.csb");
    showPicture(cityPicture(&city));
    showOwner(otherMgr().GetPlayerData(city.playerID));
    part<Label>("lab_city_name").setText(i18n("city_name", {{"name", city.cityName}}));
    addTools(BookmarkRecord{tile->point, city.cityName, city.playerID});
    // The point is copied, so the jump doesn't depend on the popup's tile.
    closeOn(part<Button>("btn_jump"), [point = tile->point] { jumpToTile(point); });
}
