/*
 * Handles the help that members ask of each other: for running queues, for captured heroes and for
 * slaves. Requests go out as messages, and the replies fill two separate stores: the marks of
 * queues for which help was requested, and the three lists of what others ask for. Views learn of
 * changed lists by event_refresh_alliance_helplist, while marks are told to the time queues.
 */
#include "game/model/alliance/activities/AllianceHelp.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "proto/AllianceHelp.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
// The player who asks and the playerID in the hero's data are separate fields, and both are kept.
// An end time that can't be read becomes 0.
RescueRequest read(const tutorial::SaveHeroHelpPB &request)
{
    const tutorial::CapturedHeroPB &hero = request.herodata();
    return {request.playerid(),
            {hero.playerid(), ObjectId(hero.cityid()), ObjectId(hero.heroid()), hero.herolv(),
             hero.herostartlv()},
            convertToSecondByTimeStr(hero.endtime()).value_or(0)};
}

bool mayGiveSlavesTo(std::int64_t playerID)
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // Without a current city there is nothing to check against, so the request is let through.
    if (!city)
        return true;
    const GoldOreItem &mine = city->getGoldOreItem();
    // Two conditions hold at once: there must be donations left, and this player must not be in
    // the list of those already given to. With 0 left, every request is turned away.
    return mine.getCanDonateNum() > 0 && !mine.getHaveDonateList().contains(playerID);
}
}

AllianceHelp::AllianceHelp()
{
    on(CMD_ALLIANCE_MODULE, STC_ALLIANCE_REQUEST_HELP_LIST_BACK, &AllianceHelp::marksArrived);
    onGranted<tutorial::AllianceRequestHelpPB>(
        CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_HELP_BACK, [](auto &) {
            screens().showToast(i18n("alliance_alliance_help"), i18n("bottom_pop_info_alliance_help"));
        });
    on(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, &AllianceHelp::listsArrived);
    onGranted<tutorial::AllianceRequestHelpPB>(
        CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_SLAVEHELP_BACK,
        [](auto &) { screens().showTip(i18n("alliance_help_send_success")); });
    onGranted<tutorial::SaveHeroHelpPB>(
        CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_HEROHELP_BACK,
        [](auto &) { screens().showTip(i18n("alliance_help_send_success")); });
}

// Clears the marks as well, unlike clearLists, which a new list reply uses and which must leave
// them alone.
void AllianceHelp::forget()
{
    requesthelplist.clear();
    clearLists();
}

void AllianceHelp::clearLists()
{
    helplist.clear();
    heroHelpList.clear();
    slaveHelpList.clear();
}

void AllianceHelp::GetAllianceRequestHelp(std::int64_t timeID, QueueType type)
{
    tutorial::AllianceRequestHelpPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.set_timeid(timeID);
    request.set_type(int(type));
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HELP, request);
}

void AllianceHelp::GetAllianceRequestHelpList()
{
    fetch(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_REQUEST_HELP_LIST);
}

void AllianceHelp::marksArrived(const tutorial::AllianceHelpListPB &marks)
{
    // Marks are added to the known ones, so a reply need not repeat earlier marks.
    for (const auto &mark : marks.helplist()) {
        requesthelplist.insert(mark.timeid());
        // The mark is stored before its queue event goes out, so a listener that looks it up finds
        // it.
        timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, QueueType(mark.type()), mark.timeid());
    }
    // Called for an empty reply too. AllianceExtMgr reports its initialisation here, which would
    // otherwise wait for a first mark.
    helpMarksKnown();
}

void AllianceHelp::RequestAllianceSlaveinfo()
{
    tutorial::AllianceRequestHelpPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_SLAVEHELP, request);
}

// The request carries two player ids: on the outside the one who asks, which is the player, and
// inside the hero's data the one given in hero.
void AllianceHelp::RequestAllianceSaveHeroinfo(const CapturedHero &hero)
{
    tutorial::SaveHeroHelpPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    tutorial::CapturedHeroPB &data = *request.mutable_herodata();
    data.set_playerid(hero.playerID);
    write(*data.mutable_cityid(), hero.cityID);
    write(*data.mutable_heroid(), hero.heroID);
    data.set_herolv(hero.heroLv);
    data.set_herostartlv(hero.heroStartLv);
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HEROHELP, request);
}

// Helps with a single request. It uses the same command as helping with all, so the one entry is
// wrapped in a list; only player and timeID are filled in.
void AllianceHelp::GetAllianceAcceptHelp(std::int64_t playerID, std::int64_t timeID)
{
    tutorial::AllianceHelpListPB helped;
    tutorial::AllianceRequestHelpPB &entry = *helped.add_helplist();
    entry.set_playerid(playerID);
    entry.set_timeid(timeID);
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, helped);
}

void AllianceHelp::AcceptAllAllianceHelp()
{
    tutorial::AllianceHelpListPB helped;
    // Takes just the requests for queues; captured heroes and slaves are not part of it. The list
    // itself stays as it is until the next reply replaces it.
    for (const HelpRequest &request : helplist) {
        tutorial::AllianceRequestHelpPB &entry = *helped.add_helplist();
        entry.set_playerid(request.playerID);
        entry.set_timeid(request.timeID);
        entry.set_type(int(request.type));
        entry.set_helptime(request.helpTime);
        entry.set_maxtime(request.maxTime);
    }
    send(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, helped);
    whenGranted([] { screens().showToast(i18n("help_complete_title"), i18n("help_complete")); });
}

void AllianceHelp::GetAllianceHelpList()
{
    fetch(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_HELP_LIST);
}

void AllianceHelp::listsArrived(const tutorial::AllianceHelpListPB &lists)
{
    // The reply is the whole state, so the old entries go first; otherwise each reload would
    // double them.
    clearLists();
    for (const auto &request : lists.helplist())
        helplist.push_back({request.playerid(), request.timeid(), QueueType(request.type()),
                            request.helptime(), request.maxtime()});
    for (const auto &request : lists.saveherolist())
        heroHelpList.push_back(read(request));
    // Slave requests are just player ids, and they are filtered once, on arrival. A donation made
    // later doesn't remove an entry by itself; allianceSlaveHelpRemove does that.
    std::ranges::copy_if(lists.slavehelplist(), std::back_inserter(slaveHelpList), mayGiveSlavesTo);
    gViewEvent().dispatch(event_refresh_alliance_helplist);
}

bool AllianceHelp::isHaveSlaveForSelf() const
{
    // The list holds the ids of those who ask, so the player's own id in it means a request of his
    // own.
    return std::ranges::count(slaveHelpList, playerMgr().GetPlayerid()) > 0;
}

void AllianceHelp::AllianceHeroHelpRemove(std::int64_t playerID)
{
    // Compares the one who asks, not the hero's playerID, and drops all of that player's rescue
    // requests. The events follow even if none was found.
    std::erase_if(heroHelpList, [&](const RescueRequest &request) { return request.playerID == playerID; });
    gViewEvent().dispatch(event_remove_heroHelp_back);
    gViewEvent().dispatch(event_refresh_alliance_helplist);
}

void AllianceHelp::allianceSlaveHelpRemove(std::int64_t playerID)
{
    // Takes the entry out locally, so the view is right without loading the lists again.
    std::erase(slaveHelpList, playerID);
    gViewEvent().dispatch(event_refresh_alliance_helplist);
}
