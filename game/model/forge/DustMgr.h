#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/queues/QueueOwner.h"

// The magic dust that the forge makes out of what nobody needs.
class DustMgr : public Manager, public ModuleEvent<>, public QueueOwner
{
public:
    DustMgr() : QueueOwner{DustQue} {}
    void Refresh() override {}

    // What is being made.
    void ReqDustItemList() { send(CMD_EQUIP_CARD, CTS_DUST_LIST); }
    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }
};

DustMgr &dustMgr();
