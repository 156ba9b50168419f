/*
 * Turns the server's reply about a throne building into garrisons: guards first, with both ids
 * left 0, then one entry per player's army.
 */
#include "game/model/throne/ThroneArmies.h"
#include "proto/WorldMapPB.pb.h"

ThroneArmies::ThroneArmies(const tutorial::ThroneDataPB &reply) : throneID(reply.throneid())
{
    if (!reply.npctrooplist().empty()) {
        mType = throneOccupyState::NPC;
        troopListData.push_back({.troopDataList = troopsOf(reply.npctrooplist())});
    }
    for (const tutorial::ArmyOwnerPB &army : reply.thronearmydata())
        troopListData.push_back({army.playerid(), army.armyid(), troopsOf(army.troopdatalist())});
}
