/*
 * Carries out what a popup offers for a tile, and answers whether the player has come far enough
 * for it. The functions keep no state of their own: they read the managers at each call and hand
 * over to a page, a window or the march controller.
 */
#include "game/screens/marches/tiles/tileActions.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/chat/chatPages.h"
#include "game/screens/marches/setup/AllianceDeclareWindow.h"
#include "game/screens/marches/setup/MarchController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/pages.h"
#include <algorithm>

std::string tileName(const BlockData &tile)
{
    switch (tile.cate) {
    case Block_City:
        return otherMgr().nameOf(tile.playerID, "");
    case Block_Ldle:
        return i18n("worldmap_idle_block");
    case Block_BeStationed:
        return i18n("camps_title");
    default:
        return DescriptionLT::GetName(tile.blockID);
    }
}

// A tile at 12, 34 gives its name followed by "( X:12 Y:34 ) ". The coordinates bypass i18n on
// purpose, unlike the position line in the popup.
void shareToChat(const BlockData &tile)
{
    // The chat finds places by these very letters, in every language.
    chatMgr().setDraft(tileName(tile) + " ( X:" + std::to_string(tile.point.x) +
                       " Y:" + std::to_string(tile.point.y) + " ) ");
    pushPage(ChatChannelPage, COUNTRY_CHAT);
}

void marchTo(const BlockPtr &tile)
{
    MarchController::March({.point = tile->anchor(), .blockData = tile});
}

void rallyAgainst(const BlockPtr &tile)
{
    if (std::ranges::count(worldMapMgr().GetArmyList(), BattleQueue_AllianceBattle, &MarchRecord::cate))
        return say(i18n("tip_errdefine_89013"));
    make<AllianceDeclareWindow>(tile)->open(Layer::UpperWindows);
}

bool mayAttackPlayers()
{
    // A castle exactly at the limit is enough.
    const bool grown = cityMgr().castleLevel() >= Limit_City_lv;
    if (!grown)
        popUnlockTip(i18n("own_cityLv_Less"), {1, 0});
    return grown;
}

bool isUnlocked(std::int64_t kind)
{
    // A building that stands is judged by its own state alone; the castle's level counts only when
    // there is none. If the table asks for level 5, a missing building is locked with a castle of
    // 4 and open with one of 5. Without an entry the level is 0.
    const BuildingItem *building = cityMgr().city().GetHighestBuilding(kind);
    const int level = GlobalLT::GetBuildUnlockCond(kind).value_or(0);
    const bool locked =
        building ? building->state == BlockState::BuildingLock : cityMgr().castleLevel() < level;
    if (locked)
        popUnlockTip(i18n("tip_building_locked", {{"lv", level}, {"name", DescriptionLT::GetName(kind)}}),
                     {kind, 0});
    return !locked;
}
