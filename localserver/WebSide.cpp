#include "localserver/WebSide.h"
#include "localserver/LocalServer.h"
#include <nlohmann/json.hpp>

namespace
{
constexpr int Maintained = 3;
struct {
    int id;
    const char *name;
    int status;
} constexpr servers[] = {
    {1, "Oasis", 5}, {2, "Falcon", 6}, {3, "Caravan", 4}, {4, "Citadel", 2}, {5, "Mirage", Maintained},
};

std::string field(const HttpServer::Request &request, const char *name)
{
    const auto found = request.query.find(name);
    return found == request.query.end() ? "" : found->second;
}

HttpServer::Response json(const nlohmann::json &value)
{
    return {.body = value.dump(), .type = "application/json"};
}
}

WebSide::WebSide(LocalServer &server) : server(server) {}

std::optional<HttpServer::Response> WebSide::answer(const HttpServer::Request &request)
{
    std::lock_guard lock(guard);
    if (request.path == "/ServerList")
        return serverList(request);
    if (request.path == "/trouble")
        return trouble(request);
    if (request.path == "/qelphp/ControlSwitch.php")
        return HttpServer::Response{.body = switches.contains(field(request, "id")) ? "1" : "0"};
    if (request.path == "/qelphp/GetAnnouncement.php")
        return json({{"title", "Maintenance"},
                     {"content", "The masons are at work on this server. It opens again soon."},
                     {"starttime", "08:00"},
                     {"endtime", "10:00"}});
    if (request.path == "/qelphp/GetNotice.php")
        return HttpServer::Response{
            .body = "<h1>Welcome to the kingdom</h1>"
                    "<p>The throne stands empty. Who will take it?</p>"
                    "<a href=\"game:go.29\">To the throne</a><br><a href=\"game:go.27\">All events</a><br>"
                    "<a href=\"game:go.10000\">Close</a>",
            .type = "text/html"};
    return std::nullopt;
}

HttpServer::Response WebSide::serverList(const HttpServer::Request &request)
{
    const std::string account = field(request, "openID");
    if (field(request, "action") == "0x03") {
        lastServer[account] = field(request, "szID");
        return {};
    }
    auto list = nlohmann::json::array();
    for (const auto &entry : servers)
        list.push_back({{"ID", entry.id},
                        {"Name", entry.name},
                        {"IP", "127.0.0.1"},
                        {"DN", "127.0.0.1"},
                        {"Port", server.port()},
                        {"Status", maintenance ? Maintained : entry.status},
                        {"LoginHistory", lastServer[account] == std::to_string(entry.id) ? 2 : 0}});
    return json(list);
}

HttpServer::Response WebSide::trouble(const HttpServer::Request &request)
{
    for (const auto &[what, text] : request.query) {
        const int value = std::atoi(text.c_str());
        if (what == "maintenance")
            maintenance = value;
        if (what == "switch")
            switches[text];
        server.later([this, what = what, value] {
            if (what == "login_error")
                server.trouble.loginError = value;
            else if (what == "silent")
                server.trouble.silent = value;
            else if (what == "maintenance")
                server.trouble.maintenance = value;
            else if (what == "refuse")
                server.trouble.refusesRole = value;
            else if (what == "drop")
                server.dropLines();
            else if (what == "kick")
                server.kick(value);
            else if (what == "help")
                server.help(value);
        });
    }
    return {.body = "done"};
}
