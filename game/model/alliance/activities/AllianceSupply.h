#pragma once
#include "game/core/ObjectId.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/alliance/activities/AllianceExtChange.h"
#include "proto/AllianceLogic.fwd.h"
#include <vector>

// Where it lies is known to the OtherMgr.
struct MemberCity {
    std::int64_t playerID = 0;
    ObjectId city;
};

// A member is short of something.
struct ResourceRequest {
    std::int64_t playerID = 0;
    std::vector<std::int64_t> resourceIDList;
    TimeInfo time; // for which the request stands
};

inline constexpr ViewEvent<> event_alliance_res_need_receive, event_player_res_need_receive;

// The members' cities, to which troops and resources can be sent, and who asks for resources.
class AllianceSupply : public CmdHandler, public virtual AllianceExtEvents
{
public:
    // Asks for the cities, the player's own among them: the module event cityList.
    void AllianceSupportList();
    const std::vector<MemberCity> &GetAllMemberCityList() const { return cityList; }

    // Asks for the requests: event_alliance_res_need_receive.
    void AllianceResList();
    // The player asks for resources: event_player_res_need_receive.
    void AlliancePlayerRequestResList(const std::vector<std::int64_t> &resourceIDs);
    const std::vector<ResourceRequest> &GetAllMemberResList() const { return resList; }
    // Without the player's own.
    int getResHelpNum() const;

protected:
    AllianceSupply();
    void forget();

private:
    void citiesArrived(const tutorial::AllianceSupportListPB &);
    // False for a refusal, which it shows.
    bool keep(const tutorial::ResourceHelpListPB &);
    void dropLapsed();

    std::vector<MemberCity> cityList;
    std::vector<ResourceRequest> resList;
    TimerItem firstToLapse;
};
