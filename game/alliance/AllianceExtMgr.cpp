/*
 * Asks the server for the alliance's requests for help and takes in its answer.
 */
#include "game/alliance/AllianceExtMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimeQueueMgr.h"
#include "proto/AllianceHelp.pb.h"

AllianceExtMgr &allianceExtMgr()
{
    return sharedMgr<AllianceExtMgr>();
}

AllianceExtMgr::AllianceExtMgr()
{
    on(CMD_ALLIANCE_MODULE, STC_ALLIANCE_REQUEST_HELP_LIST_BACK, &AllianceExtMgr::requestsArrived);
}

void AllianceExtMgr::GetAllianceRequestHelpList()
{
    send(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_REQUEST_HELP_LIST, tutorial::AllianceHelpListPB());
}

void AllianceExtMgr::requestsArrived(const tutorial::AllianceHelpListPB &requests)
{
    for (const auto &request : requests.helplist()) {
        // The id is kept before the event goes out, so whoever hears the event can already find
        // it. Ids from earlier answers aren't removed here.
        requesthelplist.insert(request.timeid());
        timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, QueueType(request.type()), request.timeid());
    }
    reportInit();
}
