#include "game/model/forge/EquipCardMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "proto/MergeEquipPB.pb.h"

EquipCardMgr &equipCardMgr()
{
    return sharedMgr<EquipCardMgr>();
}

EquipCardMgr::EquipCardMgr() : QueueOwner{EquipMergeProQue}
{
    on(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, &EquipCardMgr::ReqMergeEquipListRsp);
    on(CMD_EQUIP_CARD, STC_REQUEST_DOWN_EQUIP_CARD_BACK, &EquipCardMgr::UnloadGemRsp);
}

void EquipCardMgr::ReqMergeEquipList()
{
    send(CMD_EQUIP_CARD, CTS_MERGE_EQUIP_LIST, tutorial::MergeEquipListPB());
}

void EquipCardMgr::UnloadGem(ObjectId equipment, ObjectId gem, int slot, GemDown_Cate way, int goods)
{
    tutorial::EquipCard order;
    order.mutable_rolecardid()->set_objectid(int(equipment.ObjectID));
    order.mutable_rolecardid()->set_privateid(equipment.PrivateID);
    order.mutable_equipid()->set_objectid(int(gem.ObjectID));
    order.mutable_equipid()->set_privateid(gem.PrivateID);
    order.set_index(slot);
    order.set_gemdowntype(int(way));
    order.set_buy(goods != 0);
    order.set_shopid(goods);
    send(CMD_EQUIP_CARD, CTS_REQUEST_DOWN_EQUIP_CARD, order);
}

void EquipCardMgr::UnloadGemRsp(const tutorial::EquipCard &reply)
{
    if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
}
