/*
 * Answers the game's web requests by path, some from the world and some from a set of switches
 * kept here. What needs the world is queued for the server's thread by askWorld, while the web
 * thread waits for the result through a promise. The switches are read and set directly on the web
 * thread, which works because HttpServer calls its handler for one request at a time.
 */
#include "localserver/web/WebSide.h"
#include "engine/base/readNumber.h"
#include "localserver/Entrance.pb.h"
#include "localserver/Handlers.h"
#include "localserver/LocalServer.h"
#include "localserver/World.pb.h"
#include "localserver/web/webText.h"
#include <chrono>
#include <future>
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

// That an account has entered; 0 for a new one.
int lastServer(const World &world, const std::string &account)
{
    // Only the first role of the account is looked at.
    const saved::Accounts::Roles *roles = findIn(world.state<saved::Accounts>().roles(), account);
    const Player *player = roles ? world.find(roles->ids(0)) : nullptr;
    return player ? std::as_const(*player).state<saved::Entrance>().server() : 0;
}
}

WebSide::WebSide(LocalServer &server) : server(server) {}

std::optional<HttpServer::Response> WebSide::answer(const HttpServer::Request &request)
{
    // Registered pages are asked first, so one at a path used below would take its place. The
    // request is captured by copy, as the queued work may still run after this call has given up
    // waiting.
    if (const auto page = handlers().webPageAt(request.path))
        return askWorld([page, request](World &world) { return page(world, request); });
    if (request.path == "/ServerList")
        return askWorld([this, request](World &world) { return serverList(world, request); });
    if (request.path == "/trouble")
        return trouble(request);
    if (request.path == "/qelphp/ControlSwitch.php")
        return HttpServer::Response{.body = switches.contains(field(request, "id")) ? "1" : "0"};
    return std::nullopt;
}

// The world is touched on the server's own thread only.
HttpServer::Response WebSide::askWorld(std::function<HttpServer::Response(World &)> page)
{
    const HttpServer::Response unavailable{.status = 503};
    // Shared, because the queued work may outlive the wait and must still have a promise to
    // fulfil.
    const auto answer = std::make_shared<std::promise<HttpServer::Response>>();
    auto answered = answer->get_future();
    server.later([&world = server.world, page = std::move(page), answer, unavailable] {
        HttpServer::Response response;
        // The page's response counts only if the transaction succeeds; otherwise it could report
        // changes that were not kept.
        const bool stored = world.transaction([&] { response = page(world); });
        answer->set_value(stored ? response : unavailable);
    });
    // After five seconds the client gets 503, but the work stays queued and its late answer is
    // dropped.
    return answered.wait_for(std::chrono::seconds(5)) == std::future_status::ready ? answered.get()
                                                                                   : unavailable;
}

HttpServer::Response WebSide::serverList(const World &world, const HttpServer::Request &request)
{
    if (field(request, "action") == "0x03") // which server was entered: the login has told the world
        return {};
    // A new account gives 0, which is no server's id, so no entry is marked as entered.
    const int last = lastServer(world, field(request, "openID"));
    auto list = nlohmann::json::array();
    for (const auto &entry : servers)
        list.push_back({{"ID", entry.id},
                        {"Name", entry.name},
                        {"IP", "127.0.0.1"},
                        {"DN", request.host.empty() ? "127.0.0.1" : request.host},
                        {"Port", server.port()},
                        {"Status", server.trouble.maintenance ? Maintained : entry.status},
                        {"LoginHistory", last == entry.id ? 2 : 0}});
    return json(list);
}

HttpServer::Response WebSide::trouble(const HttpServer::Request &request)
{
    std::string unknown = request.query.empty() ? " what to do" : "";
    // Each parameter stands alone: those understood take effect even if another is refused. A
    // switch must be a number but is kept as text, since ControlSwitch.php looks up the id as
    // text. Other trouble is only queued here, so "done" can arrive before it has begun.
    for (const auto &[what, text] : request.query) {
        std::int64_t value = 0;
        if (!readNumber(text, value) || (what != "switch" && !LocalServer::knowsTrouble(what)))
            unknown += " " + what + "=" + text;
        else if (what == "switch")
            switches.insert(text);
        else
            server.later([&server = server, what = what, value] { server.makeTrouble(what, value); });
    }
    const std::string refusal = "not understood:" + unknown + "; localserver/README.md lists the switches";
    return {.body = unknown.empty() ? "done" : refusal, .type = "text/plain"};
}
