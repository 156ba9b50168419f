#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/global.h"
#include "proto/AllianceBasePB.pb.h"

AllianceBaseMgr &allianceBaseMgr()
{
    return sharedMgr<AllianceBaseMgr>();
}

AllianceBaseMgr::AllianceBaseMgr()
{
    on(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_PLAYERINFO_BACK, &AllianceBaseMgr::playerInfoArrived);
}

void AllianceBaseMgr::Init()
{
    tutorial::AllianceBasePB request;
    request.set_pid(global().playerid);
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYER_APPLYLIST, request);
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYER_INVITELIST, request);
    request.set_cid(global().playerid);
    send(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYERINFO, request);
}

void AllianceBaseMgr::playerInfoArrived(const tutorial::AllianceBasePB &reply)
{
    if (reply.playerinfo().pid() == global().playerid)
        aid = reply.playerinfo().aid();
    reportInit(); // also without an alliance
}
