/*
 * Answers web requests by path, with fixed pages, JSON or short texts. Some requests carry one
 * enciphered field, which is split at underscores before a method picks its parts by position.
 * What has been claimed, the last server of each account and the switches are kept in members that
 * are used under one lock, taken in answer. Work that changes players or the server itself isn't
 * done there but handed to server.later. The path /trouble sets conditions that other answers then
 * reflect, such as maintenance in the server list.
 */
#include "localserver/WebSide.h"
#include "engine/phone/Cipher.h"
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
    // A field that is missing reads the same as an empty one.
    const auto found = request.query.find(name);
    return found == request.query.end() ? "" : found->second;
}

// The fields of an enciphered request: "receive_1_1000001_WELCOME2OASIS_en".
std::vector<std::string> enciphered(const HttpServer::Request &request)
{
    std::vector<std::string> fields;
    // What can't be deciphered becomes an empty text and so no fields at all, which the size
    // checks of the callers catch. Two underscores in a row give an empty field, so the later ones
    // keep their positions.
    std::istringstream text(decipher(field(request, "data")).value_or(""));
    for (std::string each; std::getline(text, each, '_');)
        fields.push_back(each);
    return fields;
}

HttpServer::Response json(const nlohmann::json &value)
{
    return {.body = value.dump(), .type = "application/json"};
}
}

WebSide::WebSide(LocalServer &server) : server(server) {}

std::optional<HttpServer::Response> WebSide::answer(const HttpServer::Request &request)
{
    // The methods called below rely on this lock and take none themselves.
    std::lock_guard lock(guard);
    if (request.path == "/ServerList")
        return serverList(request);
    if (request.path == "/trouble")
        return trouble(request);
    // Only the presence of the id counts, and trouble puts it there; the value stored with it
    // plays no part.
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
    if (request.path == "/qelphp/PackageCode.php")
        return giftCode(enciphered(request));
    if (request.path == "/qelphp/getcode.php")
        return invitations(enciphered(request));
    if (request.path == "/qelphp/getbind.php")
        return emailBinding(enciphered(request));
    if (request.path == "/api/trans/vip/translate") // it only knows which language is wanted
        return json({{"trans_result", {{{"dst", "[" + field(request, "to") + "] " + field(request, "q")}}}}});
    if (request.path == "/index.php")
        return HttpServer::Response{.body = "<h1>The bazaar of words</h1>"
                                            "<p>Layla: Who joins my caravan to the mines in the east?</p>"
                                            "<p>Omar: Three towers and a full store. My city sleeps well.</p>"
                                            "<a href=\"game:go.10000\">Back to the game</a>",
                                    .type = "text/html"};
    // A path not listed above is left to the caller, unlike an empty response, which is an answer.
    return std::nullopt;
}

HttpServer::Response WebSide::giftCode(const std::vector<std::string> &request)
{
    enum Status { Unknown = 1, Used = 2, Granted = 3 };
    constexpr const char *Code = "OASISWELCOME";
    constexpr int Gold = 500;
    // The code is compared before anything is recorded, so a wrong one doesn't use up the player's
    // turn. In the example above, field 2 is 1000001 and field 3 is WELCOME2OASIS, which differs
    // from Code, so the status is 1.
    if (request.size() < 4 || request[3] != Code)
        return json({{"status", int(Unknown)}});
    // The insertion checks and records in one step. The set is shared with invitations, whose keys
    // begin with a word to keep them apart from these bare ids.
    if (!usedCodes.insert(request[2]).second)
        return json({{"status", int(Used)}});
    // The player is looked up only when the work runs, so no pointer to him is held meanwhile. An
    // id without a player gets nothing.
    server.later([this, player = std::atoll(request[2].c_str())] {
        if (Player *lucky = server.world.find(player))
            lucky->change(GOLD, Gold);
    });
    return json({{"status", int(Granted)}});
}

// Three friends have come with this player's code; any code of a friend is good once.
HttpServer::Response WebSide::invitations(const std::vector<std::string> &request)
{
    enum Status { Used = 1, Sent = 2, Taken = 3 };
    if (request.size() < 3)
        return json({{"status", 0}});
    const std::string &player = request[2];
    // The friend's code itself isn't compared: a player's first send is answered with 2, a later
    // one with 1.
    if (request[0] == "send")
        return json({{"status", int(usedCodes.insert("friend " + player).second ? Sent : Used)}});
    const std::string firstTier = "tier " + player;
    if (request[0] == "receive")
        return json({{"status", int(usedCodes.insert(firstTier).second ? Sent : Taken)}});
    // Any other first field asks for the list, where the first tier turns from 1 to 2 once it has
    // been received.
    return json({{"result", "success"},
                 {"code", "OASIS" + player},
                 {"invitecount", 3},
                 {"InviteLevel", {"342,100", "46005,2"}},
                 {"list",
                  {{{"num", 1},
                    {"name", "1"},
                    {"status", usedCodes.contains(firstTier) ? 2 : 1},
                    {"reward", {"342,200"}}},
                   {{"num", 5}, {"name", "2"}, {"status", 0}, {"reward", {"342,1000", "96500,3"}}}}}});
}

// Everybody has an address here, and the reward waits until it is taken.
HttpServer::Response WebSide::emailBinding(const std::vector<std::string> &request)
{
    enum Status { Waits = 1, Sent = 2, Taken = 3 };
    if (request.size() < 4)
        return json({{"status", 0}});
    // Here the player is the fourth field and the verb the second, not the third and the first as
    // in invitations.
    const std::string &player = request[3];
    if (request[1] == "receive")
        return json({{"status", int(emailRewards.insert(player).second ? Sent : Taken)}});
    // Asking claims nothing: the status stays 1 until a receive has put the player into
    // emailRewards, and is 3 from then on.
    return json({{"reward", "342,500,46005,3,96500,2"},
                 {"status", int(emailRewards.contains(player) ? Taken : Waits)}});
}

HttpServer::Response WebSide::serverList(const HttpServer::Request &request)
{
    const std::string account = field(request, "openID");
    // This action only notes the account's choice; no list is sent back.
    if (field(request, "action") == "0x03") {
        lastServer[account] = field(request, "szID");
        return {};
    }
    auto list = nlohmann::json::array();
    // With an szID of 2 noted, Falcon gets a LoginHistory of 2 and the others 0; an account
    // without a note matches none. Maintenance overrides the status of every entry.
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
    // Each parameter is treated by itself, so one request can set several. Text that isn't a
    // number counts as 0, which turns a flag off.
    for (const auto &[what, text] : request.query) {
        const int value = std::atoi(text.c_str());
        // Maintenance is set twice: here for the server list, and below for the server itself.
        if (what == "maintenance")
            maintenance = value;
        if (what == "switch")
            switches[text];
        // The name is copied into the work, since the request may be gone when it runs. A name
        // that matches nothing is ignored, and the answer stays the same.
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
            else if (what == "visit")
                server.visit(value);
        });
    }
    return {.body = "done"};
}
