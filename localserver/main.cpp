#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/time/Scheduler.h"
#include "localserver/LocalServer.h"
#include "localserver/web/Publisher.h"
#include "localserver/web/UpdateServer.h"
#include "localserver/web/WebSide.h"
#include <chrono>
#include <filesystem>

namespace
{
std::string worldFile()
{
    const std::filesystem::path file = settings().text("world", userDataFolder("kingdom") + "/world.sqlite");
    if (file.has_parent_path())
        std::filesystem::create_directories(file.parent_path());
    if (settings().flag("new_world"))
        WorldFile::putAside(file);
    return file;
}
}

int main(int count, char **arguments)
try {
    settings().take(count, arguments);
    const auto program = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::string assets = settings().text("assets", (program / "assets").string()) + "/";
    const std::string published = settings().text("published", (program / "published").string()) + "/";
    files().setSearchFolders({assets});

    Publisher publisher(published, assets);
    if (const std::string data = settings().text("publish"); !data.empty()) {
        const bool whole = settings().flag("whole");
        const std::int64_t number =
            whole ? publisher.publishVersion(data + "/") : publisher.publishPackage(data + "/");
        logLine((whole ? "published: version " : "published: packages up to ") + std::to_string(number));
        return 0;
    }

    LocalServer server(int(settings().integer("port", 9000)), worldFile());
    server.world.usualStart = Start::Newcomer;
    WebSide webSide(server);
    UpdateServer updateServer(published);
    const HttpServer web(
        [&](const HttpServer::Request &request) {
            if (auto update = updateServer.answer(request))
                return *update;
            return webSide.answer(request).value_or(HttpServer::Response{.status = 404});
        },
        int(settings().integer("web_port", 8090)));
    logLine("the game server listens on port " + std::to_string(server.port()) + ", its web side on " +
            web.address());
    if (const std::string file = settings().text("address_file"); !file.empty())
        files().write(file, web.address().substr(std::string_view("http://").size()));

    using Clock = std::chrono::steady_clock;
    for (auto before = Clock::now();;) {
        server.wait(200);
        const auto now = Clock::now();
        scheduler().advance(std::chrono::duration<double>(now - before).count());
        before = now;
    }
} catch (const std::runtime_error &error) {
    logError(error.what());
    return 1;
}
