/*
 * Joins the alliance's members with what is known of their cities and open requests, to list and
 * rank the allies that the market can send to.
 */
#include "game/model/city/MarketLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include <algorithm>
#include <tuple>

std::vector<TradePartner> MarketLogic::GetPartners()
{
    constexpr MapPoint Nowhere{-1, -1};
    std::vector<TradePartner> partners;
    for (const MemberCity &member : allianceExtMgr().GetAllMemberCityList()) {
        TradePartner partner{member.playerID};
        if (const OtherCity *city = otherMgr().GetCityData(member.playerID, member.city))
            partner.point = MapPoint(city->x, city->y);
        else
            otherMgr().getCityPoint(member.playerID);
        // An empty point never equals Nowhere, so an ally whose city is unknown stays in the list.
        if (member.playerID == playerMgr().GetPlayerid() || partner.point == Nowhere)
            continue;
        if (partner.point)
            partner.moveTime = BattleLogic::GetMoveTime({}, *partner.point, BattleQueue_Business);
        partners.push_back(partner);
    }
    // False sorts before true, hence the negations. Within each group unknown cities come last;
    // their moveTime of 0 would otherwise put them first.
    std::ranges::stable_sort(partners, {}, [](const TradePartner &partner) {
        return std::tuple(!GetRequest(partner.playerID), !partner.point, partner.moveTime);
    });
    return partners;
}

const ResourceRequest *MarketLogic::GetRequest(std::int64_t playerID)
{
    for (const ResourceRequest &request : allianceExtMgr().GetAllMemberResList())
        if (request.playerID == playerID && request.time.remaining() > 0 && !request.resourceIDList.empty())
            return &request;
    return nullptr;
}
