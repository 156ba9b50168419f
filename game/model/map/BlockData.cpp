/*
 * Turns the server's record of a map block into game data and answers questions about it: who
 * holds it, whether it is still the same, and which marches and armies of the player belong to it.
 * The constructors copy the message once; the queries then filter the stored lists into new
 * vectors. The player's id, army sizes, alliances and cities are asked of the managers at each
 * call, so answers can change while the block does not.
 */
#include "game/model/map/BlockData.h"
#include "game/model/map/allies.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/WorldMapPB.pb.h"
#include <algorithm>

namespace
{
// A timer that is missing or has nothing remaining becomes null, so callers can take a non-null
// pointer as one that was running when the message came.
std::shared_ptr<TimeInfo> running(bool has, const tutorial::TimeInfoPB &time)
{
    return has && time.remaining() != 0 ? std::make_shared<TimeInfo>(time) : nullptr;
}

template <class List>
std::vector<MarchRecord> marches(const List &list)
{
    return {list.begin(), list.end()};
}

void addOwn(std::vector<MarchRecord> &to, const std::vector<MarchRecord> &from,
            bool (*wanted)(const MarchRecord &))
{
    // Matches are appended, so calls in a row build one list in the order of the calls. Ownership
    // is tested here; the function passed in only narrows the choice further.
    std::ranges::copy_if(from, std::back_inserter(to),
                         [&](const MarchRecord &march) { return march.armyInfo.isOwn() && wanted(march); });
}

bool any(const MarchRecord &)
{
    return true;
}

bool isListed(const MarchRecord &march)
{
    // BattleQueue_AllianceBattle is left out: getArmyList shows such a march through its rally,
    // which takes over its time.
    constexpr BattleQueue_Cate listed[] = {
        BattleQueue_Battle,   BattleQueue_BackCity, BattleQueue_Help,       BattleQueue_AllianceHelp,
        BattleQueue_Business, BattleQueue_HelpBack, BattleQueue_MonsterBack};
    return std::ranges::find(listed, march.cate) != std::end(listed);
}
}

ArmyInfo::ArmyInfo(const tutorial::ArmyOwnerPB &message)
    : armyID(message.armyid()), playerID(message.playerid()), cityID(message.cityid())
{
}

bool ArmyInfo::isOwn() const
{
    // An id of 0 means nobody. Without the first test an empty army would count as own whenever
    // the player's id is 0 as well.
    return playerID != 0 && playerID == playerMgr().GetPlayerid();
}

MarchRecord::MarchRecord(const tutorial::MarchRecord &message)
    : queueID(message.queueid()),
      armyInfo(message.armyinfo()),
      cate(BattleQueue_Cate(message.cate())),
      out(message.out()),
      target(message.target()),
      timeInfo(std::make_shared<TimeInfo>(message.timeinfo())),
      declareID(message.declareid()),
      beginBattle(message.declarddata().beginbattle()),
      gathers(message.gathers())
{
}

std::int64_t MarchRecord::peopleCount() const
{
    return armyMgr().GetArmyTroopCount(armyInfo.armyID);
}

std::int64_t MarchRecord::peopleNoCount() const
{
    return armyMgr().GetArmyTroopCountNoinjure(armyInfo.armyID);
}

double GatherRecord::gathered() const
{
    // Without a timer, or with an interval that can't be divided by, the amount stays as sent.
    // Otherwise it grows evenly up to maxGather: with resource 100, maxGather 600, interval 300
    // and 60 counted, the pace is 2 and the result 100 + 120 = 220.
    if (!timeInfo || timeInfo->interval <= 0)
        return resource;
    const double pace = maxGather / double(timeInfo->interval);
    return std::min(maxGather, resource + pace * double(timeInfo->counted()));
}

// Progress is kept from 0 to 1: 1.7 becomes 1, while a negative value or NaN fails the test and
// becomes 0.
BlockData::BlockData(const tutorial::MapBlockRecord &message)
    : point(message.point()),
      cate(MapBlockCate(message.cate())),
      blockID(message.blockid()),
      BlockOrd(message.blockord()),
      playerID(message.playerid()),
      cityID(message.cityid()),
      armyInfo(message.armyinfo()),
      battleList(marches(message.battlelist())),
      atkList(marches(message.atklist())),
      declareList(marches(message.declarelist())),
      beDeclareList(marches(message.bedeclarelist())),
      lastResource{message.lastresource().key(), double(message.lastresource().value())},
      timeInfo(running(message.has_timeinfo(), message.timeinfo())),
      progress(message.progress() > 0 ? std::min(message.progress(), 1.0) : 0)
{
    // A gather record is made only when a player gathers here, so a null gatherData means nobody
    // does.
    if (const auto &gather = message.gatherdata(); gather.armyinfo().playerid() > 0)
        gatherData = std::make_shared<GatherRecord>(
            GatherRecord{ArmyInfo(gather.armyinfo()), gather.resource(), gather.maxgather(),
                         running(gather.has_timeinfo(), gather.timeinfo())});
    // Blocks without a throne end here, so fields that concern other blocks have to be filled
    // before this.
    if (!message.has_thronedata())
        return;
    const auto &throne = message.thronedata();
    throneData = std::make_shared<ThroneRecord>(
        ThroneRecord{throne.throneid(),
                     throne.status(),
                     throne.occupant(),
                     throne.occupantkingid(),
                     throne.occupanthonor(),
                     throne.occupantinterval(),
                     running(throne.has_wartimeinfo(), throne.wartimeinfo()),
                     running(throne.has_addhonortimeinfo(), throne.addhonortimeinfo()),
                     {throne.thronearmydata().begin(), throne.thronearmydata().end()},
                     throne.flagid(),
                     throne.curthronemailcount(),
                     throne.thronedeclaration()});
}

