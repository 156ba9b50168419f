/*
 * Asks the server for the merge list with an empty message; the constructor registers the handler
 * for the answer, which reports the manager as initialised.
 */
#include "game/equip/EquipCardMgr.h"
#include "game/core/ModuleMgr.h"
#include "proto/MergeEquipPB.pb.h"

EquipCardMgr &equipCardMgr()
{
    return sharedMgr<EquipCardMgr>();
}

EquipCardMgr::EquipCardMgr() : QueueOwner{EquipMergeProQue}
{
    on(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, &EquipCardMgr::ReqMergeEquipListRsp);
}

void EquipCardMgr::ReqMergeEquipList()
{
    send(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_LIST, tutorial::MergeEquipListPB());
}
