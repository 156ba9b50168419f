#include "game/model/throne/ThroneArmies.h"
#include "proto/WorldMapPB.pb.h"

namespace
{
std::vector<Garrison::Troop> troopsOf(const google::protobuf::RepeatedPtrField<tutorial::TroopEntryPB> &sent)
{
    std::vector<Garrison::Troop> troops;
    for (const tutorial::TroopEntryPB &entry : sent)
        troops.push_back({entry.troopid(), entry.count(), entry.lv()});
    return troops;
}
}

std::int64_t Garrison::peopleCount() const
{
    std::int64_t sum = 0;
    for (const Troop &troop : troopDataList)
        sum += troop.count;
    return sum;
}

ThroneArmies::ThroneArmies(const tutorial::ThroneDataPB &reply) : throneID(reply.throneid())
{
    if (!reply.npctrooplist().empty()) {
        mType = throneOccupyState::NPC;
        troopListData.push_back({.troopDataList = troopsOf(reply.npctrooplist())});
        return;
    }
    for (const tutorial::ArmyOwnerPB &army : reply.thronearmydata())
        troopListData.push_back({army.playerid(), army.armyid(), troopsOf(army.troopdatalist())});
}
