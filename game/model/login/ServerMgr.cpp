/*
 * Fetches the game servers for one account, sorts them by status and answers questions about them.
 * ReqServerList sends the request, listArrived turns a good answer into servers and last, and
 * failed either asks again or reports that the tries are used up. The getters read what the latest
 * good answer left. The entered server's id comes in through SetCurrentServerID, and payAddress
 * and WriteDefaultServer work with it.
 */
#include "game/model/login/ServerMgr.h"
#include "engine/base/find.h"
#include "engine/files/Json.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/Launcher.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/login/DataAnalysisMgr.h"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace
{
// Counted after the first request: failures 1 to 5 each lead to another try, and the sixth in a
// row ends in event_request_serverlist_Failed.
constexpr int MostRetries = 5;

// In the order of the list.
struct Status {
    svStatus status;
    const char *text;
    Color color;
};
// The order matters: listArrived sorts by it, so the first group that has a server gives
// GetRecommendServer its answer. A server whose status is missing here drops out of the list,
// though it can still become last.
constexpr Status statuses[] = {
    {svStatus::new_default, "server_new", COLOR_PROGRESS_GREEN},
    {svStatus::new_, "server_new", COLOR_PROGRESS_GREEN},
    {svStatus::normal, "server_normal", COLOR_NEW_TAB_NORMAL_COLOR},
    {svStatus::limit, "server_limit", COLOR_REPLACE_RED},
    {svStatus::full, "server_full", COLOR_SERVER_FULL},
    {svStatus::maintain, "server_down", COLOR_SERVER_DOWN},
};

ServerInfo read(const nlohmann::json &record)
{
    return {
        .ID = int(jsonInteger(record, "ID")),
        .Name = jsonText(record, "Name"),
        .IP = jsonText(record, "IP"),
        .DN = jsonText(record, "DN"),
        .Port = int(jsonInteger(record, "Port")),
        .Status = svStatus(jsonInteger(record, "Status")),
        .LoginHistory = int(jsonInteger(record, "LoginHistory")),
    };
}
}

void ServerMgr::ReqServerList(std::optional<std::string> openid)
{
    dataAnalysisMgr().OnLoginEvent(login_event_str::RequesetServerList);
    const std::string account = openid.value_or(preferences().text("last_openID"));
    // The exchange stores the new account and returns the former one. last is forgotten only when
    // they differ, or one account would be offered the server of another.
    if (std::exchange(owner, account) != account)
        last.reset();
    const std::string url = gNetAddress::secured(fillText(
        Launcher.requestServerListUrl, {Launcher.UserCenterIP, Launcher.UserCenterAppID, urlEncode(account),
                                        urlEncode(phone().channel()), getGameLanguage()}));
    request = httpPost(url, {}, [this](const HttpResponse &response) {
        // An answer that arrives well but isn't a JSON array counts as a failure too.
        if (!response.ok() || !listArrived(response.body))
            failed();
    });
}

bool ServerMgr::listArrived(const std::string &json)
{
    const auto list = parseJson(json);
    // Nothing has been changed up to here, so a bad answer leaves the former list in use.
    if (!list || !list->is_array())
        return false;

    std::vector<ServerInfo> arrived;
    for (const auto &record : *list)
        arrived.push_back(read(record));
    servers.clear();
    // If several records carry 2, the latest in the answer wins. If none does, last stays as it
    // was.
    for (const ServerInfo &server : arrived)
        if (server.LoginHistory == 2)
            last = server;
    // One pass for each status, so servers of the same status keep the order of the answer.
    // Normal, full and new_ arrive in that order and end as new_, normal, full.
    for (const Status &group : statuses)
        std::copy_if(arrived.begin(), arrived.end(), std::back_inserter(servers),
                     [&](const ServerInfo &server) { return server.Status == group.status; });

    // The next request has its five retries again.
    failures = 0;
    dataAnalysisMgr().OnLoginEvent(login_event_str::RequestServerListSuccess);
    gViewEvent().dispatch(event_request_serverlist_success);
    return true;
}

void ServerMgr::failed()
{
    if (++failures <= MostRetries) {
        dataAnalysisMgr().OnLoginEvent(login_event_str::RequestServerListRetry);
        ReqServerList();
        return;
    }
    dataAnalysisMgr().OnLoginEvent(login_event_str::RequestServerListFailed);
    gViewEvent().dispatch(event_request_serverlist_Failed);
}

std::optional<ServerInfo> ServerMgr::GetDefaultServer() const
{
    return last ? last : GetRecommendServer();
}

std::optional<ServerInfo> ServerMgr::GetRecommendServer() const
{
    if (servers.empty())
        return std::nullopt;
    return servers.front(); // the order puts a recommended one first
}

std::optional<ServerInfo> ServerMgr::GetServerInfoByID(int id) const
{
    if (last && last->ID == id) // it is offered though the list may leave it out
        return last;
    const ServerInfo *server = findBy(servers, id, &ServerInfo::ID);
    return server ? std::optional(*server) : std::nullopt;
}

std::string ServerMgr::payAddress(int id) const
{
    const auto listed = GetServerInfoByID(id);
    // The entered server's host is taken from global().DN, which WriteDefaultServer fills, and
    // another server's from the list.
    const std::string host = id == current ? global().DN : listed ? listed->DN : "";
    return host.empty() ? "" : gNetAddress::secured(fillText(Launcher.payUrl, {host}));
}

std::optional<ServerMgr::StatusImage> ServerMgr::GetServerStatusImage(svStatus status)
{
    for (const Status &known : statuses)
        if (known.status == status)
            return StatusImage{i18n(known.text), known.color};
    return std::nullopt;
}

void ServerMgr::WriteDefaultServer()
{
    // Needs SetCurrentServerID to have run. An unknown id empties DN, and payAddress then gives
    // nothing for the current server.
    const auto server = GetServerInfoByID(current);
    global().DN = server ? server->DN : "";
    const std::string signature = encipher(std::to_string(Launcher.UserCenterAppID) + global().openid +
                                           std::to_string(current) + std::to_string(scheduler().unixTime()));
    // The answer is ignored and nobody holds the request, so a failure here changes nothing in the
    // game.
    httpPost(gNetAddress::DEFAULTSERVER(Launcher.UserCenterIP, int(Launcher.UserCenterAppID), global().openid,
                                        current, signature),
             {}, [](const HttpResponse &) {})
        .detach();
}
