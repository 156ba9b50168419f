#pragma once
#include "game/core/Manager.h"
#include "game/net/CmdPB.h"

// The places of the kingdom that the player keeps in mind, and the enemies'.
class CollectSiteMgr : public Manager
{
public:
    void Refresh() override {}

    void getCollectSiteList() { send(CMD_GAME_INIT, CTS_SET_COLLECT_SITE_LIST); }
    void getEnemySiteList() { send(CMD_GAME_INIT, CTS_GET_ENEMYLIST); }
};

CollectSiteMgr &collectSiteMgr();
