/*
 * Decides which declared wars the player is shown, and how much of a currency or item he can
 * spend. Both war lists start as local copies of what allianceExtMgr holds and lose entries here,
 * so its own records stay whole. Balances are read from the alliance's and the member's record on
 * each call.
 */
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"

namespace
{
// Monsters and the throne's buildings are nobody's.
bool targetBelongsTo(const DeclarationRecord &war, std::int64_t aid)
{
    // An aid of 0 means no alliance. Without the first check it would match a target whose lookup
    // gives 0 as well.
    return aid && war.defData.playerID && allianceBaseMgr().GetAllianceID(war.defData.playerID) == aid;
}
}

std::vector<DeclarationRecord> AllianceExtLogic::GetDeclareList()
{
    std::vector<DeclarationRecord> wars = allianceExtMgr().getAllDeclared();
    std::erase_if(wars, [](const DeclarationRecord &war) { return targetBelongsTo(war, war.atkData.aid); });
    return wars;
}

std::vector<DeclarationRecord> AllianceExtLogic::GetBeDeclareList()
{
    constexpr std::int64_t ListedFor = 3 * 3600;
    std::vector<DeclarationRecord> wars = allianceExtMgr().getAllDeclaredAgainst();
    std::erase_if(wars, [](const DeclarationRecord &war) {
        // A war whose endTime lies 10800 seconds back is still listed, at 10801 it is dropped.
        return activityMgr().getServerTimeSeconds() - war.endTime > ListedFor ||
               !targetBelongsTo(war, allianceBaseMgr().GetAllianceID());
    });
    return wars;
}

std::int64_t AllianceExtLogic::GetAllianceFund()
{
    const auto alliance = allianceBaseMgr().GetAllianceInfo();
    return alliance ? alliance->allianceFund : 0;
}

std::int64_t AllianceExtLogic::GetAllianceLoyalty()
{
    const auto member = allianceBaseMgr().GetPlayerInfo();
    return member ? member->allianceLoyalty : 0;
}

std::int64_t AllianceExtLogic::GetBalance(std::int64_t ObjectID)
{
    if (ObjectID == LOYAL_POINT)
        return GetAllianceLoyalty();
    // Ids other than the two alliance currencies are counted among the player's goods.
    return ObjectID == ALLIANCE_FUND ? GetAllianceFund() : playerMgr().GetGoodsCount(ObjectID);
}