std::int64_t BlockData::holder() const
{
    // A throne answers with its occupant even if that is 0; it does not fall back on the gatherer
    // or the owner. Elsewhere a gatherer comes before the owner of the block.
    if (throneData)
        return throneData->occupant;
    return gatherData ? gatherData->armyInfo.playerID : playerID;
}

bool BlockData::isStill(const BlockData &then) const
{
    // Monsters and resources can be replaced by others of the same sort, so their blockID must
    // match too; for other blocks it is ignored.
    const bool isWild = cate == Block_Monster || cate == Block_Resources;
    return cate == then.cate && (!isWild || blockID == then.blockID) && holder() == then.holder();
}

MapPoint BlockData::anchor() const
{
    // BlockOrd counts a city's tiles from 1, so tile 2 takes off the offset CityTiles[1]. An order
    // of 0 or past the table leaves the point as it is.
    const bool isCity = cate == Block_City && BlockOrd > 0 && BlockOrd <= int(std::size(CityTiles));
    return isCity ? point - CityTiles[BlockOrd - 1] : point;
}

std::int64_t BlockData::GetAllianceID() const
{
    return allianceOf(playerID);
}

bool BlockData::belongsToAlly() const
{
    return isAlly(playerID);
}

const OtherCity *BlockData::GetCityData() const
{
    return cate == Block_City ? otherMgr().GetCityData(playerID, cityID) : nullptr;
}

bool BlockData::CheckProtection() const
{
    const OtherCity *city = GetCityData();
    // A city not known here counts as unprotected.
    return city && city->warFree > 0;
}

bool BlockData::getDeclareInfo() const
{
    return std::ranges::any_of(beDeclareList,
                               [](const MarchRecord &rally) { return rally.armyInfo.playerID != 0; });
}

std::vector<MarchRecord> BlockData::GetBattleQueue() const
{
    std::vector<MarchRecord> own;
    addOwn(own, battleList, any);
    addOwn(own, atkList, any);
    return own;
}

std::vector<MarchRecord> BlockData::getArmyList() const
{
    std::vector<MarchRecord> own;
    addOwn(own, battleList, isListed);
    addOwn(own, atkList, isListed);
    // An index and not an iterator, since the next addOwn may move the vector's storage. Rows from
    // here on are rallies.
    const std::size_t rallies = own.size();
    addOwn(own, declareList, any);
    // A rally that has set out shows how long it marches.
    for (auto rally = own.begin() + std::ptrdiff_t(rallies); rally != own.end(); ++rally)
        for (const MarchRecord &march : battleList)
            if (rally->beginBattle && march.declareID == rally->declareID &&
                march.cate == BattleQueue_AllianceBattle)
                rally->timeInfo = march.timeInfo;
    return own;
}

std::vector<MarchRecord> BlockData::stayingArmies() const
{
    std::vector<MarchRecord> own;
    // Armies of others are skipped, so a call may add no row.
    const auto stays = [&](const ArmyInfo &army, BattleQueue_Cate what, int throne = 0) {
        if (!army.isOwn())
            return;
        MarchRecord &row = own.emplace_back();
        row.armyInfo = army;
        row.cate = what;
        row.target = point;
        row.throneId = throne;
    };
    // Ownership is tested before the call because the lines after it write to back(), which must
    // be the row just added.
    if (gatherData && gatherData->armyInfo.isOwn()) {
        stays(gatherData->armyInfo, BattleQueue_GatherResource);
        own.back().gatherData = gatherData;
        own.back().lastResource = lastResource;
        // Without a running timer the row keeps the one it was created with.
        if (gatherData->timeInfo)
            own.back().timeInfo = gatherData->timeInfo;
    }
    if (cate == Block_BeStationed)
        stays(armyInfo, BattleQueue_BeStationed);
    if (throneData)
        for (const ArmyInfo &army : throneData->throneArmyData)
            stays(army, BattleQueue_BeStationed, throneData->throneID);
    return own;
}
