#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/time/Scheduler.h"
#include "localserver/LocalServer.h"
#include "localserver/WebSide.h"
#include <chrono>

int main(int count, char **arguments)
{
    settings().take(count, arguments);
    files().setSearchFolders({settings().text("assets", "assets")});
    LocalServer server(int(settings().integer("port", 9000)));
    WebSide webSide(server);
    const HttpServer web(
        [&](const HttpServer::Request &request) {
            return webSide.answer(request).value_or(HttpServer::Response{.status = 404});
        },
        int(settings().integer("web_port", 8080)));
    logLine("the game server listens on port " + std::to_string(server.port()) + ", its web side on " +
            web.address());

    using Clock = std::chrono::steady_clock;
    for (auto before = Clock::now();;) {
        server.wait(200);
        const auto now = Clock::now();
        scheduler().advance(std::chrono::duration<double>(now - before).count());
        before = now;
    }
}
