#pragma once
#include "engine/base/Subscription.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/colors.h"
#include "game/core/global.h"
#include <optional>
#include <string>
#include <vector>

struct ServerInfo {
    int ID = 0;
    std::string Name;
    std::string IP, DN; // DN is also the host of its web services
    int Port = 0;
    svStatus Status = svStatus::normal;
    int LoginHistory = 0; // 2: where the account played last
};

inline constexpr ViewEvent<> event_request_serverlist_success, event_request_serverlist_Failed;

// The game servers that a player can choose from, recommended ones first.
class ServerMgr : public Manager
{
public:
    void Refresh() override {} // the list outlives a login

    // Tells event_request_serverlist_success or, after five more tries, event_request_serverlist_Failed.
    void ReqServerList(std::optional<std::string> openid = {});
    bool listArrived(const std::string &json);
    const std::vector<ServerInfo> &GetServerList() const { return servers; }

    // Where the account played last, else the recommended one.
    std::optional<ServerInfo> GetDefaultServer() const;
    std::optional<ServerInfo> GetRecommendServer() const;
    std::optional<ServerInfo> GetServerInfoByID(int id) const;
    // Where a server takes receipts; empty while nobody knows where it stands.
    std::string payAddress(int id) const;

    struct StatusImage {
        std::string text;
        Color textColor;
    };
    static std::optional<StatusImage> GetServerStatusImage(svStatus);

    void SetCurrentServerID(int id) { current = id; }
    int GetCurrentServerID() const { return current; }
    // Lets the account's next list begin with the server that it has entered.
    void WriteDefaultServer();

private:
    void failed();

    std::vector<ServerInfo> servers;
    std::optional<ServerInfo> last; // where this account has played
    std::string owner;
    int current = 0, failures = 0;
    Subscription request;
};

inline constexpr auto &serverMgr = sharedMgr<ServerMgr>;
