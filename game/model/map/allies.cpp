/*
 * Tells how another player stands to this one, from what OtherMgr, AllianceBaseMgr and
 * CollectSiteMgr hold at the moment of the call.
 */
#include "game/model/map/allies.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/player/OtherMgr.h"
#include <algorithm>

std::int64_t allianceOf(std::int64_t playerID)
{
    const PlayerData *player = playerID ? otherMgr().GetPlayerData(playerID) : nullptr;
    return player ? player->aid : 0;
}

bool isAlly(std::int64_t playerID)
{
    const std::int64_t own = allianceBaseMgr().GetAllianceID();
    // Tested first, since without an alliance both sides would be 0 and strangers would pass for
    // allies.
    return own && allianceOf(playerID) == own;
}

bool isEnemy(std::int64_t playerID)
{
    return std::ranges::count(collectSiteMgr().getEnemyList(), playerID) > 0;
}
