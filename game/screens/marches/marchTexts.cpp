/*
 * Turns levels, positions, resources and cities into the words and picture names that pages show.
 * The functions keep no state except ResourceIcon()'s table, which is built on the first call and
 * stays unchanged.
 */
#include "game/screens/marches/marchTexts.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/map/allies.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/city/BuildLT.h"
#include <map>

std::string levelText(std::int64_t level)
{
    return i18n("Goods_LV", {{"lv", level}});
}

std::string placeText(MapPoint point)
{
    return i18n("worldmap_pos", {{"X", point.x}, {"Y", point.y}});
}

std::string ResourceIcon(std::int64_t resource)
{
    static const std::map<std::int64_t, std::string> icons = {
        {SILVER, "icon_word_coin.png"}, {GOLD, "icon_word_gold.png"},   {FOOD, "icon_word_grain.png"},
        {WOOD, "icon_word_wood.png"},   {STONE, "icon_word_stone.png"}, {ORE, "icon_word_iron.png"}};
    return valueIn(icons, resource);
}

std::string cityPicture(const OtherCity *city)
{
    // A skin is used as it stands, without regard to level or owner.
    if (city && city->surFace)
        return DescriptionLT::GetIcon(city->surFace);
    const std::int64_t owner = city ? city->playerID : 0;
    // The player's own ID is tested before isAlly(), so his city gets "_own" whatever the alliance
    // check says. At level 7 that is the level 7 picture's name plus "_own.png"; a null city gets
    // level 1 and plain ".png".
    const char *colours = !owner                               ? ""
                          : owner == playerMgr().GetPlayerid() ? "_own"
                          : isAlly(owner)                      ? "_ally"
                          : isEnemy(owner)                     ? "_enemy"
                                                               : "";
    return BuildLT::GetPicture(CityOnMap, city ? city->cityLv : 1) + colours + ".png";
}
