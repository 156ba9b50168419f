/*
 * Starts the game server, or with the publish setting only publishes files and ends. The command
 * line goes into the settings first, because all later steps read from them. A server plays by the
 * files that have been published, not by those in assets, and only logs that the two differ. Then
 * the world is opened and caught up, the web side is put before it, and a loop serves the game and
 * moves the clock until a signal sets the flag. Leaving main closes it all in reverse order.
 */
#include "engine/base/Log.h"
#include "engine/base/split.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "game/core/tables/Lookup.h"
#include "localserver/LocalServer.h"
#include "localserver/WallClock.h"
#include "localserver/web/Publisher.h"
#include "localserver/web/UpdateServer.h"
#include "localserver/web/WebSide.h"
#include <algorithm>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <iostream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace
{
// The handler does nothing but set this, as little else is allowed inside a signal handler; the
// loop in main looks at it.
volatile std::sig_atomic_t isOver = 0;

constexpr const char *help = R"(localserver [setting=value ...]
  port=9000            where the game connects; any free port for 0, or while that one is taken
  web_port=8090        the same for its web side, with the list of servers and the updates
  address_file=FILE    where to write the web side's address once it is ready
  world=FILE           where the kingdom is kept; without it, with the player's own data
  new_world=1          begins a new kingdom; the old one is put aside
  cipher_key=local     with which the game seals what is bought
  publish=FOLDER       publishes what a new program was built with, for the server's next start, and ends
  parts=texts,tables   ... what has changed since in these folders, as a small package; parts= takes all of it
)";

void tell(const char *what, const Publisher::Changes &files)
{
    if (files.empty())
        return;
    std::cout << what << "\n";
    // Ten names at most, then the number of the rest: 13 files give ten names and "and 3 more".
    std::size_t left = files.size(), most = 10;
    for (auto file = files.begin(); file != files.end() && most--; ++file, --left)
        std::cout << "  " << file->first << "\n";
    if (left)
        std::cout << "  and " << left << " more\n";
}

void publish(Publisher &publisher, const std::string &data)
{
    files().setSearchFolders({data});
    readTables(); // throws with all mistakes, before anybody gets them
    // Three cases: without the setting the program is published, with an empty one a whole
    // version, and with a list such as texts,tables a small package of these folders.
    const std::string program = "program", parts = settings().text("parts", program); // the build names none
    const bool isSmall = !parts.empty() && parts != program;
    const auto changes = publisher.changesIn(data, isSmall ? split(parts, ",") : std::vector<std::string>());
    // A program is published even when no file has changed; the other two need a change.
    if (parts == program)
        publisher.publishProgram(data, changes);
    else if (!changes.empty())
        isSmall ? publisher.publishPackage(data, changes) : publisher.publishVersion(data, changes);
    // Asked again after publishing and for all folders, so what is left is what the chosen parts
    // didn't cover.
    const auto others = publisher.changesIn(data);
    tell("Published:", changes);
    tell("Only tools/publish --whole brings:", others);
    if (changes.empty() && others.empty())
        std::cout << "Nothing has changed.\n";
}

// Whatever is published while the server runs is for its next start.
void playBy(const FileList &state, const std::string &published)
{
    files().setFiles(published + "data", {state.fileInfoList.begin(), state.fileInfoList.end()});
    readTables();
}

std::string worldFile()
{
    const std::filesystem::path file = settings().text("world", userDataFolder("kingdom") + "/world.sqlite");
    // SQLite makes a missing file but not a missing folder. A bare file name has no folder to
    // make.
    if (file.has_parent_path())
        std::filesystem::create_directories(file.parent_path());
    // Must happen before the path is returned, since LocalServer opens whatever lies there.
    if (settings().flag("new_world"))
        WorldFile::putAside(file);
    return file;
}
}

int main(int count, char **arguments)
try {
    // Any word without = shows the help and starts nothing, so --help works without being known.
    if (std::any_of(arguments + 1, arguments + count,
                    [](std::string_view word) { return word.find('=') == word.npos; }))
        return std::cout << help, 0;
    settings().take(count, arguments);
    // Writes the default back into the settings, so that whoever reads the key later finds the
    // same one; a key that was given stays.
    settings().set("cipher_key", settings().text("cipher_key", "local")); // as in ./play
    const auto program = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::string assets = settings().text("assets", (program / "assets").string()) + "/";
    const std::string published = settings().text("published", (program / "published").string()) + "/";

    Publisher publisher(published, assets);
    if (const std::string data = settings().text("publish"); !data.empty())
        return publish(publisher, data + "/"), 0;
    playBy(publisher.state(), published);
    if (!publisher.changesIn(assets).empty())
        logLine("assets/ has changed since; tools/publish --whole brings all of that to everybody");
    LocalServer server(int(settings().integer("port", 9000)), worldFile());
    server.world.usualStart = Start::Newcomer;
    const auto calendar = [] {
        return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
    };
    WallClock clock(calendar, server.world.ahead());
    server.world.tick(); // after a year away it takes a while, in which nobody would be answered
    WebSide webSide(server);
    UpdateServer updateServer(published, publisher.state());
    // The update server is asked first and the web side only about what it leaves; what neither
    // answers is a 404. The handler refers to both, so they have to be made before it and outlive
    // it.
    const HttpServer web(
        [&](const HttpServer::Request &request) {
            if (auto update = updateServer.answer(request))
                return *update;
            return webSide.answer(request).value_or(HttpServer::Response{.status = 404});
        },
        int(settings().integer("web_port", 8090)));
    const std::string address = web.address().substr(std::string_view("http://").size());
    logLine("the game server has started; friends join it with ./play --server " + address +
            " --open_id and a name of their own");
    // Written only now that the web side has its real port, which may not be the one asked for.
    if (const std::string file = settings().text("address_file"); !file.empty())
        files().write(file, address);

    // A closed terminal, too, closes the world, whose file is whole only then.
    const auto end = [](int) { isOver = 1; };
    std::signal(SIGINT, end);
    std::signal(SIGTERM, end);
    if (std::signal(SIGHUP, end) == SIG_IGN)
        std::signal(SIGHUP, SIG_IGN); // begun with nohup, to go on without one
    // The flag is looked at between two waits, so a signal takes effect when the current wait is
    // over.
    while (!isOver) {
        server.wait(200);
        clock.pass();
    }
} catch (const std::runtime_error &error) {
    // All that was made in main has been destroyed by now, the world included. Errors of
    // std::filesystem are runtime errors, too, and end up here.
    logError(error.what());
    return 1;
}
