#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/queues.h"
#include "game/core/net/CmdPB.h"
#include <set>
#include <vector>

namespace tutorial
{
class AllianceHelpListPB;
}

// What the members of an alliance do for each other.
class AllianceExtMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>
{
public:
    AllianceExtMgr();
    void Refresh() override { requesthelplist.clear(); }

    void GetAllianceRequestHelpList();
    void GetAllianceRequestHelp(std::int64_t timeID, QueueType);
    // What goes on in the alliance: members who need resources or help, gifts, wars, red packets, research.
    void AllianceResList() { send(CMD_ALLIANCE_MODULE, CTS_GET_RESOURCEHELP_LIST); }
    void GetAllianceHelpList() { send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_HELP_LIST); }
    void ReqAllianceGiftList() { send(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA); }
    void AllianceDeclareBattleData();
    void RequestAllianceRedPacketData();
    void sendAllianceTechList() { send(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_TECHNOLOGY); }
    // What the alliance gives its members for being active.
    void ReqWelfareList();
    // The alliance was asked to help with this time.
    bool TimeInfoInRequestHelpList(std::int64_t timeID) const { return requesthelplist.contains(timeID); }

    // Members whom the player can help; wars, gifts and wishes for resources; rewards to fetch.
    int getAllianceHelpNum() const { return 0; }
    int getNewsNum() const { return 0; }
    int getUnclaimedWelfare() const { return 0; }

    struct Technology {
        std::int64_t technologyID = 0;
        int lv = 0;
    };
    // What the alliance has found out together.
    std::vector<Technology> getAllianceTechList() const { return {}; }

private:
    void helpAsked();
    void requestsArrived(const tutorial::AllianceHelpListPB &);

    std::set<std::int64_t> requesthelplist; // timeIDs
};

AllianceExtMgr &allianceExtMgr();
