/*
 * Holds the members' cities and their open requests for resources, both replaced as a whole by
 * each accepted answer. Requests lapse by themselves: one timer runs for the request that ends
 * first, and when it stops the lapsed ones are dropped, the timer is set for the next and the
 * views are told. The same message type answers both the question for the list and the player's
 * own request, but each raises its own event.
 */
#include "game/model/alliance/activities/AllianceSupply.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/globalcmd.h"
#include <ranges>

AllianceSupply::AllianceSupply()
{
    on(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SUPPORT_LIST_BACK, &AllianceSupply::citiesArrived);
    on<tutorial::ResourceHelpListPB>(
        CMD_ALLIANCE_MODULE, STC_GET_RESOURCEHELP_LIST_BACK, [this](const auto &reply) {
            // The test for Err_NotInAlliance comes first so that keep() isn't called at all then:
            // no tip appears and the list stays as it is.
            if (reply.err() != Err_NotInAlliance && keep(reply)) // asked for after leaving, too
                gViewEvent().dispatch(event_alliance_res_need_receive);
        });
    on<tutorial::ResourceHelpListPB>(CMD_ALLIANCE_MODULE, STC_ADD_RESOURCEHELP_BACK, [this](auto &reply) {
        if (keep(reply))
            gViewEvent().dispatch(event_player_res_need_receive);
    });
    firstToLapse.addStopEventListener([this] {
        dropLapsed();
        gViewEvent().dispatch(event_alliance_res_need_receive);
    });
}

void AllianceSupply::forget()
{
    // The timer belongs to the requests cleared below; left running, it would later announce a
    // change to a list that is already gone.
    firstToLapse.removeTime();
    cityList.clear();
    resList.clear();
}

void AllianceSupply::AllianceSupportList()
{
    fetch(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_SUPPORT_LIST);
}

void AllianceSupply::citiesArrived(const tutorial::AllianceSupportListPB &reply)
{
    cityList.clear();
    for (const auto &member : reply.list())
        cityList.push_back({member.playerid(), ObjectId(member.city())});
    dispatchModuleEvent(AllianceExtChange::cityList);
}

void AllianceSupply::AllianceResList()
{
    fetch(CMD_ALLIANCE_MODULE, CTS_GET_RESOURCEHELP_LIST);
}

void AllianceSupply::AlliancePlayerRequestResList(const std::vector<std::int64_t> &resourceIDs)
{
    tutorial::ResourceHelpPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    for (const std::int64_t resource : resourceIDs)
        request.add_resourceidlist(int(resource));
    send(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP, request);
}

bool AllianceSupply::keep(const tutorial::ResourceHelpListPB &reply)
{
    // A refusal leaves the old list and its timer in place. The tip's key is made from the error
    // number, so error 12 looks up "tip_errdefine_12".
    if (reply.err() != Err_None) {
        say(i18n("tip_errdefine_" + std::to_string(reply.err())));
        return false;
    }
    resList.clear();
    for (const auto &request : reply.resourcehelplist())
        resList.push_back({request.playerid(),
                           {request.resourceidlist().begin(), request.resourceidlist().end()},
                           TimeInfo(request.remaining())});
    // An answer can hold requests with no time left, and the timer still has to be set for the new
    // list; this does both.
    dropLapsed();
    return true;
}

void AllianceSupply::dropLapsed()
{
    // Lapsed requests have to go before the timer is set, or it would be set for one that is
    // already over. With 0, 30 and 90 seconds left, the first is erased and the timer runs for 30;
    // when it stops, this is called again and goes on with the last.
    std::erase_if(resList, [](const ResourceRequest &request) { return request.time.remaining() == 0; });
    const auto times = resList | std::views::transform(&ResourceRequest::time);
    firstToLapse.startFirst({times.begin(), times.end()});
}

int AllianceSupply::getResHelpNum() const
{
    const bool own = std::ranges::count(resList, playerMgr().GetPlayerid(), &ResourceRequest::playerID) > 0;
    // The bool counts as 0 or 1, so five requests with the player's among them give 4.
    return int(resList.size()) - own;
}
