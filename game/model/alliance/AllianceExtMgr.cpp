#include "game/model/alliance/AllianceExtMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "proto/AllianceHelp.pb.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/RedPacketPB.pb.h"

AllianceExtMgr &allianceExtMgr()
{
    return sharedMgr<AllianceExtMgr>();
}

AllianceExtMgr::AllianceExtMgr()
{
    on(CMD_ALLIANCE_MODULE, STC_ALLIANCE_REQUEST_HELP_LIST_BACK, &AllianceExtMgr::requestsArrived);
    on(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_HELP_BACK, &AllianceExtMgr::helpAsked);
}

void AllianceExtMgr::GetAllianceRequestHelp(std::int64_t timeID, QueueType type)
{
    screens().showToast(i18n("alliance_alliance_help"), i18n("bottom_pop_info_alliance_help"));
    tutorial::AllianceRequestHelpPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.set_timeid(timeID);
    request.set_type(int(type));
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HELP, request);
}

void AllianceExtMgr::helpAsked()
{
    screens().stopWaiting();
}

void AllianceExtMgr::GetAllianceRequestHelpList()
{
    send(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_REQUEST_HELP_LIST, tutorial::AllianceHelpListPB());
}

void AllianceExtMgr::requestsArrived(const tutorial::AllianceHelpListPB &requests)
{
    for (const auto &request : requests.helplist()) {
        requesthelplist.insert(request.timeid());
        timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, QueueType(request.type()), request.timeid());
    }
    reportInit();
}

void AllianceExtMgr::ReqWelfareList()
{
    send(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA, tutorial::AllianceWelfarePB());
}

void AllianceExtMgr::AllianceDeclareBattleData()
{
    tutorial::DeclareBattleListDB request;
    request.set_aid(allianceBaseMgr().GetAllianceID());
    send(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_DECLARE_BATTLE_DATA, request);
}

void AllianceExtMgr::RequestAllianceRedPacketData()
{
    tutorial::RedPacketListPB request;
    request.set_allianceid(allianceBaseMgr().GetAllianceID());
    send(CMD_ALLIANCE_MODULE, CTS_REQUEST_RED_PACKET_List, request);
}
