/*
 * Keeps no running totals: gold left and a member's share are worked out from the taken shares at
 * each call.
 */
#include "game/rules/alliance/RedPacket.h"
#include "engine/base/find.h"

std::int64_t RedPacket::goldLeft() const
{
    std::int64_t gold = money;
    for (const Share &share : memberList)
        gold -= share.memberMoney;
    return gold;
}

const RedPacket::Share *RedPacket::shareOf(std::int64_t memberID) const
{
    return findBy(memberList, memberID, &Share::memberID);
}
