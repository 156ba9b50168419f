#pragma once
#include "game/core/Manager.h"
#include "game/core/net/CmdPB.h"

// The troops that allies have sent into the player's embassy.
class EmbassyMgr : public Manager
{
public:
    void Refresh() override {}

    void RequestEmbassyList() { send(CMD_CITY_MODULE, CTS_REQUEST_EMBASSY_LIST); }
};

EmbassyMgr &embassyMgr();
