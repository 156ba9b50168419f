/*
 * Picks what a tap on a tile does by the tile's category: most kinds open a popup of their own
 * with the tile handed on, cities and monsters first play a sound that depends on their state or
 * kind. Categories not listed in the switch do nothing.
 */
#include "game/screens/map/openTile.h"
#include "game/core/constants/sounds.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include "game/screens/marches/tiles/CampsLayer.h"
#include "game/screens/marches/tiles/ClearingInfoLayer.h"
#include "game/screens/marches/tiles/NewMonsterInfoLayer.h"
#include "game/screens/marches/tiles/OtherCityInfoLayer.h"
#include "game/screens/marches/tiles/OwnCityInfoLayer.h"
#include "game/screens/marches/tiles/ResBlockInfoLayer.h"
#include "game/screens/throne/openThroneTile.h"
#include "game/ui/UnlockTip.h"

namespace
{
// The sound plays even if no window follows. Another player's city opens only once otherMgr has
// that player's data, and the player's own only when the tile carries city data; otherwise the tap
// ends with the sound.
void openCity(const BlockPtr &tile)
{
    const OtherCity *city = tile->GetCityData();
    playSoundDeffect(city && city->cityState == BlockState::Fired ? Sound::BURNING : Sound::CityWorld);
    if (tile->playerID != playerMgr().GetPlayerid()) {
        if (otherMgr().GetPlayerData(tile->playerID))
            make<OtherCityInfoLayer>(tile)->open(Layer::UpperWindows);
    } else if (city) {
        make<OwnCityInfoLayer>(tile)->open(Layer::UpperWindows);
    }
}

void openMonster(const BlockPtr &tile)
{
    // The sound is named by the art number, not the block's ID, so monsters that look alike sound
    // alike.
    playSoundDeffect(std::to_string(MonsterAnimationManager::artOf(tile->blockID)));
    if (ItemLibClassify::GetCateIDOID(tile->blockID) != MONSTER_ACTIVITY_BLOCK)
        return make<NewMonsterInfoLayer>(tile)->open();
    // A festival's monster is caught by the tap itself.
    screens().startWaiting();
    // No popup opens on this path: the waiting starts first, then the request goes out with the
    // tile's place.
    worldMapMgr().sendTouchActivityMonster(tile->point);
}
}

void openTile(const BlockPtr &tile)
{
    switch (tile->cate) {
    case Block_Ldle:
        return make<ClearingInfoLayer>(tile)->open(Layer::UpperWindows);
    case Block_Resources:
        return make<ResBlockInfoLayer>(tile)->open(Layer::UpperWindows);
    case Block_BeStationed:
        return make<CampsLayer>(tile)->open(Layer::UpperWindows);
    case Block_Monster:
        return openMonster(tile);
    case Block_City:
        return openCity(tile);
    case Block_NPCCity:
    case Block_Throne:
    case Block_ThroneBarracks:
        playSoundDeffect(Sound::CityWorld);
        return openThroneTile(tile);
    case Block_ProtectBlock:
        return popUnlockTip(i18n("tip_error_produce_block"), {tile->point.x + tile->point.y, 0});
    default:
        return;
    }
}
