/*
 * Reads from the map's march lists who is on the way to the player, and finds the march or rally
 * that a letter speaks of. All three queries work on what the map knows at the moment of the call
 * and store nothing. An unknown tile therefore gives an empty result rather than an error.
 */
#include "game/model/marches/comingAttacks.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/mail/MailItem.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/map/allies.h"
#include "game/model/player/OtherMgr.h"
#include "proto/MailPB.pb.h"
#include <algorithm>

namespace
{
std::vector<MarchRecord> marchesOn(MapPoint place)
{
    const BlockPtr tile = worldMapMgr().GetPointData(place);
    // A copy, so that dropping the marches which have arrived doesn't touch the tile's own list.
    std::vector<MarchRecord> marches = tile ? tile->atkList : std::vector<MarchRecord>();
    std::erase_if(marches, [](const MarchRecord &march) { return march.timeInfo->remaining() == 0; });
    return marches;
}

// Who isn't known yet may be an ally, and allies will turn round.
bool isAttack(const MarchRecord &march)
{
    const std::int64_t attacker = march.armyInfo.playerID;
    return (march.cate == BattleQueue_Battle || march.cate == BattleQueue_AllianceBattle) &&
           !march.armyInfo.isOwn() && otherMgr().GetPlayerData(attacker) && !isAlly(attacker);
}

// The shield must outlast the march. With 600 seconds left on both, the attack still counts, and
// with 601 on the shield it doesn't.
bool endsUnderShield(const MarchRecord &march)
{
    const Buff *shield = buffMgr().GetBuff(PropertyAdditionID::WarFreeBuff);
    return shield &&
           (shield->timeInfo->permanent() || shield->timeInfo->remaining() > march.timeInfo->remaining());
}
}

std::vector<MarchRecord> comingAttacks()
{
    std::vector<MarchRecord> attacks = marchesOn(homePoint());
    // The shield is applied before the attacks on armies outside are added, because it covers only
    // the city.
    std::erase_if(attacks, endsUnderShield);
    // Only armies that stand on their target are looked at, and those in a throne building are
    // left out.
    for (const MarchRecord &army : worldMapMgr().GetArmyList())
        if (!army.isMarching() && !army.throneId)
            std::ranges::move(marchesOn(army.target), std::back_inserter(attacks));
    std::erase_if(attacks, std::not_fn(isAttack));
    // False sorts before true, so attacks on the city come first, whatever their time. One that
    // reaches the city in 900 seconds stands before one that reaches a gathering army in 60.
    std::ranges::sort(attacks, {}, [home = homePoint()](const MarchRecord &march) {
        return std::pair(march.target != home, march.timeInfo->remaining());
    });
    return attacks;
}

std::shared_ptr<const TimeInfo> wayOfWarned(const MailItem &letter)
{
    const auto &warned = letter.message().earlywarn().armydata();
    // A time that can't be read becomes 0, so that no march begun later than that matches.
    const std::int64_t written = convertToSecondByTimeStr(letter.sendTime).value_or(0);
    // If he set out at 100 and at 160 and the letter was written at 200, the march of 160 is
    // meant. One begun at 230 is too late to be it. The shared pointer keeps the time alive after
    // the copied marches are gone.
    std::shared_ptr<const TimeInfo> way; // of the latest that he had sent by then
    for (const MarchRecord &march : marchesOn(MapPoint(warned.targetpoint())))
        if (march.armyInfo.playerID == warned.playerid() && march.timeInfo->beginTime <= written &&
            (!way || way->beginTime < march.timeInfo->beginTime))
            way = march.timeInfo;
    return way;
}

std::optional<MarchRecord> rallyOf(const MailItem &letter)
{
    // This is read before the letter's type is checked, which protobuf allows: a message that
    // isn't set reads as an empty one.
    const auto &war = letter.message().alliancedec();
    const BlockPtr target = worldMapMgr().GetPointData(MapPoint(war.defpos()));
    if (letter.messageType == MAIL_ALLIANCE_DECLARE && target)
        for (const MarchRecord &rally : target->beDeclareList)
            if (rally.armyInfo.playerID == war.atkplayerid())
                return rally;
    return {};
}
